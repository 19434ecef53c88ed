/*
 * Builds the sample competitions with their regions and teams once, when the module loads, and
 * offers lookups over them. Ids are computed from a competition's handwritten number and a team's
 * place in its list, so numbers and order have to stay as they are. The permanent competitions are
 * gathered in one list, from which the list of teams and the map by id are derived. trophyOf makes
 * one more competition for a given day, outside that list.
 */
import { Modality, modalityLabel } from '@/betting/model/modality'
import type { Day } from '@/platform/time/instant'
import type { Competition, Region, Team } from '../model/competitions'
import { digits, turnOf } from './numbering'

const portugal = { id: 'R01', label: 'Portugal', flag: 'pt' }
const spain = { id: 'R02', label: 'Espanha', flag: 'es' }
const england = { id: 'R03', label: 'Inglaterra', flag: '_England' }
const international = { id: 'R04', label: 'Internacional', flag: '' }
const czechia = { id: 'R05', label: 'Chéquia', flag: 'cz' }
const olympic = { id: 'R06', label: 'Movimento Olímpico', flag: '_Olimpic_Movement' }

// Phones keep these ids. A team's id is its competition's number and its place there: add at the end only.
function competition(number: number, label: string, sport: string, region: Region, names: string[] = []): Competition {
  // The first team of competition 7 gets 7 * 100 + 0 + 1 = 701, the third 703. The place has room
  // for 100 teams: a 101st would get 801, the number of the first team of competition 8.
  const teams = names.map((name, place) => ({ id: `T${digits(number * 100 + place + 1, 4)}`, label: name, sport }))
  return { id: `C${digits(number, 3)}`, label, sport, region, teams }
}

const { football, tennis } = Modality

// prettier-ignore
export const footballCompetitions = [
  competition(1, 'Liga Atlântica', football, portugal, [
    'Lagoa', 'Lagoa Norte', 'Serra Alta', 'Água Clara', 'Faróis de Peniche', 'Moinhos de Évora', 'Salinas de Aveiro',
    'Tecelões da Covilhã', 'Vinhas do Dão', 'Corvos de Sagres', 'Sol & Mar', "D'Ouro Vivo",
  ]),
  competition(2, 'Taça dos Açores', football, portugal, [
    'Ilhéus do Pico', 'Baleeiros do Faial', 'Hortênsias de São Miguel', 'Vulcões da Terceira',
  ]),
  competition(3, 'Liga do Sol', football, spain, ['Sierra Roja', 'Puerto Viejo', 'Molinos de Toledo', 'Bahía Azul']),
  competition(4, 'Northern Crown', football, england, [
    'Harbour Town', 'Redbrook Rovers', 'Stonefield', 'Millbridge Athletic',
  ]),
  competition(5, 'Liga dos Distritos', football, portugal, [
    'Aveiro', 'Beja', 'Braga', 'Bragança', 'Castelo Branco', 'Coimbra', 'Évora', 'Faro', 'Funchal', 'Guarda', 'Leiria',
    'Portalegre', 'Porto', 'Santarém', 'Setúbal', 'Viana do Castelo', 'Vila Real', 'Viseu',
  ].map((city) => `${city} 1911`)),
  competition(6, 'Qualificação Mundial', football, international, [
    'Portugal', 'Espanha', 'França', 'Suíça', 'Cabo Verde', 'Países Baixos', 'Bósnia e Herzegovina', 'Coreia do Sul',
  ]),
]

/** Home of most special events. */
export const riaCup = competition(7, 'Taça da Ria', football, portugal, [
  'Marés de Aveiro',
  'Dunas de Mira',
  'São João da Foz',
  'Óbidos Antiga',
  '<b>Onze</b>',
])

/**
 * Kept apart from footballCompetitions, so the ordinary fixtures of a day do not draw on it.
 */
export const longNamedLeague = competition(
  8,
  'Campeonato Distrital de Honra da Beira Interior, Série Norte',
  football,
  portugal,
  [
    'Associação Recreativa e Desportiva de Vila Nova de Foz Côa',
    'Grémio Instrutivo dos Trabalhadores da Beira Interior',
  ],
)

/** It has no events, and its teams never play. */
const winterCup = competition(9, 'Taça de Inverno', football, portugal, [
  'Os 100% Aveiro',
  'Onze_Unidos',
  'Náufragos da Berlenga',
])

/**
 * The players stand as teams here. Four in each competition make two matches a day.
 */
