/*
 * Checks what a test asks of an endpoint and keeps it until calls have used it up. `readMode`
 * turns a request body into a full setting, `Modes` stores it by path, and `take` hands it out and
 * counts it down. The last two functions build outputs for a reply: one strips them to defaults,
 * the other lays given values over the usual ones.
 */
import { Integer, Text, type Kind } from '@/platform/records/kinds'
import { record } from '@/platform/records/record'
import { HttpError, isObject } from '../http/messages'
import { oneOf } from './one-of'
import type { Mode } from './settings'

export const ALL_ENDPOINTS = '*'

const ModeSetting = record({
  mode: Text,
  times: Integer.withDefault(Infinity),
  status: Integer,
  // A second longer than the app waits.
  delay: Integer.withDefault(11_000),
})

type SetMode = Required<Mode>

export function readMode(body: Record<string, unknown>): SetMode {
  const { times, delay, ...setting } = ModeSetting.read(body)
  const mode = oneOf(['ok', 'fail', 'late', 'broken', 'empty', 'answer', 'recorded'], setting.mode)
  const status = setting.status || (mode === 'recorded' ? 200 : 500)
  // A `times` of 0 would be counted down to -1, never meet the test for 0 in `take`, and so never
  // run out.
  if (times < 1 || delay < 0) throw new HttpError(400, '"times" is at least 1, "delay" at least 0')
  if (status < 200 || status > 599) throw new HttpError(400, '"status" is from 200 to 599')
  if (mode === 'recorded') {
    if (!('reply' in body)) throw new HttpError(400, 'The mode "recorded" needs "reply"')
    return { mode, times, reply: body.reply, status }
  }
  if (mode !== 'answer') return { mode, times, status, delay }
  if (!isObject(body.outputs)) throw new HttpError(400, 'The mode "answer" needs "outputs"')
  return { mode, times, outputs: body.outputs }
}

export class Modes {
  private readonly byPath = new Map<string, SetMode>()

  set(path: string, mode: SetMode): void {
    // The clearing comes first, so "*" replaces what single endpoints had; a path set afterwards
    // takes precedence over it again.
    if (path === ALL_ENDPOINTS) this.byPath.clear()
    this.byPath.set(path, mode)
  }

  /** The mode for one call, which counts against its `times`. */
  take(path: string): SetMode {
    const key = this.byPath.has(path) ? path : ALL_ENDPOINTS
    const mode = this.byPath.get(key) ?? { mode: 'ok', times: Infinity }
    // With `times` 2 the first call leaves 1 and the second 0, which removes the entry; the third
    // call falls back to "*" or to "ok". Infinity never gets there. Endpoints without a mode of
    // their own share the count of "*".
    if (--mode.times === 0) this.byPath.delete(key)
    return mode
  }
}

/** Every output at its default, but a data set keeps its time and its verdict. */
export function emptied(outputs: Record<string, unknown>, Outputs: Kind<unknown>): unknown {
  const dataSets = Object.entries(outputs).flatMap(([name, value]) =>
    isObject(value) && 'New_SyncOn' in value ? [[name, { New_SyncOn: value.New_SyncOn, Success: value.Success }]] : [],
  )
  return Outputs.read(Object.fromEntries(dataSets))
}

/** What is given in place of the usual; a record changes only in the attributes given. */
export function overlaid(usual: unknown, given: unknown): unknown {
  // `{ a: 1, b: { c: 2, d: 3 } }` overlaid with `{ b: { c: 9 } }` gives `{ a: 1, b: { c: 9, d: 3 }
  // }`.
  if (!isObject(usual) || !isObject(given)) return given
  const changed = Object.entries(given).map(([name, value]) => [name, overlaid(usual[name], value)])
  return { ...usual, ...Object.fromEntries(changed) }
}
