/*
 * Finds teams and competitions by part of their label and shapes them as rows for the app. found
 * does the work for both: it filters by term and sport, sorts by label and cuts to the number
 * asked for. The comparison ignores case and accents, while the sorting follows Portuguese rules.
 */
import { modalityLabel } from '@/betting/model/modality'
import type { Str_CompetitionData, Str_CompetitionDataBoolean } from '@/events/model/competitions'
import type { Str_TeamData, Str_TeamDataBoolean } from '@/events/model/teams'
import type { Catalogue } from '../catalogue'
import type { Competition, Team } from '../model/competitions'
import { firstRows } from '../rows'
import { teams } from '../sample/competitions'

/**
 * Measured after trimming and removing accents, so 'ab ' counts as two letters and finds nothing.
 */
const SHORTEST_TERM = 3

/**
 * NFD splits a letter from its accent, and the accent is then removed: 'Évora' becomes 'evora'.
 */
const plain = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase()

/** Tells whether one of some names contains the term, whatever the letter case and the accents. */
export function searchFor(term: string): (...names: string[]) => boolean {
  // The term is prepared once, and the returned function can then be run over many names.
  const wanted = plain(term.trim())
  return (...names) => wanted.length >= SHORTEST_TERM && names.some((name) => plain(name).includes(wanted))
}

const portuguese = new Intl.Collator('pt-PT')

export function byLabel(a: { label: string; id: string }, b: { label: string; id: string }): number {
  // The id settles equal labels, so that two teams of the same name keep a fixed order between
  // calls.
  return portuguese.compare(a.label, b.label) || portuguese.compare(a.id, b.id)
}

export const teamRow = ({ id, label, sport }: Team): Str_TeamData => ({ GlobalId: id, Label: label, ModalityId: sport })

export function competitionRow({ id, label, sport, region }: Competition): Str_CompetitionData {
  return {
    GlobalId: id,
    Label: label,
    ModalityId: sport,
    ModalityLabel: modalityLabel(sport),
    CountryId: region.flag,
    RegionLabel: region.label,
  }
}

interface Search {
  SearchTerm: string
  Results_MaxRecords: number
  /** All sports when empty. */
  ModalityId?: string
}

function found<T extends { id: string; label: string; sport: string }>(all: T[], search: Search): T[] {
  const matches = searchFor(search.SearchTerm)
  const hits = all.filter(({ label, sport }) => matches(label) && (!search.ModalityId || sport === search.ModalityId))
  // Sorting comes before cutting, so the rows kept are the first by label. sort works in place,
  // but on the new array from filter, which leaves the shared list as it was.
  return firstRows(hits.sort(byLabel), search.Results_MaxRecords)
}

export function findTeams(search: Search): Str_TeamDataBoolean[] {
  return found(teams, search).map((team) => ({ Str_TeamData: teamRow(team), Selected: false }))
}

export function findCompetitions(search: Search, catalogue: Catalogue): Str_CompetitionDataBoolean[] {
  return found(catalogue.competitions, search).map((competition) => ({
    Str_CompetitionData: competitionRow(competition),
    Selected: false,
  }))
}