export const tennisCompetitions = [
  competition(10, 'Aberto do Guadiana', tennis, portugal, [
    'Inês Valadares',
    'Tomás Nóbrega',
    'Marta Sequeira Lobo',
    'Rui Alvarenga',
  ]),
  competition(11, 'Torneio de Praga', tennis, czechia, [
    'Clara Bettencourt',
    'Jonas Lindqvist',
    'Petra Havelková',
    'Émile Garnier',
  ]),
]

/**
 * This and the next three get no names and so have no teams. The participants of their races come
 * from the markets.
 */
export const speedChampionship = competition(12, 'Mundial de Velocidade', Modality.formula1, international)
export const motoChampionship = competition(13, 'Mundial de Motos', Modality.motocycling, international)
export const cyclingTour = competition(14, 'Volta às Serras', Modality.cycling, portugal)
export const olympicGames = competition(15, 'Jogos Olímpicos', Modality.olympicGames, olympic)

/**
 * Eight cities make eight clubs, so a competition can have four matches a day before a club would
 * play twice.
 */
const NATIONAL_CITIES = ['Braga', 'Coimbra', 'Évora', 'Faro', 'Leiria', 'Setúbal', 'Tomar', 'Viseu']
const FOREIGN_CITIES = ['Viena', 'Praga', 'Genebra', 'Turim', 'Lyon', 'Gante', 'Cracóvia', 'Zagreb']

/**
 * The word is the first part of each club's name, so basketball has 'Torres de Braga' at home and
 * 'Torres de Viena' abroad.
 */
const clubNames = {
  [Modality.futsal]: 'Quintas',
  [Modality.beachFootball]: 'Areal',
  [Modality.basketball]: 'Torres',
  [Modality.handball]: 'Muralhas',
  [Modality.volleyball]: 'Gaivotas',
  [Modality.icehockey]: 'Glaciares',
  [Modality.rollerHockey]: 'Patins',
  [Modality.rugby]: 'Touros',
  [Modality.americanFootball]: 'Lobos',
  [Modality.baseball]: 'Diamantes',
}

/** For each of the other sports with two teams a national competition, then a foreign one. */
export const clubCompetitions = Object.entries(clubNames).flatMap(([sport, word], index) => {
  const clubsOf = (cities: string[]) => cities.map((city) => `${word} de ${city}`)
  const label = modalityLabel(sport)
  // The first sport gets the numbers 20 and 21, the second 22 and 23, and the tenth 38 and 39. The
  // index follows Object.entries, which yields whole-number keys by size and other keys as
  // written. A sport that lands before others in that order shifts their ids, which phones keep.
  return [
    competition(20 + 2 * index, `Liga Nacional de ${label}`, sport, portugal, clubsOf(NATIONAL_CITIES)),
    competition(21 + 2 * index, `Taça Central de ${label}`, sport, international, clubsOf(FOREIGN_CITIES)),
  ]
})

/**
 * teams, teamsById and teamNamed know only what is listed here. The winter cup is included, so its
 * teams can be found although they never play.
 */
export const permanentCompetitions = [
  ...footballCompetitions,
  riaCup,
  longNamedLeague,
  winterCup,
  ...tennisCompetitions,
  speedChampionship,
  motoChampionship,
  cyclingTour,
  olympicGames,
  ...clubCompetitions,
]

export const teams = permanentCompetitions.flatMap((competition) => competition.teams)

/**
 * Relies on unique ids: a later team with the same id would silently replace the earlier one.
 */
export const teamsById: ReadonlyMap<string, Team> = new Map(teams.map((team) => [team.id, team]))

/**
 * Needs the exact label, accents and capitals included: 'Lagoa' does not find 'Lagoa Norte'. A
 * name that matches no team throws, so a misspelling shows at once and does not travel on as
 * undefined.
 */
export function teamNamed(label: string): Team {
  const team = teams.find((candidate) => candidate.label === label)
  if (!team) throw new Error(`The sample data have no team ${label}`)
  return team
}

/** A competition of one event. */
export function trophyOf(day: Day): Competition {
  // The label is cut from the text of the day: 2026-03-10 gives 'Troféu de 10/03'. The permanent
  // numbers end at 39, far below 990. No names are passed, so the competition has no teams.
  return competition(990 + turnOf(day), `Troféu de ${day.slice(8)}/${day.slice(5, 7)}`, football, portugal)
}
