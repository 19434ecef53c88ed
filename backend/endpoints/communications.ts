import { InformationItem_CoreRec, InformationItemLink } from '@/betting/model/information-items'
import { OnboardingItem_Data } from '@/communications/onboarding-records'
import { Binary, Bool, Integer, List, LongInteger, Text, Time } from '@/platform/records/kinds'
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
import { endpoint, type Endpoints } from './endpoint'

const notifications: Endpoints = {
  'Kstrin_Communications_MCW/Alerts/AlertDetail_MB/DataActionGetRichtext': endpoint(
    { AlertId: LongInteger },
    { Richtext: Text },
    ({ AlertId }, { state, origin }) => ({ Richtext: alertsOf(state, origin).get(AlertId)?.html ?? '' }),
  ),

  'Kstrin_Event_MCS/ActionGetNotificationValues': endpoint(
    {},
    { NotificationNotSend_MinTime: Time, NotificationNotSend_Duration: Integer, MinutesToNotifyBeforeEvent: Integer },
    () => ({
      NotificationNotSend_MinTime: '01:00:00' as TimeOfDay,
      NotificationNotSend_Duration: 420,
      MinutesToNotifyBeforeEvent: 30,
    }),
  ),

  'Kstrin_Communications_MCW/NotifConfiguration/NotificationsConfig_MB/DataActionFetchIsFavoriteEventOn': endpoint(
    { DeviceId: Text },
    { IsFavoriteEventOn: Bool },
    ({ DeviceId }, { state }) => ({ IsFavoriteEventOn: findDevice(state.kept, DeviceId)?.favouriteTeamsOn ?? false }),
  ),

  'Kstrin_Communications_MCW/NotifConfiguration/NotificationsConfig_MB/DataActionGetNotificationTopics': endpoint(
    { DeviceId: Text },
    { IsSubscribed: Bool },
    ({ DeviceId }, { state }) => ({ IsSubscribed: findDevice(state.kept, DeviceId)?.eventAlertsOn ?? false }),
  ),

  'Kstrin_Communications_MCW/NotifConfiguration/NotificationsConfig_MB/ActionDevice_UpdateIsFavoriteNotificationsOn':
    endpoint(
      { HardwareDeviceId: Text, IsFavoriteNotificationsOn: Bool, RegistrationId: Text },
      {},
      (inputs, { state }) => {
        requireDevice(state.kept, inputs).favouriteTeamsOn = inputs.IsFavoriteNotificationsOn
        return {}
      },
    ),

  // In spite of its input's name, this is the switch for event alerts.
  'Kstrin_Communications_MCW/ActionDevice_UpdateIsTopicsSubscribed': endpoint(
    { HardwareDeviceId: Text, IsFavoriteNotificationsOn: Bool },
    {},
    (inputs, { state }) => {
      requireDevice(state.kept, inputs).eventAlertsOn = inputs.IsFavoriteNotificationsOn
      return {}
    },
  ),
}

function pageOf(item: Article | undefined): InformationItem_CoreRec {
  if (!item) return InformationItem_CoreRec()
  const Label = informationItemTypeLabel(item.InformationItemTypeId)
  return InformationItem_CoreRec({ ...item, InformationItemId: item.Id, Label, HasTitle: item.Title !== '' })
}

const pageOfType = (type: string, origin: string) =>
  pageOf(informationPages(origin).find((item) => item.InformationItemTypeId === type))

const information: Endpoints = {
  'Kestrin/PlusFlow/AditionalOptions/ActionGetInformationItemURL': endpoint(
    { InformationItemTypeId: Text, AvailabilityTypeId: Text },
    { IsURL: Bool, URL: Text },
    ({ InformationItemTypeId }, { origin }) => {
      const { URL } = pageOfType(InformationItemTypeId, origin)
      return { IsURL: URL !== '', URL }
    },
  ),

  'Kestrin/InformationItemFlow/InformationItemDetailsById/DataActionGetInformationItem': endpoint(
    { InformationItemId: LongInteger },
    { InformationItem: InformationItem_CoreRec },
    ({ InformationItemId }, { origin }) => ({
      InformationItem: pageOf([...informationPages(origin), ...questions].find(({ Id }) => Id === InformationItemId)),
    }),
  ),

  'Kestrin/InformationItemFlow/InformationItemDetailsByType/DataActionGetInformationItem': endpoint(
    { InformationItemTypeId: Text },
    { InformationItem: InformationItem_CoreRec },
    ({ InformationItemTypeId }, { origin }) => ({ InformationItem: pageOfType(InformationItemTypeId, origin) }),
  ),

  'Kstrin_Communications_MCW/InformationItem/InformationItemLinks_WB/DataActionGetLinks': endpoint(
    { InformationItemId: LongInteger },
    { InformationItemLinkList: List(InformationItemLink) },
    ({ InformationItemId }, { origin }) => ({
      InformationItemLinkList: informationLinks(origin).filter((link) => link.InformationItemId === InformationItemId),
    }),
  ),
}

const isEmailAddress = (text: string) =>
  text.length <= 250 && /^[\w.!#$%&'*+/=?^`{|}~-]+@[a-z\d-]+(\.[a-z\d-]+)+$/i.test(text)

const newsletter: Endpoints = {
  'Kstrin_Communications_MCW/Newsletter/NewsletterSubscribe_MB/DataActionGetConsentInfoItem': endpoint(
    {},
    { ConsentRichText: Text },
    () => ({ ConsentRichText: NEWSLETTER_CONSENT }),
  ),

  'Kstrin_Communications_MCW/Newsletter/NewsletterSubscribe_MB/ActionNewsletter_Subscribe': endpoint(
    { Email: Text },
    { Success: Bool, ErrorMessage: Text },
    ({ Email }, { state }) => {
      const address = Email.trim().toLowerCase()
      if (!isEmailAddress(address)) return { Success: false, ErrorMessage: 'O endereço de e-mail não é válido.' }
      if (address === SAMPLE_SUBSCRIBER || state.kept.newsletter.includes(address)) {
        return { Success: false, ErrorMessage: 'Este e-mail já está subscrito.' }
      }
      state.kept.newsletter.push(address)
      return { Success: true, ErrorMessage: '' }
    },
  ),
}

const onboarding: Endpoints = {
  'Kstrin_Communications_MCW/Onboarding/Onboarding_MB/DataActionFetchOnboardingItems': endpoint(
    {},
    { OnboardingItem_Data: List(OnboardingItem_Data) },
    () => ({ OnboardingItem_Data: onboardingPages.map((page) => OnboardingItem_Data(page)) }),
  ),

  'Kstrin_Communications_MCW/Onboarding/Onboarding_ImageLoader/DataActionGetImage': endpoint(
    { OnboardingItemid: LongInteger },
    { Image: Binary },
    async ({ OnboardingItemid }) => {
      const page = onboardingPages.find(({ OnboardingItemId }) => OnboardingItemId === OnboardingItemid)
      return { Image: page ? await readPicture(page.picture) : Binary.none }
    },
  ),
}

export const communicationEndpoints: Endpoints = { ...notifications, ...information, ...newsletter, ...onboarding }
