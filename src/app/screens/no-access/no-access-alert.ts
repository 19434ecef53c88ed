/*
 * Tells the user that access isn't possible just now, as plain information and not as an error.
 */
import { Message_Alert } from '@/util/messages'

export function alertNoAccess(): Promise<void> {
  return Message_Alert({ Message: 'Neste momento não é possível aceder. Por favor tente mais tarde.', IsError: false })
}
