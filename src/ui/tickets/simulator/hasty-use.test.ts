/*
 * Plays twenty rounds of quick, unordered taps while refreshes are under way, and after each round
 * compares the screen with the stored ticket. A seeded generator picks the taps, pauses and
 * delays. Each round ends by generating a QR code, which must succeed exactly when the screen
 * offered it and then promise the winnings that the screen showed.
 */
import { expect, test } from 'vitest'
import { multipleBetSystem } from '@/betting/model/multiple-bet-type'
import { ticketTypes } from '@/betting/model/ticket-type'
import { setNow } from '@/platform/time/clock'
import { addMinutes } from '@/platform/time/instant'
import { useDatabase } from '@/testing/database'
import { outcomesOf, activeOutcomesOf } from '@/tickets/operations/outcome-lists'
import { GenerateQRCode } from '@/tickets/operations/qr-code-generation'
import { agreeToDialogs, selectedTicket } from '@/tickets/operations/testing/customer'
import { MORNING, useService } from '@/tickets/operations/testing/service'
import { expectSoundStore } from '@/tickets/operations/testing/sound-store'
import { storeSystems } from '@/tickets/store/testing/fixtures'
import { CurrencyFormat } from '@/util/formats'
import { mountList } from './testing/mounted-list'
import { LINES, storeTicket, until } from './testing/simulator-page'

useDatabase()
const service = useService()

const euros = (Amount: number) => CurrencyFormat({ Amount, DecimalDigits: 2 })

test.each([1, 2, 3])(
  'hasty taps during refreshes: screen, row and QR code agree (seed %i)',
  async (seed) => {
    // Multiplies the seed and keeps the remainder, then reduces that to 0 up to limit − 1. Seed 1
    // becomes 48271, so below(5) gives 1. Products stay far under 2^53 and are exact. A seed of 0
    // would stay 0 for ever.
    const below = (limit: number) => (seed = (seed * 48_271) % 2_147_483_647) % limit
    await storeSystems()
    agreeToDialogs()
    const odds = await service.oddsAt(1.15, 1.27, 1.35, 1.55, 2.45, 1.7, 3.05, 1.1, 2.15)
    // Nine odds make five overlapping tickets, from 0–4 to 4–8. The first odd and the last each
    // start in one ticket only, and these are the two withdrawn later.
    for (const first of [0, 1, 2, 3, 4]) await storeTicket(odds.slice(first, first + 5))
    const list = mountList()
    await list.says('Ganhos possíveis*')

    const taps = [
      () => list.tick(below(5)),
      () => list.tick(below(5)),
      () => list.bin(below(15)),
      () => list.tap(ticketTypes[below(3)]?.Label ?? ''),
      () => list.tap('Múltipla'),
      () => list.tap(below(2) ? '3 de 4 (4 combinações)' : '4 de 5 (5 combinações)'),
      () => list.chooseStake([1, 5, 75][below(3)] ?? 1),
      () => list.tapTitle(1 + below(list.shown().titles.length)),
    ]

    let codes = 0
    for (let round = 1; round <= 20; round++) {
      if (round === 8) await service.outcome({ id: odds[8].id, state: 'withdrawn' })
      if (round === 14) await service.outcome({ id: odds[0].id, state: 'withdrawn' })
      // The reply takes up to 39 ms and the six taps are 0, 4 or 8 ms apart, so it tends to land
      // among them.
      await service.endpoint({ path: LINES, mode: 'late', delay: below(40), times: 1 })
      // A minute per round outlasts the reply kept from the round before, so the refresh asks the
      // server again.
      setNow(addMinutes(MORNING, round))
      // Mounting gave the first sync, so round 1 starts at one and ends at two.
      await until(() => expect(list.host.OnTicketsSynced).toHaveBeenCalledTimes(round))
      await list.refresh()
      for (let count = 0; count < 6; count++) {
        taps[below(taps.length)]?.()
        await new Promise((resolve) => setTimeout(resolve, below(3) * 4))
      }
      await until(() => expect(list.host.OnTicketsSynced).toHaveBeenCalledTimes(round + 1))
      await list.settle()
      // A tap on its title may have shut the selected ticket, and a shut ticket has no details to
      // compare.
      if (list.shown().open === '') list.tapTitle((await selectedTicket()).Order)
      await list.settle()

      const { tickets } = await expectSoundStore()
      const row = await selectedTicket()
      const system = multipleBetSystem(row.MultipleBetTypeId)
      expect(list.shown()).toMatchObject({
        titles: tickets.map(({ Order }) => `Bilhete ${Order}`),
        open: `Bilhete ${row.Order}`,
        type: ticketTypes.find((type) => type.TicketTypeId === row.TicketTypeId)?.Label,
        system: system ? `${system.label} (${system.combinations} combinações)` : '',
        ticks: outcomesOf(row).map((id) => activeOutcomesOf(row).includes(id)),
        stake: row.BaseAmountId,
        cost: euros(row.TotalAmount),
      })

      const { winnings } = list.shown()
      // Read before generating, so the offer on the screen is judged against the outcome and not
      // the other way round.
      const wasOffered = list.canGenerate()
      expect((await GenerateQRCode()).Success).toBe(wasOffered)
      if (!wasOffered) continue
      expect(euros((await selectedTicket()).PotencialEarnings)).toBe(winnings)
      codes++
    }
    // Guards the test itself: if codes were seldom offered, the winnings would hardly ever have
    // been compared.
    expect(codes).toBeGreaterThan(10)
    expect(list.failures).toEqual([])
  },
  120_000,
)
