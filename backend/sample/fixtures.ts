/*
 * Works out the ordinary sample events of a day from the date alone, so the same day gives the
 * same fixtures. Matches pair up teams from lists that turn daily, while the races are fixed and
 * some take place only on Sundays. fixturesOn lines them up in runs, each starting at a set place,
 * and match and race attach the markets of the sport.
 */
import { Modality } from '@/betting/model/modality'
import type { Day } from '@/platform/time/instant'
import type { Competition, Side } from '../model/competitions'
import type { Event } from '../model/events'
import {
  clubCompetitions,
  cyclingTour,
  footballCompetitions,
  motoChampionship,
  olympicGames,
  speedChampionship,
  tennisCompetitions,
} from './competitions'
import { marketsOfRace, marketsOfSport } from './markets'
import { daysSince1970 } from './numbering'

/** Who meets whom, and what can be bet on. */
export type Fixture = Pick<Event, 'competition' | 'home' | 'away' | 'name' | 'markets'>

/**
 * One object stands for both sides of every race, so it must not be changed in place.
 */
const NO_SIDE: Side = { id: '', label: '' }

/**
 * The number of participants decides the markets too: with three or fewer there is no podium
 * market.
 */
export function race(competition: Competition, name: string, participants: number): Fixture {
  return { competition, home: NO_SIDE, away: NO_SIDE, name, markets: marketsOfRace(competition.sport, participants) }
}

/**
 * Matches of one sport all share the same markets array, so a caller that wants to alter a market
 * must copy it first.
 */
export function match(competition: Competition, home = NO_SIDE, away = NO_SIDE): Fixture {
  return { competition, home, away, name: '', markets: marketsOfSport(competition.sport) }
}

/** The list of teams is turned by one each day; then the first meets the second, the third the fourth. */
function matchesOf(competition: Competition, day: Day, count = competition.teams.length / 2): Fixture[] {
  const turn = daysSince1970(day)
  // The remainder wraps round the end of the list. With 4 teams and a turn of 5, team 1 meets 2
  // and team 3 meets 0, counted from 0. A count above half the teams would make one play twice.
  const teamAt = (index: number) => competition.teams[(turn + index) % competition.teams.length]
  return Array.from({ length: count }, (_, pair) => match(competition, teamAt(2 * pair), teamAt(2 * pair + 1)))
}

/** The first half, rounded up, is the national competition's. */
function clubMatches(sport: string, count: number, day: Day): Fixture[] {
  // Relies on the national competition standing before the foreign one. A count of 3 gives floor(4
  // / 2) = 2 matches to the first and floor(3 / 2) = 1 to the second.
  return clubCompetitions
    .filter((competition) => competition.sport === sport)
    .flatMap((competition, index) => matchesOf(competition, day, Math.floor((count + 1 - index) / 2)))
}

/**
 * Used only when the day is a Sunday. A date without a time is read as UTC and its weekday is
 * asked in UTC, so the server's time zone does not matter.
 */
const sundayRaces = [
  race(speedChampionship, 'Grande Prémio de Portimão', 20),
  race(motoChampionship, 'Grande Prémio de Jerez', 16),
]

const dailyRaces = [
  race(cyclingTour, 'Etapa: Guarda – Torre', 18),
  race(olympicGames, '100 metros bruços, final', 8),
  race(olympicGames, 'Triplo salto, final', 12),
  race(olympicGames, 'Judo, meio-pesados', 16),
  race(olympicGames, 'Vela, regata final', 10),
]

/** The ordinary events of a day, each with its place in that day. */
export function fixturesOn(day: Day): [place: number, fixture: Fixture][] {
  // A run must end before the next one starts, or two events would share a place. Football's 50
  // teams make 25 matches, places 0 to 24, so futsal starts at 25. Tennis fills 38 to 41 and
  // leaves 42 to 47 free.
  const runs: [firstPlace: number, fixtures: Fixture[]][] = [
    [0, footballCompetitions.flatMap((competition) => matchesOf(competition, day))],
    [25, clubMatches(Modality.futsal, 3, day)],
    [28, clubMatches(Modality.beachFootball, 2, day)],
    [30, clubMatches(Modality.basketball, 8, day)],
    [38, tennisCompetitions.flatMap((competition) => matchesOf(competition, day))],
    [48, clubMatches(Modality.handball, 4, day)],
    [52, clubMatches(Modality.volleyball, 4, day)],
    [56, clubMatches(Modality.icehockey, 4, day)],
    [60, clubMatches(Modality.rollerHockey, 3, day)],
    [63, clubMatches(Modality.rugby, 3, day)],
    [66, clubMatches(Modality.americanFootball, 3, day)],
    [69, clubMatches(Modality.baseball, 3, day)],
    [72, new Date(day).getUTCDay() === 0 ? sundayRaces : []],
    [74, dailyRaces],
  ]
  // Places come from the run's start and not from a running count. On weekdays 72 and 73 are
  // simply missing, and the daily races keep 74 to 78.
  return runs.flatMap(([first, fixtures]) =>
    fixtures.map((fixture, index): [number, Fixture] => [first + index, fixture]),
  )
}
