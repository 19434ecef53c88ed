/*
 * Checks how a market's outcomes are laid out, opened and closed, and what reaches the host when
 * an odd is tapped. The first tests mount a single market, the later ones the whole list, where
 * replacing MarketList shows which cards and prices survive an update. Markets are built with
 * numbered outcomes, so the layout can be read back from the labels as a short string.
 */
import { enableAutoUnmount, mount, type VueWrapper } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { MarketType } from '@/betting/model/market-type'
import { MarketData_Str, MarketOutcomeData_Str } from '@/betting/model/markets'
import EventMarketsList from './EventMarketsList.vue'
import MarketOutcomes from './MarketOutcomes.vue'

enableAutoUnmount(afterEach)

const SIDES = { HomeOpponent: 'Lagoa', AwayOpponent: 'Serra Alta' }

/** Each outcome is labelled with its code. */
function market(ModalityId: string, type: keyof typeof MarketType, count: number, Code = '1') {
  // Codes count up from 1 and the id holds the market's code as well, so the third outcome of
  // market 1 is "O1-3" and markets with different codes share no ids.
  const MarketOutcomeList = Array.from({ length: count }, (_, index) => String(index + 1)).map((code) =>
    MarketOutcomeData_Str({ Outcome_GlobalId: `O${Code}-${code}`, Code: code, Description: code, Price: 2 }),
  )
  return MarketData_Str({ Code, ModalityId, MarketTypeId: MarketType[type], MarketOutcomeList })
}

/** "1 3 | 2" for columns, "1 2 3" for rows. */
function shown(card: VueWrapper) {
  // A column without outcomes gives an empty string and keeps its divider: five football scores
  // read "1 | 4 | " while closed, with nothing in the third column.
  const labelsOf = (list: Element) => [...list.querySelectorAll('.label')].map((label) => label.textContent).join(' ')
  return card
    .findAll('.list')
    .map((list) => labelsOf(list.element))
    .join(' | ')
}

// prettier-ignore
test.each([
  // the screen's sport, the market's, its type and size; closed; open, where it can be opened
  ['football', 'football', 'oneXTwo_TR', 3, '1 2 3', undefined],
  ['football', 'football', 'iNT_TR', 5, '1 2 3', '1 2 3 4 5'],
  ['football', 'football', 'exactResult', 2, '1 2', undefined],
  ['football', 'football', 'exactResult_Int', 10, '1 | 4 | 7', '1 2 3 | 4 5 6 10 | 7 8 9'],
  ['football', 'football', 'exactResult_Int', 5, '1 | 4 | ', '1 2 3 | 4 5 | '],
  ['football', 'football', 'doubleChanceAndTotals', 6, '1 2 3', '1 2 3 4 5 6'],
  ['football', 'football', 'exactScore_Team2', 4, '1 | 2', '1 3 | 2 4'],
  ['icehockey', 'icehockey', 'winningMarginHoquei', 7, '1 | 7 | 4', '1 2 3 | 7 | 4 5 6'],
  ['basketball', 'basketball', 'winningMargin_Basket', 3, '1 | 3 | 2', undefined],
  ['tennis', 'tennis', 'exactResult', 4, '1 | 3', '1 2 | 3 4'],
  ['volleyball', 'volleyball', 'exactResult_TRVolley', 6, '1 | 4', '1 2 3 | 4 5 6'],
  ['', 'rugby', 'matchbetAndTotals', 6, '1 | 2 | 3', '1 4 | 2 5 | 3 6'],
  ['', 'football', 'exactResult_Int', 5, '1 2 3', '1 2 3 4 5'],
  // Nothing may be out of reach: too few to open, a code without a column, a sport without a rule, a lost middle.
  ['football', 'football', 'exactScore_Team1', 3, '1 3 | 2', undefined],
  ['football', 'football', 'exactScore_Team1', 5, '1 2 3', '1 2 3 4 5'],
  ['handball', 'handball', 'matchbetAndTotals', 6, '1 2 3', '1 2 3 4 5 6'],
  ['', 'football', 'matchbetAndTotals', 6, '1 2 3', '1 2 3 4 5 6'],
] as const)('on a page of "%s", %s %s with %i outcomes shows "%s"', async (ModalityId, sport, type, count, closed, open) => {
  // The page's sport and the market's own are passed apart because the columns can depend on
  // either: a rugby market gets three columns on a page without a sport, while a football score
  // market there falls back to rows.
  const card = mount(MarketOutcomes, { props: { ...SIDES, ModalityId, Market: market(sport, type, count) } })
  const toggle = card.find('.show-more')

  expect(shown(card)).toBe(closed)
  // A case without an open form must have no toggle at all, as everything is already in view.
  expect(toggle.exists()).toBe(open !== undefined)
  if (open === undefined) return

  await toggle.trigger('click')
  expect([shown(card), toggle.text()]).toEqual([open, 'Mostrar menos'])
  // The second click has to bring back exactly the first layout, so folding loses and reorders
  // nothing.
  await toggle.trigger('click')
  expect([shown(card), toggle.text()]).toEqual([closed, 'Mostrar mais'])
})

