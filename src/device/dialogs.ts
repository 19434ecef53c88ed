import { messageOf } from '@/platform/exceptions'
import { phone } from '@/platform/phone/phone'

interface DialogResult {
  Success: boolean
  ErrorMessage: string
}

export function CheckDialogPlugin(): boolean {
  return phone.dialogs !== undefined
}

/** Ends when the user has closed the dialog. Without native dialogs nothing is shown. */
export async function AlertDialog(dialog: {
  Message: string
  Title: string
  ButtonName: string
}): Promise<DialogResult> {
  if (!phone.dialogs) return { Success: false, ErrorMessage: '' }
  try {
    await phone.dialogs.alert({ title: dialog.Title, message: dialog.Message, button: dialog.ButtonName })
    return { Success: true, ErrorMessage: '' }
  } catch (error) {
    return { Success: false, ErrorMessage: messageOf(error) }
  }
}

/** Only "Sim" confirms: a question that was dismissed, or couldn't be asked, is declined. */
export async function Confirm(dialog: {
  Title: string
  Message: string
}): Promise<DialogResult & { Confirmed: boolean }> {
  if (!phone.dialogs) return { Confirmed: false, Success: false, ErrorMessage: '' }
  try {
    const answer = await phone.dialogs.confirm({
      title: dialog.Title,
      message: dialog.Message,
      yes: 'Sim',
      no: 'Não',
    })
    return { Confirmed: answer === true, Success: answer !== undefined, ErrorMessage: '' }
  } catch (error) {
    return { Confirmed: false, Success: false, ErrorMessage: messageOf(error) }
  }
}
