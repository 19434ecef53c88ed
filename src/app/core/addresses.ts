import { addressTable, type InputsOf } from '@/platform/pages/address-table'
import { Bool, DateOnly, LongInteger, Text } from '@/platform/records/kinds'
import { record, type ScalarFields } from '@/platform/records/record'

const screen = <F extends ScalarFields = Record<never, never>>(flow: string, inputs = {} as F) => ({
  flow,
  inputs: record(inputs),
  isTransient: false,
  standsIn: false,
  startsAfresh: false,
})
const transient = (flow: string) => ({ ...screen(flow), isTransient: true })
/** Takes the place of the page that can't be shown, and gives it up to the next: back never meets either. */
const standIn = (flow: string) => ({ ...transient(flow), standsIn: true })

const qrCodeListInputs = { EntryFromOfflineScreen: Bool, EntryFromUnavailableScreen: Bool }

/** Every screen with its flow and its inputs, which reach it as props. */
export const screens = {
  Splash: transient('Common'),
  Offline: standIn('Common'),
  AppUnavalilable: standIn('Common'),
  InvalidPermissions: screen('Common'),

  /** Another name for `HomeScreen`, which opens in its place. */
  DefaultHome: screen('MainFlow'),
  HomeScreen: { ...screen('MainFlow', { HasPreviousScreen: Bool.withDefault(true) }), startsAfresh: true },

  EventList: screen('EventsFlow', { SelectedModalityId: Text }),
  EventFilter: screen('EventsFlow', { ModalityId: Text }),
  FavoriteEventsFilter: screen('EventsFlow', { ModalityId: Text }),
  /** An event's code comes round again after some days, for another event. */
  EventDetail: screen('EventsFlow', { ModalityId: Text, EventCode: Text }),
  CompetitionEventsList: screen('EventsFlow', { ModalityId: Text, CompetitionId: Text }),
  EventsSearch: { ...screen('EventsFlow'), startsAfresh: true },
  FavoriteEvents: screen('EventsFlow', { ModalityId: Text, EventDate: DateOnly }),

  Alerts: screen('AlertsFlow'),
  AlertDetail: screen('AlertsFlow', { AlertId: LongInteger }),

  InformationItemDetailsByType: screen('InformationItemFlow', { InformationItemTypeId: Text }),
  InformationItemDetailsById: screen('InformationItemFlow', { InformationItemId: LongInteger }),
  FAQs: screen('InformationItemFlow'),

  NewsletterSubscribe: screen('PlusFlow'),
  AditionalOptions: screen('PlusFlow'),
  FavouritesConfig: screen('PlusFlow'),

  NotificationConfiguration: screen('Configuration'),

  Onboarding: transient('OnboardingFlow'),
  FavoriteCompetitions: transient('OnboardingFlow'),
  FavoriteTeams: transient('OnboardingFlow'),

  Simulator: screen('SimulatorFlow'),
  Simulator_Old: screen('SimulatorFlow', { QRCodesIdList: Text }),
  QRCodeList: screen('SimulatorFlow', qrCodeListInputs),
  QRCodeList_Old: screen('SimulatorFlow', { QRCodesIdList: Text, ...qrCodeListInputs }),
  PhysicalTicket: screen('SimulatorFlow', { LocalTicketId: LongInteger }),
}

export type ScreenName = keyof typeof screens
export type ScreenInputs<Name extends ScreenName> = InputsOf<(typeof screens)[Name]>

export const { addressOf, readAddress } = addressTable('Kestrin', screens)
