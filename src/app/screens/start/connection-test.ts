import { call } from '@/platform/backend/call'
import { log } from '@/platform/log'
import { connectionTests } from '@/sync/connection-endpoints'

const TIME_TO_ANSWER_MS = 3000

/** Says after three seconds whether the back end has answered by then that it can be used. */
export async function TestConnection(screen: keyof typeof connectionTests): Promise<boolean> {
  let isServerAvailable = false
  call(connectionTests[screen], {}).then(
    ({ IsSuccess }) => (isServerAvailable = IsSuccess),
    (error: unknown) => log.error('Kestrin', error),
  )
  await new Promise((resolve) => setTimeout(resolve, TIME_TO_ANSWER_MS))
  return isServerAvailable
}
