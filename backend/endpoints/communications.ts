/*
 * Answers the requests for notifications, information pages, the newsletter and onboarding. Pages,
 * links and pictures come from the sample modules, while the device switches and newsletter
 * addresses live in the kept state and are changed here. Lookups that find nothing give an empty
 * or default value, whereas a device update without a hardware id throws.
 */
import {
  GetInformationItemURL,
  GetLinks,
  InformationItemDetailsById_GetInformationItem,
  InformationItemDetailsByType_GetInformationItem,
} from '@/betting/model/information-endpoints'
import { InformationItem_CoreRec } from '@/betting/model/information-items'
import {
  FetchOnboardingItems,
  GetConsentInfoItem,
  GetImage,
  GetRichtext,
  Newsletter_Subscribe,
} from '@/communications/communication-endpoints'
import {
  Device_UpdateIsFavoriteNotificationsOn,
  Device_UpdateIsTopicsSubscribed,
  FetchIsFavoriteEventOn,
  GetNotificationTopics,
  GetNotificationValues,
} from '@/communications/device-endpoints'
import { OnboardingItem_Data } from '@/communications/onboarding-records'
import { Binary } from '@/platform/records/kinds'
import type { TimeOfDay } from '@/platform/time/instant'
import { alertsOf } from '../alerts'
import { findDevice, requireDevice } from '../devices'
import { informationItemTypeLabel } from '../model/information-item-type-labels'
import {
  informationLinks,
  informationPages,
  NEWSLETTER_CONSENT,
  SAMPLE_SUBSCRIBER,
  type Article,
} from '../sample/information'
import { onboardingPages, readPicture } from '../sample/onboarding'
import { questions } from '../sample/questions'
import { answer } from './answer'

/**
 * The two reading endpoints use findDevice, so asking about an unknown device gives false without
 * registering it.
 */
const notifications = [
  answer(GetRichtext, ({ AlertId }, { state, origin }) => ({
    Richtext: alertsOf(state, origin).get(AlertId)?.html ?? '',
  })),

  answer(GetNotificationValues, () => ({
    NotificationNotSend_MinTime: '01:00:00' as TimeOfDay,
    NotificationNotSend_Duration: 420,
    MinutesToNotifyBeforeEvent: 30,
  })),

  answer(FetchIsFavoriteEventOn, ({ DeviceId }, { state }) => ({
    IsFavoriteEventOn: findDevice(state.kept, DeviceId)?.favouriteTeamsOn ?? false,
  })),

  answer(GetNotificationTopics, ({ DeviceId }, { state }) => ({
    IsSubscribed: findDevice(state.kept, DeviceId)?.eventAlertsOn ?? false,
  })),

  answer(Device_UpdateIsFavoriteNotificationsOn, (inputs, { state }) => {
    // Creates the device on first use. An empty hardware id throws before anything is set.
    requireDevice(state.kept, inputs).favouriteTeamsOn = inputs.IsFavoriteNotificationsOn
    return {}
  }),

  // In spite of its input's name, this is the switch for event alerts.
  answer(Device_UpdateIsTopicsSubscribed, (inputs, { state }) => {
    requireDevice(state.kept, inputs).eventAlertsOn = inputs.IsFavoriteNotificationsOn
    return {}
  }),
]

/**
 * The article's Id is copied to InformationItemId, the name that the record uses. Label and
 * HasTitle are derived here and placed after the spread, so they win over fields of the same name
 * in the article.
 */
function pageOf(item: Article | undefined): InformationItem_CoreRec {
  if (!item) return InformationItem_CoreRec()
  const Label = informationItemTypeLabel(item.InformationItemTypeId)
  return InformationItem_CoreRec({ ...item, InformationItemId: item.Id, Label, HasTitle: item.Title !== '' })
}

const pageOfType = (type: string, origin: string) =>
  pageOf(informationPages(origin).find((item) => item.InformationItemTypeId === type))

/**
 * By id, pages and questions are searched as one list with the pages first, so a page would win
 * over a question with the same id. By type, the pages alone are searched.
 */
const information = [
  answer(GetInformationItemURL, ({ InformationItemTypeId }, { origin }) => {
    // An unknown type ends here too: it yields the default record, whose URL decides IsURL like
    // that of a page.
    const { URL } = pageOfType(InformationItemTypeId, origin)
    return { IsURL: URL !== '', URL }
  }),

  answer(InformationItemDetailsById_GetInformationItem, ({ InformationItemId }, { origin }) => ({
    InformationItem: pageOf([...informationPages(origin), ...questions].find(({ Id }) => Id === InformationItemId)),
  })),

  answer(InformationItemDetailsByType_GetInformationItem, ({ InformationItemTypeId }, { origin }) => ({
    InformationItem: pageOfType(InformationItemTypeId, origin),
  })),

  answer(GetLinks, ({ InformationItemId }, { origin }) => ({
    InformationItemLinkList: informationLinks(origin).filter((link) => link.InformationItemId === InformationItemId),
  })),
]

const isEmailAddress = (text: string) =>
  text.length <= 250 && /^[\w.!#$%&'*+/=?^`{|}~-]+@[a-z\d-]+(\.[a-z\d-]+)+$/i.test(text)

const newsletter = [
  answer(GetConsentInfoItem, () => ({ ConsentRichText: NEWSLETTER_CONSENT })),

  answer(Newsletter_Subscribe, ({ Email }, { state }) => {
    const address = Email.trim().toLowerCase()
    if (!isEmailAddress(address)) return { Success: false, ErrorMessage: 'O endereço de e-mail não é válido.' }
    // The sample subscriber counts as subscribed without being in the kept list. It is compared
    // with a lower-cased address, so it must be written in lower case itself.
    if (address === SAMPLE_SUBSCRIBER || state.kept.newsletter.includes(address)) {
      return { Success: false, ErrorMessage: 'Este e-mail já está subscrito.' }
    }
    // Reached by valid, new addresses alone, which keeps the list free of duplicates.
    state.kept.newsletter.push(address)
    return { Success: true, ErrorMessage: '' }
  }),
]

const onboarding = [
  answer(FetchOnboardingItems, () => ({
    OnboardingItem_Data: onboardingPages.map((page) => OnboardingItem_Data(page)),
  })),

  answer(GetImage, async ({ OnboardingItemid }) => {
    const page = onboardingPages.find(({ OnboardingItemId }) => OnboardingItemId === OnboardingItemid)
    // The picture is read when it is asked for, not when the list of pages is fetched.
    return { Image: page ? await readPicture(page.picture) : Binary.none }
  }),
]

export const communicationAnswers = [...notifications, ...information, ...newsletter, ...onboarding]
