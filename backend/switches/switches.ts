/*
 * Carries out what tests ask of the back end below /test/. The two maps at the end are the way in:
 * the server looks a name up there and calls the function with the current state, and with the
 * body if it is a switch. Switches check the body, throw a 400 for what they can't use, and
 * otherwise write to the state that later calls read. Readings only gather and return.
 */
import { LocalAlert } from '@/communications/alert-records'
import { Bool, DateTime, Decimal, Integer, Text } from '@/platform/records/kinds'
import { record } from '@/platform/records/record'
import { NO_INSTANT } from '@/platform/time/instant'
import { Catalogue } from '../catalogue'
import { Clock } from '../clock'
import { eventAlertsOf, favouriteTeamsOf } from '../device-links'
import { endpoints } from '../endpoints/endpoints'
import { HttpError } from '../http/messages'
import type { State } from '../state'
import type { KeptDevice, SpecialCase } from '../test-switches-client'
import { ALL_ENDPOINTS, readMode } from './modes'
import { oneOf } from './one-of'

type Body = Record<string, unknown>

function setMode(state: State, body: Body) {
  const path = Text.read(body.path, 'path')
  // A misspelt path is refused here; stored, it would match no call and the test would wait for an
  // effect in vain.
  if (path !== ALL_ENDPOINTS && !endpoints.has(path)) throw new HttpError(400, `There is no endpoint ${path}`)
  state.modes.set(path, readMode(body))
}

function setClock(state: State, body: Body) {
  const { now, stopped, forwardMinutes } = record({ now: DateTime, stopped: Bool, forwardMinutes: Integer }).read(body)
  // The order decides: `forwardMinutes` wins over `now`, and `now` over `stopped` alone. With only
  // `stopped: true` the clock freezes at the time it shows; with nothing given a new clock takes
  // over.
  if ('forwardMinutes' in body) state.clock.forward(forwardMinutes)
  else if (now !== NO_INSTANT) state.clock = new Clock(now, stopped)
  else state.clock = stopped ? new Clock(state.clock.now(), true) : new Clock()
}

function setOdds(state: State, body: Body) {
  state.oddsMove = Bool.read(body.moving, 'moving')
}

function setOutcome(state: State, body: Body) {
  const { id, price } = record({ id: Text, price: Decimal }).read(body)
  if (!new Catalogue(state).hasOutcome(id)) throw new HttpError(400, `There is no outcome ${id}`)
  // An unknown state throws before the price is stored, so a refused request changes neither. Each
  // part is written only if the body names it, which leaves the other as an earlier request set
  // it.
  if ('state' in body) state.outcomeStates.set(id, oneOf(['open', 'suspended', 'hidden', 'withdrawn'], body.state))
  if ('price' in body) state.prices.set(id, price)
}

function setEvent(state: State, body: Body) {
  const code = Text.read(body.code, 'code')
  const event = new Catalogue(state).scheduledByCode(code)
  if (!event) throw new HttpError(400, `There is no event ${code}`)
  // Tests name an event by its code, but the change is kept under its id, the key of
  // `state.events`.
  state.events.set(event.id, oneOf(['open', 'suspended', 'closed', 'withdrawn'], body.state))
}

function setAlert(state: State, body: Body) {
  // `Read` comes after the spread, so an alert that is set again is unread whatever the body says.
  const row = { ...LocalAlert.read(body), Read: false }
  const { deleted, Richtext } = record({ deleted: Bool, Richtext: Text }).read(body)
  if (row.AlertId <= 0) throw new HttpError(400, '"AlertId" is above 0')
  // A deletion keeps its entry, without a row but with the time of the change. That time comes
  // from the state's own clock, so it agrees with a clock that a test has stopped or moved.
  state.alerts.set(row.AlertId, { row: deleted ? undefined : row, html: Richtext, changedAt: state.clock.now() })
}

function cases(state: State) {
  const catalogue = new Catalogue(state)
  const nearest: Record<string, SpecialCase> = {}
  for (const event of catalogue.coming) {
    if (!event.special) continue
    // Only the first event of each kind is kept, so "nearest" rests on the order of `coming`. An
    // event without a featured market gets an empty list of outcomes.
    nearest[event.special] ??= {
      code: event.code,
      event: event.id,
      externalId: event.externalId,
      outcomes: catalogue.featuredMarket(event)?.outcomes.map(({ id }) => id) ?? [],
    }
  }
  return nearest
}

function devices({ kept }: State): KeptDevice[] {
  return kept.devices.map((device) => ({
    number: device.number,
    platform: device.push.DevicePlatformId,
    eventAlertsOn: device.eventAlertsOn,
    favouriteTeamsOn: device.favouriteTeamsOn,
    favouriteTeams: favouriteTeamsOf(kept, device),
    eventAlerts: eventAlertsOf(kept, device),
  }))
}

/** POST below /test/. */
export const switches = new Map<string, (state: State, body: Body) => void>([
  ['endpoint', setMode],
  ['clock', setClock],
  ['odds', setOdds],
  ['outcome', setOutcome],
  ['event', setEvent],
  ['alert', setAlert],
])

/** GET below /test/. */
export const readings = new Map<string, (state: State) => unknown>([
  ['cases', cases],
  ['requests', (state) => state.requests],
  ['devices', devices],
])
