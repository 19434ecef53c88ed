/*
 * Tests the device switches, information pages, onboarding pictures and newsletter through the
 * test client. Where an answer names an address, the test fetches it, so a broken link or picture
 * fails as well as a wrong field.
 */
import sharp from 'sharp'
import { expect, it } from 'vitest'
import { InformationItem_CoreRec, InformationItemLink } from '@/betting/model/information-items'
import { OnboardingItem_Data } from '@/communications/onboarding-records'
import { Binary, Bool, List, Text } from '@/platform/records/kinds'
import { useClient } from '../testing/client'

const backend = useClient()

it('keeps the two switches of each device apart', async () => {
  const switches = async (DeviceId: string) => ({
    ...(await backend.raw('FetchIsFavoriteEventOn', { DeviceId })),
    ...(await backend.raw('GetNotificationTopics', { DeviceId })),
  })
  // Each update sets one switch of one device, so mixing up either the ids or the two fields shows
  // in the comparisons below.
  await backend.raw('UpdateIsFavoriteNotificationsOn', { HardwareDeviceId: 'a', IsFavoriteNotificationsOn: true })
  await backend.raw('UpdateIsTopicsSubscribed', { HardwareDeviceId: 'b', IsFavoriteNotificationsOn: true })

  expect(await switches('a')).toEqual({ IsFavoriteEventOn: true, IsSubscribed: false })
  expect(await switches('b')).toEqual({ IsFavoriteEventOn: false, IsSubscribed: true })
  // Reading with an empty id finds no device and falls back to false, while writing with one is
  // refused.
  expect(await switches('')).toEqual({ IsFavoriteEventOn: false, IsSubscribed: false })
  await expect(backend.raw('UpdateIsTopicsSubscribed', { HardwareDeviceId: '' })).rejects.toThrow(/^400/)
})

it('opens the privacy policy outside, and the other pages by type', async () => {
  const address = (InformationItemTypeId: string) =>
    backend.call('GetInformationItemURL', { InformationItemTypeId }, { IsURL: Bool, URL: Text })
  const page = async (InformationItemTypeId: string) =>
    (await backend.raw('ByType/DataActionGetInformationItem', { InformationItemTypeId })).InformationItem
  const privacy = await address('PrivacyPolicy')

  expect(privacy.IsURL).toBe(true)
  expect(await (await fetch(privacy.URL)).text()).toContain('Recolhemos apenas')
  // A page without an address of its own is reported as not being a URL, which leaves the app to
  // show it by type.
  expect(await address('contacts')).toEqual({ IsURL: false, URL: '' })
  expect(await page('contacts')).toMatchObject({ InformationItemId: 2, Label: 'Contactos', HasTitle: true })
  // No page has this type, so the answer is the default record and not an error.
  expect(await page('FAQ')).toEqual(InformationItem_CoreRec())
})

it('serves the pages and pictures that its texts name', async () => {
  const outputs = { InformationItemLinkList: List(InformationItemLink) }
  // The links are taken by position, so this relies on the order in which the sample lists them.
  const [video, page, guide] = (await backend.call('GetLinks', { InformationItemId: 1 }, outputs))
    .InformationItemLinkList
  const { Richtext } = await backend.call('GetRichtext', { AlertId: 503 }, { Richtext: Text })
  const picture = await fetch(/src="(.*?)"/.exec(Richtext)?.[1] ?? '')

  expect(video).toMatchObject({ LinkTypeId: 1, URL: 'https://example.org/' })
  expect((await fetch(page?.URL ?? '')).status).toBe(200)
  // The s flag lets the dot cross line breaks, so one pattern checks both the start and the end of
  // the whole file.
  expect(await (await fetch(guide?.URL ?? '')).text()).toMatch(/^%PDF.*%%EOF\n$/s)
  expect(await sharp(await picture.arrayBuffer()).metadata()).toMatchObject({ format: 'png', width: 800, height: 400 })
}, 30_000)

it('has a picture for each page of the onboarding: wide, square, high and a JPEG', async () => {
  const { OnboardingItem_Data: pages } = await backend.call(
    'FetchOnboardingItems',
    {},
    { OnboardingItem_Data: List(OnboardingItem_Data) },
  )
  const shapes = pages.map(async ({ OnboardingItemId }) => {
    const { Image } = await backend.call('GetImage', { OnboardingItemid: OnboardingItemId }, { Image: Binary })
    const { format, width, height } = await sharp(Image).metadata()
    // The sign gives the shape without fixing the size: 1 is wide, 0 square and -1 high.
    return [format, Math.sign(width - height)]
  })

  expect(await Promise.all(shapes)).toEqual([
    ['png', 1],
    ['png', 0],
    ['png', -1],
    ['jpeg', 0],
  ])
  // No page has this id, and a missing picture arrives as an empty string.
  expect(await backend.raw('GetImage', { OnboardingItemid: 5 })).toEqual({ Image: '' })
}, 30_000)

// Each row is an address and the message expected, where an empty message means success. The last
// address has 239 + 12 = 251 characters, one more than is allowed.
it.each([
  ["rui.d'avila+bola@example.org", ''],
  ['ANA@example.org', 'Este e-mail já está subscrito.'],
  ['ja.subscrito@example.org', 'Este e-mail já está subscrito.'],
  ['ana@example', 'O endereço de e-mail não é válido.'],
  [`${'a'.repeat(239)}@example.org`, 'O endereço de e-mail não é válido.'],
])('answers the newsletter address %#', async (Email, ErrorMessage) => {
  await backend.raw('Newsletter_Subscribe', { Email: 'ana@Example.org' })

  expect(await backend.raw('Newsletter_Subscribe', { Email })).toEqual({ Success: ErrorMessage === '', ErrorMessage })
})
