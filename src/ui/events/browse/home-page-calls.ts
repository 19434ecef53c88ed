/*
 * Asks the backend for the home page's event lists and for the Olympic Games flag. Each call names
 * the record that describes its answer, and the caller gets the one field inside it.
 */
import { Str_EventData } from '@/events/model/event-lists'
import { call } from '@/platform/backend/call'
import { Bool, List } from '@/platform/records/kinds'
import { record } from '@/platform/records/record'

const PATH = 'Kstrin_Events_MCW/HomePageEvents/HomepageEvents_MB'

/**
 * Serves both the favourite and the next events, whose answers have the same shape.
 */
const Events = record({ EventDataList: List(Str_EventData) })
const OlympicGames = record({ IsToShowJO: Bool })

export async function GetFavoriteEvents(FavoriteTeamsList: string): Promise<Str_EventData[]> {
  return (await call(`${PATH}/DataActionGetFavoriteEvents`, { FavoriteTeamsList }, Events)).EventDataList
}

export async function GetNextEvents(FavoriteTeamsList: string): Promise<Str_EventData[]> {
  return (await call(`${PATH}/DataActionGetNextEvents`, { FavoriteTeamsList }, Events)).EventDataList
}

/** Whether the Olympic Games are on offer. */
export async function GetIsToShowJO(): Promise<boolean> {
  return (await call(`${PATH}/DataActionGetIsToShowJO`, {}, OlympicGames)).IsToShowJO
}
