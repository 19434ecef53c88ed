import { Bool, DateTime, Integer, Text } from '@/platform/records/kinds'
import { record } from '@/platform/records/record'
import { NO_INSTANT } from '@/platform/time/instant'
import { isEndpoint } from '../calls'
import { Clock } from '../clock'
import { HttpError } from '../http/messages'
import type { State } from '../state'
import type { KeptDevice } from '../test-switches-client'
import { ALL_ENDPOINTS, readMode } from './modes'

type Body = Record<string, unknown>

function setMode(state: State, body: Body) {
  const path = Text.read(body.path, 'path')
  if (path !== ALL_ENDPOINTS && !isEndpoint(path)) throw new HttpError(400, `There is no endpoint ${path}`)
  state.modes.set(path, readMode(body))
}

function setClock(state: State, body: Body) {
  const { now, stopped, forwardMinutes } = record({ now: DateTime, stopped: Bool, forwardMinutes: Integer }).read(body)
  if ('forwardMinutes' in body) state.clock.forward(forwardMinutes)
  else if (now !== NO_INSTANT) state.clock = new Clock(now, stopped)
  else state.clock = stopped ? new Clock(state.clock.now(), true) : new Clock()
}

function setOdds(state: State, body: Body) {
  state.oddsMove = Bool.read(body.moving, 'moving')
}

function devices(state: State): KeptDevice[] {
  return state.kept.devices.map(
    ({ number, platform, eventAlertsOn, favouriteTeamsOn, favouriteTeams, eventAlerts }) => ({
      number,
      platform,
      eventAlertsOn,
      favouriteTeamsOn,
      favouriteTeams,
      eventAlerts,
    }),
  )
}

/** POST below /test/. */
export const switches = new Map<string, (state: State, body: Body) => void>([
  ['endpoint', setMode],
  ['clock', setClock],
  ['odds', setOdds],
])

/** GET below /test/. */
export const readings = new Map<string, (state: State) => unknown>([
  ['requests', (state) => state.requests],
  ['devices', devices],
])
