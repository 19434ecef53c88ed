/*
 * Mounts one line of a ticket with a fixed football event and host callbacks that the test
 * controls. It checks the texts, and which callback each tap reaches with which values. The box is
 * ticked from the ticket in the props but shows the customer's tap while the host is still
 * answering, so the test decides when and how that answer comes.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { Modality } from '@/betting/model/modality'
import { TicketEvents_Str } from '@/betting/model/ticket-lines'
import type { Instant } from '@/platform/time/instant'
import { deferred } from '@/testing/deferred'
import { useZone } from '@/testing/zone'
import TicketPrognostic_Block from './TicketPrognostic_Block.vue'

enableAutoUnmount(afterEach)

const TicketEvent = TicketEvents_Str({
  IsSelected: true,
  ModalityId: Modality.football,
  EventCode: '123',
  Event_StartDateTime: '2026-03-05T20:45:00Z' as Instant,
  HomeOpp: 'Lagoa',
  AwayOpp: 'Serra Alta',
  description: 'Etapa rainha',
  MarketType_Label: '1X2 TR',
  SelectedOutcome_GlobalId: 'O1',
  SelectedOutcome_Description: 'Empate',
  SelectedOutcome_Price: 3.2,
})

function showLine(IsEditable = true) {
  // Selecting stays pending until the test settles this promise, so the box can be looked at in
  // between.
  const answer = deferred()
  const host = { EventSelected: vi.fn(() => answer.promise), EventRemoved: vi.fn(), EventGoToEventDetail: vi.fn() }
  const errorHandler = vi.fn()
  const line = mount(TicketPrognostic_Block, {
    props: { TicketEvent, IsEditable, ...host },
    global: { config: { errorHandler } },
  })
  return { line, host, answer, errorHandler }
}

test('reads as event, sides, market and price; a race has its name', async () => {
  // Lisbon is on UTC in early March, so 20:45Z reads as 20:45.
  await useZone('Europe/Lisbon')
  const { line } = showLine()
  const rows = () => line.findAll('.info-1, .sides, .pick > *').map((row) => row.text())
  expect(rows()).toEqual(['123  •  05/03  •  20:45', 'Lagoa vs Serra Alta', '1X2 TR - Empate', '3,20'])
  await line.setProps({ TicketEvent: { ...TicketEvent, ModalityId: Modality.cycling } })
  expect(rows()[1]).toBe('Etapa rainha')
})

// All three start from a ticked line. Only an accepted change brings a ticket that is unticked;
// after a refusal or an error the box must go back to what the ticket says.
test.each([
  { outcome: 'accepted', isOn: false },
  { outcome: 'declined', isOn: true },
  { outcome: 'failed', isOn: true },
])('the box follows the tap at once, and the ticket after the change was $outcome', async ({ outcome, isOn }) => {
  const { line, host, answer, errorHandler } = showLine()
  const box = line.get('[role=checkbox]')
  await box.trigger('click')
  expect(box.attributes('aria-checked')).toBe('false')
  expect(host.EventSelected).toHaveBeenCalledWith({ SelectedOutcomeGlobalId: 'O1', SelectedOutcomePrice: 3.2 })

  // Plays the host's part: the changed ticket arrives before the promise settles, so the box has
  // something to agree with once it stops following the tap.
  if (outcome === 'accepted') await line.setProps({ TicketEvent: { ...TicketEvent, IsSelected: false } })
  if (outcome === 'failed') answer.reject(new Error('disk I/O error'))
  else answer.resolve()
  await flushPromises()
  expect(box.attributes('aria-checked')).toBe(String(isOn))
  expect(line.findAll('.element-faded')).toHaveLength(isOn ? 0 : 2)
  // A refusal is an ordinary answer and stays silent; only the rejected promise reaches Vue's
  // error handler.
  expect(errorHandler).toHaveBeenCalledTimes(outcome === 'failed' ? 1 : 0)
})

test('the bin removes and nothing else; the price opens the event', async () => {
  const { line, host } = showLine()
  await line.get('.bin').trigger('click')
  await line.get('.price').trigger('click')
  // Exactly one call each, though both controls were tapped: the bin's tap must not also open the
  // event.
  expect(host.EventRemoved).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ SelectedOutcome_GlobalId: 'O1' }))
  expect(host.EventGoToEventDetail).toHaveBeenCalledExactlyOnceWith({ EventCode: '123', ModalityId: 'football' })
})

test('a read-only line has no controls and ignores taps', async () => {
  const { line, host } = showLine(false)
  // The taps land on the texts themselves, so an event opened by a handler on the line would be
  // noticed too.
  for (const area of line.findAll('.info-1, .sides, .pick')) await area.trigger('click')
  expect(line.find('button').exists()).toBe(false)
  expect(host.EventGoToEventDetail).not.toHaveBeenCalled()
})
