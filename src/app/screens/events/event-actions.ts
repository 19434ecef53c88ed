/*
 * Holds what the screens with event cards do when a card is tapped: open a screen or the
 * statistics, toggle an alert, or add and remove a bet. `listEvents` binds these actions to a list
 * under the names its cards emit. `eventSignals` gives a screen its own signals for recounting
 * alerts and reloading events. A changed alert is stored first and then handed to the background
 * synchronisation.
 */
import { openScreen } from '@/app/core/navigation'
import { TriggerOfflineDataSync } from '@/app/core/sync-triggers'
import type { LocalTicket_PrognosticData_Str } from '@/betting/model/selection'
import { NotificationTopic } from '@/communications/notification-topic'
import { openPage } from '@/device/page-opener'
import { LocalEventSubscription_AddOrRemove } from '@/events/preferences/subscription-toggle'
import { db } from '@/platform/database/database'
import { takeStep } from '@/platform/steps'
import { SyncUnit } from '@/sync/sync-unit'
import { Ticket_AddOrRemovePrognostic } from '@/tickets/operations/selection-toggle'
import type { AlertSubject, EventLink, ListEvents } from '@/ui/events/cards/card-events'
import { refreshSignal } from '@/ui/patterns/refresh-signal'
import { LocalProperty_GetValue, PropertyDefinition } from '@/util/configuration'
import { Message_Alert } from '@/util/messages'
import { Log_EventModalityCompetition, Log_ViewStatistics } from '@/util/usage-events'

const NO_STATISTICS = 'De momento, as estatísticas não estão disponíveis.'

export function GoToEventDetail(event: EventLink): Promise<void> {
  return openScreen('EventDetail', event)
}

export function GoToCompetition(competition: { CompetitionId: string; ModalityId: string }): Promise<void> {
  Log_EventModalityCompetition(competition)
  return openScreen('CompetitionEventsList', competition)
}

export async function GoToStatistics(StatisticsId: number): Promise<void> {
  Log_ViewStatistics()
  // Taken before the address is looked up, so that anything the user does during the wait counts
  // as newer and this call then opens nothing.
  const isOvertaken = takeStep()
  const address = await LocalProperty_GetValue(PropertyDefinition.BetradarEventStatisticsURL, db)
  if (isOvertaken()) return
  // An empty address means there are no statistics to show, and the user is told so. Otherwise the
  // number is appended as it is, so the stored address must end where it belongs: one ending in
  // `id=` gives `id=42` for 42.
  if (address === '') await Message_Alert({ Message: NO_STATISTICS, IsError: false })
  else await openPage(`${address}${StatisticsId}`)
}

/** For a block that has toggled the alert itself. */
export function TriggerSubscriptionSync(): void {
  // Returns at once; the outcome comes back through the layout's events.
  TriggerOfflineDataSync({ SyncUnit: SyncUnit.EventSubscriptionsChanges })
}

export async function OnEventSubscriptionClick(event: AlertSubject): Promise<void> {
  // Awaited, so that the synchronisation is requested after the toggle is done. If the toggle
  // fails, none is requested.
  await LocalEventSubscription_AddOrRemove(event)
  TriggerSubscriptionSync()
}

export async function OnBetOnMarketOutcome(selection: LocalTicket_PrognosticData_Str): Promise<void> {
  await Ticket_AddOrRemovePrognostic({ LocalTicket_PrognosticData_Str: selection })
}

/** For the `v-bind` of a list of event cards. */
export const listEvents: ListEvents = {
  OnBetOnMarketOutcome,
  OnGoToEventDetail: GoToEventDetail,
  OnGoToStatistics: GoToStatistics,
  OnClickSubscription: OnEventSubscriptionClick,
}

/** One screen's signals to its bell and its list, and the actions that flip them. */
export function eventSignals() {
  // Each call gives a signal and the function that flips it. Two separate pairs let the bell
  // recount without reloading the list, and pulling the list leaves the bell alone.
  const [RefreshAlerts, countAlertsAgain] = refreshSignal()
  const [RefreshEvents, PullToRefresh] = refreshSignal()

  return {
    RefreshAlerts,
    RefreshEvents,
    PullToRefresh,
    OnSyncComplete: countAlertsAgain,
    // Messages on other topics leave the count as it is.
    OnPushNotification: (topic: string) => {
      if (topic === NotificationTopic.EventAlert) countAlertsAgain()
    },
  }
}