test.each(['oneXTwo_TR', 'matchbetAndBothToScore'] as const)(
  'in %s a button shows the short label and raises the outcome as it was received',
  async (type) => {
    const Market = market('football', type, 3)
    // The description names the away side in full. The button shortens that name to "2", while the
    // selection must carry the text as received.
    Object.assign(Market.MarketOutcomeList[2]!, { Description: 'Serra Alta e Sim', Price: 3.4 })
    const OnBetOnMarketOutcome = vi.fn()
    const list = mount(EventMarketsList, {
      props: { ...SIDES, ModalityId: 'football', MarketList: [Market], OnBetOnMarketOutcome },
    })

    // Three outcomes are too few to fold, so the third button is there without opening the market.
    const button = list.findAll('.odd')[2]!
    await button.trigger('click')

    expect(button.get('.label').text()).toBe('2 e Sim')
    expect(OnBetOnMarketOutcome).toHaveBeenCalledExactlyOnceWith(
      expect.objectContaining({
        SelectedOutcome_GlobalId: 'O1-3',
        SelectedOutCome_Description: 'Serra Alta e Sim',
        SelectedOutCome_Price: 3.4,
      }),
    )
  },
)

test('an open market stays open when the one above it is withdrawn', async () => {
  // Each call makes new objects, so an open market can't be recognised by identity, only by its
  // data.
  const markets = () => [market('football', 'iNT_TR', 4, '1'), market('football', 'iNT_TR', 5, '2')]
  const list = mount(EventMarketsList, { props: { ...SIDES, ModalityId: 'football', MarketList: markets() } })

  // Opens the second market. Its five outcomes tell it apart from the first, which has four.
  await list.findAll('.show-more')[1]!.trigger('click')
  // The open market moves up to first place. If openness belonged to the position, it would now
  // show three outcomes.
  await list.setProps({ MarketList: markets().slice(1) })

  expect(shown(list)).toBe('1 2 3 4 5')
})

test('a withdrawn market goes also when another has its code, and no old odd stays', async () => {
  const priced = (Code: string, Price: number) => {
    const Market = market('football', 'oneXTwo_TR', 1, Code)
    return { ...Market, MarketOutcomeList: Market.MarketOutcomeList.map((outcome) => ({ ...outcome, Price })) }
  }
  // Two markets share code 2, so the code alone can't serve as a unique key for the cards.
  const MarketList = [priced('1', 1.5), priced('2', 2.5), priced('2', 2.9)]
  const list = mount(EventMarketsList, { props: { ...SIDES, ModalityId: 'football', MarketList } })
  // Each market has one outcome labelled "1", so dropping the first character leaves the price:
  // "12,60" becomes "2,60".
  const odds = () => list.findAll('.odd').map((odd) => odd.text().slice(1))

  // Market 1 and one of the two with code 2 go, and market 3 comes. Exactly two odds may remain,
  // both with new prices.
  await list.setProps({ MarketList: [priced('2', 2.6), priced('3', 3.5)] })
  expect(odds()).toEqual(['2,60', '3,50'])
  // A second update shows that the remaining cards still follow their data and that no leftover
  // card reappears.
  await list.setProps({ MarketList: [priced('2', 2.7), priced('3', 3.6)] })
  expect(odds()).toEqual(['2,70', '3,60'])
})

test('only an answer without markets means that the event takes no bets', async () => {
  // The list is empty but not yet marked as fetched, so it must stay blank and not claim that
  // betting is unavailable.
  const list = mount(EventMarketsList, { props: { ...SIDES, ModalityId: 'football', MarketList: [] } })
  expect(list.text()).toBe('')

  await list.setProps({ IsPrognosticDataFetched: true })
  expect(list.text()).toBe('O evento está indisponível para apostar')
})
