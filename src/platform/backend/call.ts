import { CommunicationException, messageOf } from '@/platform/exceptions'
import { phone } from '@/platform/phone/phone'
import { record, type Fields, type RecordType, type Row } from '@/platform/records/record'
import { toWire } from '@/platform/records/wire'
import { settings } from '@/platform/settings'

const TIME_LIMIT_MS = 10_000

export const NoOutputs = record({})

/** `path` is what follows "screenservices/". Whatever goes wrong is a `CommunicationException`. */
export async function call<F extends Fields>(path: string, inputs: object, outputs: RecordType<F>): Promise<Row<F>> {
  const limit = new AbortController()
  const timer = setTimeout(() => limit.abort(), TIME_LIMIT_MS)
  try {
    return outputs.read(await exchange(path, inputs, limit.signal))
  } catch (error) {
    const reason = limit.signal.aborted ? 'The request timed out' : messageOf(error)
    throw new CommunicationException(`${reason} (${path.split('/').at(-1)})`, { cause: error })
  } finally {
    clearTimeout(timer)
  }
}

interface Reply {
  outputs?: unknown
  error?: { message?: unknown }
}

async function exchange(path: string, inputs: object, signal: AbortSignal): Promise<unknown> {
  if (!phone.network.isOnline()) throw new Error('There is no network')
  const response = await fetch(`${settings.serverAddress}/screenservices/${path}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json; charset=utf-8' },
    body: toWire({ version: settings.version, inputs }),
    signal,
  })
  const reply = (await response.json().catch(() => null)) as Reply | null
  if (response.status !== 200) {
    const detail = typeof reply?.error?.message === 'string' ? `: ${reply.error.message}` : ''
    throw new Error(`The server answered with status ${response.status}${detail}`)
  }
  if (reply === null) throw new Error('The reply is not JSON')
  if (reply.outputs === undefined) throw new Error('The reply has no outputs')
  return reply.outputs
}
