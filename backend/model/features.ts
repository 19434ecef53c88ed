/*
 * Defines the records of featured content, and the seven places where it can stand. The places are
 * built once, when the module loads, by calling Placement with two shared sets of fields, one for
 * the app and one for the web. An entry names only the fields it sets.
 */
import { Binary, Bool, Integer, LongInteger, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

export const FeatureDevice = { app: 'mobile', web: 'web' } as const

const Placement = record({
  Id: Integer,
  Label: Text,
  DeviceId: Text,
  TypeId: Text,
  CarouselId: Text,
  HasTitle: Bool,
  HasSubTitle: Bool,
  HasDescription: Bool,
  HasImage: Bool,
  HasBetSelector: Bool,
  /** Its first feature is the game of the day. */
  HasGotDSelector: Bool,
  HasContentTypeSelector: Bool,
  HasModality: Bool,
})
/**
 * The type shares its name with the table of places below. An importer gets both under that one
 * name.
 */
export type FeatureConfiguration = RecordOf<typeof Placement>

/**
 * Spread after Id and Label, so a key of either name added here would replace an entry's own.
 * Flags written after the spread win over these.
 */
const inApp = { DeviceId: FeatureDevice.app, HasBetSelector: true, HasGotDSelector: true }
const onWeb = { DeviceId: FeatureDevice.web }

/** The places where featured content stands, and what it carries there. */
export const FeatureConfiguration = {
  appHomepageEvent: Placement({ Id: 1, Label: 'Página inicial', ...inApp, HasTitle: true }),
  appFeaturedEvent: Placement({ Id: 2, Label: 'Lista de eventos', ...inApp, HasModality: true }),
  webHomepageEvents: Placement({ Id: 3, Label: 'Eventos da página inicial', ...onWeb }),
  webHomepageModality: Placement({ Id: 4, Label: 'Modalidades da página inicial', ...onWeb }),
  webHomepageArticle: Placement({ Id: 5, Label: 'Artigos da página inicial', ...onWeb }),
  webModalityEvent: Placement({ Id: 6, Label: 'Eventos da modalidade', ...onWeb }),
  webFeaturedEvent: Placement({ Id: 7, Label: 'Eventos em destaque', ...onWeb }),
}

export const FeatureType = record({ Id: Text, Label: Text })

export const FeatureContentType = record({ Id: Text, Label: Text })

export const FeatureMedia = record({ FeatureId: LongInteger, ImageBinary: Binary })

/**
 * Three fixed slots and no list, so a fourth selected outcome has no place here.
 */
export const FeatureEventOutcome = record({
  FeatureId: LongInteger,
  SelectedOutcome1: Integer,
  SelectedOutcome2: Integer,
  SelectedOutcome3: Integer,
})

export const Str_FeaturedModalities = record({
  ModalityId: Text,
  Label: Text,
  Order: Integer,
  IsSelected: Bool,
  IsDisabled: Bool,
})
