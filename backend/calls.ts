/*
 * Takes a call from the request to its reply: reads the body, lists the call, takes the mode set
 * for the path and runs the endpoint. The mode can replace the endpoint's work, change its outputs
 * or delay the reply.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { setTimeout } from 'node:timers/promises'
import { Text } from '@/platform/records/kinds'
import { Catalogue } from './catalogue'
import type { Context } from './endpoints/answer'
import { endpoints } from './endpoints/endpoints'
import { failure, failureOf, HttpError, isObject, json, readJson, requireMethod, type Reply } from './http/messages'
import { ownOrigin } from './http/origins'
import type { State } from './state'
import { emptied, overlaid } from './switches/modes'
import type { Mode } from './switches/settings'

const MAX_LISTED_REQUESTS = 1000

/** Answers one call of the app in the mode that a test has set, and lists it. A late call takes effect at once. */
export async function answerCall(path: string, request: IncomingMessage, response: ServerResponse, state: State) {
  requireMethod(request, 'POST')
  const origin = ownOrigin(request)
  const { version, inputs = {} } = await readJson(request)
  if (!isObject(inputs)) throw new HttpError(400, 'inputs is not a record')

  // Listed before the endpoint runs; the status is filled in afterwards on the same object. A
  // request with the wrong method or an unreadable body throws earlier and is not listed.
  const received = { path, at: state.clock.now(), version: Text.read(version, 'version'), inputs, status: 200 }
  // `push` returns the new length, so the 1001st request drops the oldest.
  if (state.requests.push(received) > MAX_LISTED_REQUESTS) state.requests.shift()

  const mode = state.modes.take(path)
  // An error from the endpoint becomes a reply here, so its status is listed and a delay still
  // applies.
  const reply = await replyIn(mode, path, inputs, { state, catalogue: new Catalogue(state), origin }).catch(failureOf)
  received.status = reply.status
  if (mode.mode === 'late') await holdBack(mode.delay, response, state)
  return reply
}

async function replyIn(mode: Required<Mode>, path: string, inputs: object, context: Context): Promise<Reply> {
  const endpoint = endpoints.get(path)
  if (!endpoint) return failure(404, `There is no endpoint ${path}`)
  // This mode and the next return before the endpoint runs, so they change no state.
  if (mode.mode === 'fail') return failure(mode.status, 'The endpoint was told to fail')
  if (mode.mode === 'recorded') return json(mode.reply, mode.status)

  // The modes below change only the reply: the endpoint has done its work and the state is saved
  // by then.
  const outputs = await endpoint.to(inputs, context)
  context.state.save()
  switch (mode.mode) {
    case 'broken':
      // The headers are those of a good reply, but the JSON stops in the middle.
      return { ...json({}), body: '{"outputs":{"' }
    case 'empty':
      return json({ outputs: emptied(outputs, endpoint.Outputs) })
    case 'answer':
      return json({ outputs: overlaid(outputs, mode.outputs) })
    default:
      return json({ outputs })
  }
}

/** Ends early at a reset and when the caller is gone. */
async function holdBack(delay: number, response: ServerResponse, { ended }: State): Promise<void> {
  const callerGone = new AbortController()
  response.once('close', () => callerGone.abort())
  const signal = AbortSignal.any([ended, callerGone.signal])
  // An abort rejects the timer. Swallowing that lets the caller go on to return the reply, and
  // `ref: false` keeps a waiting call from holding the process open.
  await setTimeout(delay, undefined, { signal, ref: false }).catch(() => {})
}
