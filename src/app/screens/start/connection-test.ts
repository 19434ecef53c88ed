import { call } from '@/platform/backend/call'
import { log } from '@/platform/log'
import { Bool } from '@/platform/records/kinds'
import { record } from '@/platform/records/record'

const TIME_TO_ANSWER_MS = 3000

const Verdict = record({ IsSuccess: Bool })

/** Says after three seconds whether the back end has answered by then that it can be used. */
export async function TestConnection(screen: 'Splash' | 'AppUnavalilable'): Promise<boolean> {
  let isServerAvailable = false
  call(`Kestrin/Common/${screen}/ActionTestConnection`, {}, Verdict).then(
    ({ IsSuccess }) => (isServerAvailable = IsSuccess),
    (error: unknown) => log.error('Kestrin', error),
  )
  await new Promise((resolve) => setTimeout(resolve, TIME_TO_ANSWER_MS))
  return isServerAvailable
}
