import { describe, messageOf } from './exceptions'

/** `source` names the module, flow or action. Hardware ids and push tokens never go in here. */
export const log = {
  trace: (source: string, what: unknown) => console.debug(`[${source}] ${messageOf(what)}`),
  error: (source: string, what: unknown) => console.error(`[${source}] ${messageOf(what)}`),

  /** For an action that answers a failure with an output: its caller never sees the exception. */
  caught(action: string, error: unknown, owner = action) {
    log.trace(`${owner}.${action}`, describe(error))
    log.error(`${owner}.${action}`, error)
  },
}
