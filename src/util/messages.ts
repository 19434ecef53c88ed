import { AlertDialog, CheckDialogPlugin, Confirm } from '@/device/dialogs'
import { showToast } from '@/platform/toast'

interface Alert {
  Message: string
  IsError: boolean
}

interface Question {
  Message: string
  Title?: string
}

/** Ends when the user has closed the dialog; without native dialogs it is a toast and ends at once. */
export async function Message_Alert({ Message, IsError }: Alert): Promise<void> {
  if (!CheckDialogPlugin()) return showToast(IsError ? 'error' : 'info', Message)
  await AlertDialog({ Message, Title: IsError ? 'Atenção' : 'Informação', ButtonName: 'Continuar' })
}

/** Without native dialogs the question is shown as a toast and counts as accepted. */
export async function Message_Confirm({ Message, Title = 'Confirmar Operação' }: Question): Promise<boolean> {
  if (CheckDialogPlugin()) return (await Confirm({ Title, Message })).Confirmed
  showToast('info', Message)
  return true
}
