// What the service keeps of a catalogue's records besides their ids, which are all that the app needs.
import { EventCalendarNavigation } from '@/betting/model/event-calendar-navigation'
import { EventMarketStatus } from '@/betting/model/event-market-status'
import {
  InformationItemAvaliabilityType,
  InformationItemFormatType,
  InformationItemType,
  LinkType,
} from '@/betting/model/information-item-type'
import { MarketOutComeTranslation } from '@/betting/model/market-outcome-translation'
import { MarketType } from '@/betting/model/market-type'
import { multipleBetSystems } from '@/betting/model/multiple-bet-type'
import { DevicePlatform } from '@/device/device-platform'
import { Bool, Integer, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'
import { informationItemTypeLabel } from './information-item-type-labels'
import { marketTypeLabel } from './market-type-labels'
import { hasPaperColumn } from './paper-columns'
import { QRCodeRequestOrigin } from './tickets'

/**
 * The keys of DevicePlatform double as labels, so renaming a key also changes what is shown as
 * Label.
 */
export const devicePlatforms = Object.entries(DevicePlatform).map(([Label, Id]) => ({ Id, Label }))

/**
 * Written out by hand: a new origin in QRCodeRequestOrigin gets no row until one is added here.
 */
export const qrCodeRequestOrigins = [
  { Id: QRCodeRequestOrigin.webPortal, Label: 'Portal' },
  { Id: QRCodeRequestOrigin.mobileApp, Label: 'Aplicação' },
]

/** Today, tomorrow, the day after, and the first of all later days. */
export const eventCalendarNavigations = [
  { Id: EventCalendarNavigation.currDate, Order: 1, DaysToAdd: 0 },
  { Id: EventCalendarNavigation.currDate_Plus1, Order: 2, DaysToAdd: 1 },
  { Id: EventCalendarNavigation.currDate_Plus2, Order: 3, DaysToAdd: 2 },
  { Id: EventCalendarNavigation.currDate_Plus3OrMore, Order: 4, DaysToAdd: 3 },
] as const

/**
 * Order is a plain number in each row, so putting a status in between means renumbering those
 * after it.
 */
export const eventMarketStatuses = [
  { Id: EventMarketStatus.open, Label: 'Aberto', Order: 1 },
  { Id: EventMarketStatus.suspended, Label: 'Suspenso', Order: 2 },
  { Id: EventMarketStatus.closed, Label: 'Fechado', Order: 3 },
  { Id: EventMarketStatus.resulted, Label: 'Com resultado', Order: 4 },
  { Id: EventMarketStatus.settled, Label: 'Liquidado', Order: 5 },
]

/**
 * Labels outcomes by side: one is the home side, two the visitors.
 */
export const marketOutComeTranslations = [
  { Outcome: MarketOutComeTranslation.one, Description: 'Casa' },
  { Outcome: MarketOutComeTranslation.draw, Description: 'Empate' },
  { Outcome: MarketOutComeTranslation.two, Description: 'Visitante' },
]

/**
 * Reads the period from the wording of a label. 'intervalo' is tested first, so a label about
 * half-time counts as the first half whatever it ends with. Otherwise the period must stand at the
 * very end: a label ending in '2ª parte' gives '2ª parte', one ending in '1º set' gives '1º set',
 * and one with neither covers the whole event.
 */
function periodIn(label: string) {
  if (label.includes('intervalo')) return '1ª parte'
  return /\d[ºª] (parte|período|quarto|set)$/.exec(label)?.[0] ?? 'Todo o evento'
}

/**
 * One row for each value of MarketType. As the period is derived from the label, rewording a label
 * can change PeriodDescription too. Paper tickets are allowed just for the types that
 * hasPaperColumn accepts.
 */
export const marketTypes = Object.values(MarketType).map((GlobalId) => {
  const Label = marketTypeLabel(GlobalId)
  const descriptions = { MarketDescription: Label, PeriodDescription: periodIn(Label) }
  return { GlobalId, Label, Is_Active: true, AllowPhysicalTicket: hasPaperColumn(GlobalId), ...descriptions }
})

/** A system's subtype is the size of its combinations. */
export const multipleBetSubtypes = multipleBetSystems.map(({ id, k }) => ({ Id: id, SubtypeId: k }))

export const linkTypes = [
  { Id: LinkType.video, Label: 'Vídeo', Order: 1, Is_Active: true },
  { Id: LinkType.other, Label: 'Outro', Order: 2, Is_Active: true },
]

export const informationItemFormatTypes = [
  { Id: InformationItemFormatType.page, Label: 'Página', Order: 1, Is_Active: true },
  { Id: InformationItemFormatType.uRL, Label: 'Endereço', Order: 2, Is_Active: true },
]

/**
 * A flag that is on unless a row says otherwise, so the rows below need to state only how they
 * differ.
 */
const On = Bool.withDefault(true)

/** The defaults are those of a single page of text. */
const ItemType = record({
  Id: Text,
  Label: Text,
  Order: Integer,
  IsSingleEntry: On,
  HasGlossary: Bool,
  HasTitle: On,
  HasTags: Bool,
  HasLinks: On,
  HasOrder: Bool,
  HasSingleURL: On,
  DisplayOnMobile: On,
  ShowAvailiabilityOption: On,
  HasFormatType: On,
  DefaultAvaliabilityTypeId: Text.withDefault(InformationItemAvaliabilityType.all),
  CanSelectAllAvaliability: On,
})

/**
 * For types made up of many items, which have neither a single address nor a choice of format.
 */
const collection = { IsSingleEntry: false, HasSingleURL: false, HasFormatType: false }
/**
 * For the texts of e-mails, which the app doesn't display. IsSingleEntry isn't named, so it keeps
 * its default of true.
 */
const mail = { DisplayOnMobile: false, ShowAvailiabilityOption: false, HasSingleURL: false, HasFormatType: false }

/**
 * Holds differences from the defaults, not whole rows. The FAQ type, for example, turns off the
 * three flags in collection and turns on tags and order, but keeps its title and links. A type
 * that isn't listed is a plain page.
 */
const unlikePages: Record<string, Partial<RecordOf<typeof ItemType>>> = {
  [InformationItemType.fAQs]: { ...collection, HasTags: true, HasOrder: true },
  [InformationItemType.glossary]: { ...collection, HasGlossary: true },
  [InformationItemType.emailsHeader]: mail,
  [InformationItemType.welcomeEmail]: mail,
}

/**
 * The differences are spread last, so they would win over the fields before them; for an unlisted
 * type the spread of undefined adds nothing. Order comes from the position, starting at 1, so
 * moving a value within InformationItemType renumbers the rows.
 */
export const informationItemTypes = Object.values(InformationItemType).map((Id, index) =>
  ItemType({ Id, Label: informationItemTypeLabel(Id), Order: index + 1, ...unlikePages[Id] }),
)
