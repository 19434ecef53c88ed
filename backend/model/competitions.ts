/*
 * Describes sports competitions with their regions and teams. The interfaces are the back end's
 * own shapes, while the two records describe a tree of regions, each with its competitions.
 */
import type { Sport } from '@/betting/model/modality'
import { List, Text } from '@/platform/records/kinds'
import { record } from '@/platform/records/record'

export interface Region {
  id: string
  label: string
  flag: string
}

/** The id is empty when the side is no team. */
export interface Side {
  id: string
  label: string
}

/**
 * Adds the sport to a side, so that a search can filter teams without going through their
 * competition.
 */
export interface Team extends Side {
  sport: string
}

export interface Competition {
  id: string
  label: string
  sport: string
  region: Region
  teams: Team[]
}

/**
 * One joined row, with the competition's region and sport set beside it.
 */
export interface RegionCompetitionModality {
  Region: Region
  Competition: Competition
  Modality: Sport
}

/** A region's place among those of a sport. */
export interface ModalityRegionOrder {
  sport: string
  regionId: string
  order: number
}

export const Str_CompetitionTree = record({ CompetitionId: Text, CompetitionLabel: Text, RegionLabel: Text })

export const Str_RegionCompetitionTree = record({
  RegionId: Text,
  CountryId: Text,
  RegionLabel: Text,
  CompetitionList: List(Str_CompetitionTree),
})
