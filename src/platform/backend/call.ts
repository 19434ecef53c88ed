/*
 * Posts an endpoint's inputs as JSON and returns the outputs, read through the endpoint's own
 * record. `call` keeps the time limit and translates errors; `exchange` makes the request and
 * throws a plain error for a reply it can't use, which `call` then wraps. The limit covers reading
 * the body too.
 */
import { CommunicationException, messageOf } from '@/platform/exceptions'
import { phone } from '@/platform/phone/phone'
import { isMissing } from '@/platform/records/kinds'
import type { Fields, Row } from '@/platform/records/record'
import { toWire } from '@/platform/records/wire'
import { settings } from '@/platform/settings'
import type { Endpoint } from './endpoint'

const TIME_LIMIT_MS = 10_000

/** Sends the endpoint's inputs and no more, whatever else `inputs` holds. Whatever goes wrong is a `CommunicationException`. */
export async function call<In extends Fields, Out extends Fields>(
  { path, Inputs, Outputs }: Endpoint<string, In, Out>,
  inputs: NoInfer<Row<In>>,
): Promise<Row<Out>> {
  const limit = new AbortController()
  const timer = setTimeout(() => limit.abort(), TIME_LIMIT_MS)
  // `fetch` may be CapacitorHttp's, which ignores the signal.
  const timeIsUp = new Promise<never>((_, reject) => {
    // When the exchange wins, this promise just stays pending, because `finally` stops the timer.
    limit.signal.onabort = () => reject(limit.signal.reason)
  })
  try {
    // Converting the inputs and reading the outputs happen inside the `try`, so a value of the
    // wrong type is wrapped as well.
    return Outputs.read(await Promise.race([exchange(path, Inputs(inputs), limit.signal), timeIsUp]))
  } catch (error) {
    const reason = limit.signal.aborted ? 'The request timed out' : messageOf(error)
    // The last part of the path names the call: `Module/ActionCount` gives `(ActionCount)`.
    throw new CommunicationException(`${reason} (${path.split('/').at(-1)})`, { cause: error })
  } finally {
    clearTimeout(timer)
  }
}

interface Reply {
  outputs?: unknown
  /** A failure, whatever the status. */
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
  // A body that isn't JSON doesn't throw yet, so that an HTML page sent with a 503 is reported by
  // its status.
  const reply = (await response.json().catch(() => null)) as Reply | null
  if (response.status !== 200 || reply?.error) {
    const detail = typeof reply?.error?.message === 'string' ? `: ${reply.error.message}` : ''
    throw new Error(`The server answered with status ${response.status}${detail}`)
  }
  if (reply === null) throw new Error('The reply is not JSON')
  if (isMissing(reply.outputs)) throw new Error('The reply has no outputs')
  return reply.outputs
}
