import type { Scalar } from '@/platform/records/kinds'
import type { RecordType, Row, ScalarFields } from '@/platform/records/record'

export interface ScreenDefinition<F extends ScalarFields = ScalarFields> {
  flow: string
  inputs: Pick<RecordType<F>, 'fields' | 'create'>
  /** Leaves no entry in the history: back never returns to it. */
  isTransient?: boolean
}

export type InputsOf<Definition> = Definition extends ScreenDefinition<infer F> ? Row<F> : never

/** Writes and reads the addresses of an app's screens: `/<app>/<screen>?<input>=<value>`. */
export function addressTable<Screens extends Record<string, ScreenDefinition>>(app: string, screens: Screens) {
  type Name = keyof Screens & string
  const prefix = `/${app}/`

  function addressOf<N extends Name>(name: N, inputs: Partial<InputsOf<Screens[N]>> = {}): string {
    const given = Object.entries<unknown>(inputs).filter(([, value]) => value !== undefined)
    const query = given.map(([input, value]) => `${input}=${encodeURIComponent(textOf(value))}`).join('&')
    return prefix + name + (query && `?${query}`)
  }

  /**
   * The screen that a text from outside names, with or without the prefix; `undefined` for anything else.
   * Only the screen's own inputs are taken, from the query and from `parameters`; one of the wrong type is left out.
   */
  function readAddress(text: string, parameters: Record<string, string> = {}) {
    const [, path = '', query] = /^([^?#]*)(?:\?([^#]*))?/.exec(text) ?? []
    const name = (path.startsWith(prefix) ? path.slice(prefix.length) : path) as Name
    const screen = Object.hasOwn(screens, name) ? screens[name] : undefined
    if (!screen) return undefined

    const texts = new Map([...new URLSearchParams(query), ...Object.entries(parameters)])
    const given: Record<string, unknown> = {}
    for (const [input, kind] of Object.entries(screen.inputs.fields)) {
      const value = valueOf(texts.get(input), kind)
      if (value !== undefined) given[input] = value
    }
    return {
      name,
      address: addressOf(name, given as Partial<InputsOf<Screens[Name]>>),
      inputs: { ...screen.inputs.create(), ...given },
    }
  }

  return { addressOf, readAddress }
}

function textOf(value: unknown): string {
  if (typeof value === 'boolean') return value ? 'True' : 'False'
  return String(value)
}

const BOOLEANS = new Map([
  ['true', true],
  ['false', false],
])

function valueOf(text: string | undefined, kind: Scalar<unknown>): unknown {
  if (text === undefined) return undefined
  if (kind.column === 'BOOLEAN') return BOOLEANS.get(text.toLowerCase())
  try {
    return kind.read(kind.column !== 'TEXT' && /^-?\d+(\.\d+)?$/.test(text) ? Number(text) : text)
  } catch {
    return undefined
  }
}
