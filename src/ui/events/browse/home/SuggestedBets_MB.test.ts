/*
 * Feeds the block of suggested bets a list of its own and checks titles, rows, pictures and the
 * bet passed to AddEvent. The answer is set before mounting, because the block asks for its list
 * by itself, and show returns once the placeholders are gone.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { Modality } from '@/betting/model/modality'
import { STR_SuggestedBet, STR_SuggestedBetEvent } from '@/betting/model/suggested-bets'
import { useBackend } from '@/testing/backend'
import SuggestedBets_MB from './SuggestedBets_MB.vue'

const backend = useBackend()
enableAutoUnmount(afterEach)

const path = 'Kstrin_Bets_MCW/SuggestedBet/SuggestedBets_MB/DataActionGetSuggestedBetData'

async function show(SuggestedBetList: STR_SuggestedBet[]) {
  await backend.endpoint({ path, mode: 'answer', outputs: { SuggestedBetList } })
  const AddEvent = vi.fn()
  const block = mount(SuggestedBets_MB, { props: { AddEvent } })
  await vi.waitUntil(() => !block.find('.bone').exists(), { timeout: 10_000 })
  // Non-breaking spaces count as \s too, so amounts can be compared with plain blanks.
  const texts = (selector: string) => block.findAll(selector).map((found) => found.text().replace(/\s+/g, ' '))
  return { block, texts, AddEvent }
}

test.each([
  { stake: 10, odds: [1.85, 2.4, 1.3], winnings: 57.7, title: 'Aposte 10 € e pode ganhar 57,70 €' },
  { stake: 1000, odds: [1.1, 1.15], winnings: 1270, title: 'Aposte 1.000 € e pode ganhar 1.270 €' },
  { stake: 5, odds: [], winnings: 0, title: 'Aposte 5 € e pode ganhar 0 €' },
])('shows and passes on its own winnings, not the server’s: $title', async ({ stake, odds, winnings, title }) => {
  const EventList = odds.map((OutcomePrice) => STR_SuggestedBetEvent({ OutcomePrice }))
  // 999 matches none of the expected winnings, so a title or a passed bet that used it would fail.
  const bet = STR_SuggestedBet({ ActiveProgramId: 7, BaseAmount: stake, TotalEarnings: 999, EventList })
  const { block, texts, AddEvent } = await show([bet])

  expect(texts('.suggested-bet-title')).toEqual([title])
  await block.get('.suggested-bet-addbet').trigger('click')
  expect(AddEvent).toHaveBeenCalledExactlyOnceWith({ ...bet, TotalEarnings: winnings })
})

test('names a match by its sides and a race by its title', async () => {
  const event = STR_SuggestedBetEvent({
    EventCode: 1802,
    HomeOpponentDescription: 'Lagoa',
    AwayOpponentDescription: 'Serra Alta',
    Description: 'Etapa 5',
    MarketDescription: 'Vencedor',
    OutcomeDescription: 'Lagoa',
    OutcomePrice: 1.5,
  })
  // The two events differ in nothing but the sport, so that alone decides between sides and title.
  const EventList = [Modality.football, Modality.cycling].map((ModalityId) => ({ ...event, ModalityId }))
  const { texts } = await show([STR_SuggestedBet({ EventList })])

  expect(texts('.suggested-content > *')).toEqual([
    expect.stringMatching(/^1802 ?Lagoa vs Serra Alta ?Vencedor - Lagoa ?1,50$/),
    expect.stringMatching(/^1802 ?Etapa 5 ?Vencedor/),
  ])
})

test('the three pictures take turns', async () => {
  // One more bet than there are pictures, to see the row start over with the first.
  const { block } = await show(Array.from({ length: 4 }, () => STR_SuggestedBet()))
  const pictures = block.findAll('img').map((picture) => picture.element)
  // decode() rejects for a picture that can't be loaded, so a wrong address fails here, before the
  // names are compared.
  await Promise.all(pictures.map((picture) => picture.decode()))
  expect(pictures.map(({ src }) => /img_(\d+)/.exec(src)?.[1])).toEqual(['01', '02', '03', '01'])
})

test('without suggestions nothing is left, not even the heading', async () => {
  const { block } = await show([])
  expect(block.text()).toBe('')
})
