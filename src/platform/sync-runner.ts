import { describe, messageOf } from './exceptions'
import { mailbox, type Stop } from './listeners'
import { log } from './log'
import { queue } from './queue'

export type SyncEvent<Unit> =
  { kind: 'start' | 'complete'; unit: Unit } | { kind: 'error'; unit: Unit; message: string }

export interface SyncRunner<Unit> {
  /** Queues the unit, unless it already waits. Its run ends with one completion or one error. */
  request(unit: Unit, discardPending?: boolean): void
  /** Takes its turn like any other, but raises no events: the caller gets the failure. */
  runSilently(unit: Unit): Promise<void>
  /** Events go to the page shown, which is the last to listen. Before the first page they wait. */
  listen(listener: (event: SyncEvent<Unit>) => void): Stop
}

export interface SyncSettings {
  /** The runner knows no unit that it could start by itself. */
  SyncOnOnline: false
  SyncOnResume: false
  RetryOnError: boolean
  RetryIntervalInSeconds: number
}

export function syncRunner<Unit>(run: (unit: Unit) => Promise<void>, settings: SyncSettings): SyncRunner<Unit> {
  const inTurn = queue()
  const events = mailbox<SyncEvent<Unit>>()
  const requests = new Map<Unit, symbol>()
  const silentRuns = new Map<Unit, Promise<void>>()

  async function runAndReport(unit: Unit) {
    events.send({ kind: 'start', unit })
    const end = await run(unit).then(
      () => ({ kind: 'complete', unit }) as const,
      (error: unknown) => {
        log.error('OfflineDataSync', `${String(unit)}: ${describe(error)}`)
        return { kind: 'error', unit, message: messageOf(error) } as const
      },
    )
    events.send(end)
    if (end.kind === 'error' && settings.RetryOnError)
      setTimeout(() => request(unit), settings.RetryIntervalInSeconds * 1000)
  }

  function request(unit: Unit, discardPending = false) {
    if (discardPending) requests.clear()
    if (requests.has(unit)) return
    const own = Symbol()
    requests.set(unit, own)
    void inTurn(async () => {
      if (requests.get(unit) !== own) return
      requests.delete(unit)
      await runAndReport(unit)
    })
  }

  return {
    listen: events.listen,
    request,

    runSilently(unit) {
      const turn =
        silentRuns.get(unit) ??
        inTurn(() => {
          silentRuns.delete(unit)
          return run(unit)
        })
      silentRuns.set(unit, turn)
      return turn
    },
  }
}
