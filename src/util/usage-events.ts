/*
 * Reports what the user does as named analytics events. Each exported function fixes an event name
 * and passes it to one shared sender, which hands it to the phone's analytics and returns without
 * waiting.
 */
import { log } from '@/platform/log'
import { phone } from '@/platform/phone/phone'

/** Hands the event over at once. Nobody waits for it, and its failure stops nothing. */
function send(name: string, parameters: Record<string, string> = {}): void {
  // Parameters with an empty value are left out: { ModalityId: '4', CompetitionId: '' } goes out
  // as { ModalityId: '4' }.
  const filled = Object.fromEntries(Object.entries(parameters).filter(([, value]) => value !== ''))
  // Without analytics on the phone, the optional chain skips the catch as well, so nothing is sent
  // or logged. A rejected promise ends in the log under the event's name.
  phone.analytics?.logEvent(name, filled).catch((error: unknown) => log.error(name, error))
}

export const Log_AddPrognostic = () => send('Prognostic_added')
export const Log_RemovePrognostic = () => send('Prognostic_removed')
export const Log_AddTicket = () => send('Ticket_added')
export const Log_RemoveTicket = () => send('Ticket_removed')
export const Log_QRCode = () => send('QR_code_generated')
export const Log_ShareTicket = () => send('Ticket_shared')
export const Log_PhysicalTicket = () => send('Physical_Ticket_accessed')
export const Log_EventSubscribed = () => send('Single_event_subscribed')
export const Log_EventNotificationActive = () => send('Event_Notification_Active')
export const Log_EventNotificationInactive = () => send('Event_Notification_Inactive')
export const Log_FavouriteTeamActive = () => send('Favourite_Team_Notification_Active')
export const Log_FavouriteTeamInactive = () => send('Favourite_Team_Notification_Inactive')
export const Log_TeamMarkedAsFavorite = () => send('Team_Marked_As_Favorite')
export const Log_NewsletterSubscribed = () => send('Newsletter_subscribed')
export const Log_ViewResults = () => send('Open_SportsRadar_Results')
export const Log_ViewStatistics = () => send('Event_statistics_accessed')

/**
 * Copies just these two fields, so whatever else the page object carries stays out of the event.
 */
export function Log_EventModalityCompetition(page: { ModalityId: string; CompetitionId: string }): void {
  send('EventPage', { ModalityId: page.ModalityId, CompetitionId: page.CompetitionId })
}
