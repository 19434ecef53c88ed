/*
 * Declares the backend calls for one event: its header, its markets and its related events. Each
 * is identified by the same code and modality.
 */
import { MarketData_Str } from '@/betting/model/markets'
import { endpoint } from '@/platform/backend/endpoint'
import { List, Text } from '@/platform/records/kinds'
import { Str_EventRecord } from './event-header'
import { Str_EventData } from './event-lists'

const event = { EventCode: Text, ModalityId: Text }

export const GetEvent = endpoint('Kestrin/EventsFlow/EventDetail/DataActionGetEvent', event, {
  EventRecord: Str_EventRecord,
})

export const GetEventPrognostics = endpoint('Kestrin/EventsFlow/EventDetail/DataActionGetEventPrognostics', event, {
  MarketList: List(MarketData_Str),
})

/**
 * Needs the event's record as well, so GetEvent's EventRecord can be passed on here.
 */
export const GetRelatedEvents = endpoint(
  'Kestrin/EventsFlow/EventDetail/DataActionGetRelatedEvents',
  { ...event, EventRecord: Str_EventRecord },
  {
    EventDataList: List(Str_EventData),
  },
)
