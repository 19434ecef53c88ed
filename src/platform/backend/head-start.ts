import { FRESH_FOR_MS } from '@/platform/patience'
import type { Fields, Row } from '@/platform/records/record'
import { toWire } from '@/platform/records/wire'
import { isOlderThan, now } from '@/platform/time/clock'
import type { Instant } from '@/platform/time/instant'
import { call } from './call'
import type { Endpoint } from './endpoint'

const earlyCalls = new Map<string, { inputs: string; askedAt: Instant; answer: Promise<unknown> }>()

/** Sends a call ahead of the page that needs it. */
export function callAhead<In extends Fields>(endpoint: Endpoint<string, In, Fields>, inputs: NoInfer<Row<In>>): void {
  const answer = call(endpoint, inputs)
  // The failure is for whoever takes the answer, and perhaps nobody will.
  answer.catch(() => {})
  earlyCalls.set(endpoint.path, { inputs: toWire(inputs), askedAt: now(), answer })
}

/** Takes the outcome of the call that went ahead with the same inputs, a failure too. Without one it asks. */
export async function callOnce<In extends Fields, Out extends Fields>(
  endpoint: Endpoint<string, In, Out>,
  inputs: NoInfer<Row<In>>,
): Promise<Row<Out>> {
  const early = earlyCalls.get(endpoint.path)
  earlyCalls.delete(endpoint.path)
  // The phone may have slept behind the splash.
  const isOld = !early || isOlderThan(FRESH_FOR_MS, early.askedAt)
  if (isOld || early.inputs !== toWire(inputs)) return call(endpoint, inputs)
  await afterTwoFrames()
  return early.answer as Promise<Row<Out>>
}

/** When their moment has passed: a later visit must not show old odds. */
export function forgetEarlyCalls(): void {
  earlyCalls.clear()
}

/** By then the page's transition runs, off this thread. Drawing the answers first would make it wait. */
function afterTwoFrames() {
  return new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(() => setTimeout(resolve))))
}
