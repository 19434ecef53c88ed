/*
 * Plays a customer who acts at random while writes fail, replies arrive garbled or not at all, and
 * further actions start in the middle of dialogs and replies. After each step the store must be
 * sound, each picture must belong to its ticket's present bet, no ticket may vanish without a
 * reason, and the marks must match the selected ticket. The replaced `fetch` records what the
 * server was asked and what was taken from its replies, and `step` judges the store by those
 * records. The random choices of a run come from one seeded generator.
 */
import { expect, test, vi } from 'vitest'
import { BetAmount } from '@/betting/model/bet-amount'
import { multipleBetSystems } from '@/betting/model/multiple-bet-type'
import type { LocalTicket_WithPrognostics, TicketEvents_Str } from '@/betting/model/ticket-lines'
import { db, transaction } from '@/platform/database/database'
import { CommunicationException, DatabaseException } from '@/platform/exceptions'
import { log } from '@/platform/log'
import { base64Of } from '@/platform/records/base64'
import { useDatabase } from '@/testing/database'
import { simulator } from '@/testing/simulator'
import { chosenOutcomes } from '@/tickets/store/outcome-marks'
import { storeSystems } from '@/tickets/store/testing/fixtures'
import { GetLocalTickets } from '@/tickets/store/ticket-queries'
import { LocalTicket } from '@/tickets/store/ticket-tables'
import { splitIds } from '@/util/id-lists'
import { Ticket_ChangeActiveTicket } from './active-ticket'
import { Ticket_AddNew } from './new-ticket'
import { GenerateQRCode } from './qr-code-generation'
import { InvalidateQRCode } from './qr-code-removal'
import { Ticket_AddSuggestedBet } from './suggested-bet'
import { choose, flip, suggestion, tap, type Odd } from './testing/customer'
import { useService } from './testing/service'
import { expectSoundStore } from './testing/sound-store'
import { Ticket_Delete } from './ticket-deletion'
import { LocalTicket_SyncMultiple, LocalTicket_SyncSingle } from './ticket-refresh'

/**
 * A seed must bring about every event counted in `seen`, or its run fails at the end. Changing the
 * actions or their chances changes what a seed leads to.
 */
const SEEDS = [2, 4, 14, 20]
const STEPS = 300

const database = useDatabase()
const service = useService()

interface Outputs {
  QRCode_Binary?: string
  TicketEvents_Str_List?: TicketEvents_Str[]
  TicketsEventsList?: LocalTicket_WithPrognostics[]
}

type Bet = Pick<LocalTicket, 'OutcomesGlobalId_List' | 'OutGlobalId_List_Inactive' | 'TicketTypeId'> & {
  BaseAmount: number
  MultiBetTypeId: string
}

/**
 * Gives one text for a bet, whether it comes from a request or from a stored ticket. A simple bet
 * of 2 on a, b, c with b switched off and no system becomes `simple|2||a,c`.
 */
function betText(bet: Bet) {
  const off = splitIds(bet.OutGlobalId_List_Inactive)
  const on = splitIds(bet.OutcomesGlobalId_List).filter((id) => !off.includes(id))
  return [bet.TicketTypeId, bet.BaseAmount, bet.MultiBetTypeId, on].join('|')
}

function dice(seed: number) {
  let state = Math.imul(seed, 2654435761)
  // `>>> 0` keeps the state an unsigned 32-bit number, so a roll is at least 0 and below 1, and
  // the index in `pick` stays below the length.
  const roll = () => (state = (Math.imul(state, 1664525) + 1013904223) >>> 0) / 2 ** 32
  return {
    chance: (probability: number) => roll() < probability,
    // An empty list gives `undefined` in spite of the cast; the choice of a system below relies on
    // that.
    pick: <T>(choices: readonly T[]) => choices[Math.floor(roll() * choices.length)] as T,
  }
}

test.each(SEEDS)(
  'the store stays sound through restless use on a bad day (seed %d)',
  { timeout: 180_000 },
  async (seed) => {
    const { chance, pick } = dice(seed)
    const { steady } = await service.cases()
    const odds: Odd[] = [
      ...(await service.oddsAt(1.2, 1.35, 1.5, 1.7, 1.85, 2, 2.45, 3, 1.05)),
      ...steady.outcomes.map((id) => ({ id, event: steady.event })),
    ]
    await storeSystems()
    vi.spyOn(log, 'error').mockImplementation(() => {})

    // From each picture, as Base64, to the text of the bet it was drawn for.
    const betOfPicture = new Map<string, string>()
    const deletedByUser = new Set<number>()
    // Outcomes whose line was taken out of a reply during the current outer step.
    const withoutLine = new Set<string>()
    const seen = { qrCodes: 0, deletedByServer: 0, interruptions: 0 }
    let known: LocalTicket[] = []
    let depth = 0

    // An entry that is repeated is picked more often: a tap has 3 chances in 13, a QR code 2.
    const actions: ((ticket: LocalTicket) => Promise<unknown>)[] = [
      () => tap(pick(odds)),
      () => tap(pick(odds)),
      () => tap(pick(odds)),
      (ticket) => flip({ id: pick(ticket.OutcomesGlobalId_List.split(',')) }, ticket.Id),
      (ticket) => choose(ticket, { BaseAmountId: pick(Object.values(BetAmount)) }),
      (ticket) => {
        // Only systems for exactly as many selections as are active come into question. If there
        // is none, the ticket becomes simple or combined.
        const system = pick(
          multipleBetSystems.filter(({ n }) => n === ticket.CountActivePrognostics).map(({ id }) => id),
        )
        const type = pick(['simple', 'combined'])
        return choose(ticket, { TicketTypeId: system ? 'multiple' : type, MultipleBetTypeId: system || '' })
      },
      () => (chance(0.3) ? Ticket_AddNew() : Ticket_AddSuggestedBet(suggestion([pick(odds), pick(odds), pick(odds)]))),
      (ticket) => transaction((tx) => (chance(0.8) ? Ticket_ChangeActiveTicket : InvalidateQRCode)(ticket.Id, tx)),
      async (ticket) => {
        if (chance(0.6)) return
        // Noted before the deletion runs, so that a check in a nested step already knows of it.
        deletedByUser.add(ticket.Id)
        await Ticket_Delete(ticket.Id)
      },
      () => GenerateQRCode(),
      () => GenerateQRCode(),
      (ticket) => LocalTicket_SyncSingle(ticket.Id),
      () => LocalTicket_SyncMultiple(),
    ]

    async function act() {
      const tickets = await GetLocalTickets(db)
      const selected = tickets.find((ticket) => ticket.IsSelected)
      // The ticket with id 9999 is not stored: it tries the actions on an unknown ticket and keeps
      // the list from being empty.
      const ticket = selected && chance(0.6) ? selected : pick([...tickets, LocalTicket({ Id: 9999 })])
      await pick(actions)(ticket).catch((error: unknown) => {
        // Only the two kinds of failure that this test provokes are let pass; anything else ends
        // the step.
        if (!(error instanceof DatabaseException || error instanceof CommunicationException)) throw error
      })
    }

    // A failed expectation in here would pass for a failed dialog or reply, so it is kept for the end of the step.
    const faults: unknown[] = []
    // Interruptions nest at most two deep. Each further step has a chance of 0.4, which makes two
    // thirds of a step on average per call that is let in.
    async function interrupt() {
      if (depth > 1) return
      depth++
      while (chance(0.4)) {
        seen.interruptions++
        await step().catch((fault: unknown) => faults.push(fault))
      }
      depth--
    }

    async function step() {
      await act()
      const { tickets, pictures } = await expectSoundStore()
      for (const { Id, QRCodeBinary } of pictures) {
        const ticket = tickets.find((each) => each.Id === Id) ?? LocalTicket()
        const bet = { ...ticket, BaseAmount: ticket.BaseAmountId, MultiBetTypeId: ticket.MultipleBetTypeId }
        // A picture that no reply contained finds `undefined` and fails as well.
        expect(betOfPicture.get(base64Of(QRCodeBinary))).toBe(betText(bet))
        seen.qrCodes++
      }
      for (const lost of known.filter(({ Id }) => !deletedByUser.has(Id) && !tickets.some((each) => each.Id === Id))) {
        // A ticket that the user did not delete may be gone only if one of its outcomes lost its
        // line in a reply.
        expect(splitIds(lost.OutcomesGlobalId_List).filter((id) => withoutLine.has(id))).not.toEqual([])
        seen.deletedByServer++
      }
      const chosen = splitIds(tickets.find((ticket) => ticket.IsSelected)?.OutcomesGlobalId_List ?? '')
      // Catches both a mark without a selection and a selection without a mark.
      expect(odds.filter(({ id }) => chosenOutcomes.has(id) !== chosen.includes(id))).toEqual([])
      known = tickets
    }

    function garble(outputs: Outputs) {
      // One list for the reply itself and one for each ticket in it. Where a list is missing an
      // empty one stands in, and changing that has no effect on the reply.
      const lists = [outputs, ...(outputs.TicketsEventsList ?? [])].map((each) => each.TicketEvents_Str_List ?? [])
      const lines = pick(lists)
      if (chance(0.4)) withoutLine.add(lines.pop()?.SelectedOutcome_GlobalId ?? '')
      pick([
        () => lines.push(...lines.map((line) => ({ ...line, SelectedOutcome_GlobalId: 'stray' })), ...lines),
        () => lines.forEach((line) => (line.IsSelected = !line.IsSelected)),
        () => lines.forEach((line) => (line.SelectedOutcome_IsSuspended = true)),
        () => lines.forEach((line) => Object.assign(line, { SelectedOutcome_Price: 'much' })),
        () => outputs.TicketsEventsList?.shift(),
        () =>
          outputs.TicketsEventsList?.push(
            ...outputs.TicketsEventsList.map((one) => ({ ...one, TicketEvents_Str_List: [] })),
          ),
        () => delete outputs.QRCode_Binary,
      ])()
    }

    // Bound before the spy takes its place, so that requests still reach the real `fetch`.
    const send = window.fetch.bind(window)
    vi.spyOn(window, 'fetch').mockImplementation(async (address, request) => {
      const { outputs } = (await (await send(address, request)).json()) as { outputs: Outputs }
      const { inputs } = JSON.parse(request?.body as string) as { inputs: Bet }
      // Recorded before the reply is garbled and before nested steps run, while it still holds the
      // picture as drawn.
      if (outputs.QRCode_Binary) betOfPicture.set(outputs.QRCode_Binary, betText(inputs))
      if (chance(0.35)) garble(outputs)
      // The server has answered but the app does not know yet, so what happens here can make the
      // reply outdated.
      await interrupt()
      // One reply in ten is lost after the server has done its work. With status 200 the empty
      // body is the only sign of it.
      return chance(0.1) ? new Response('', { status: pick([200, 503]) }) : Response.json({ outputs })
    })
    simulator.answerDialogs(() => interrupt().then(() => chance(0.7)))
    // Set only now, so that storing the systems above cannot fail.
    database.failWrites(() => chance(0.02))

    for (let done = 0; done < STEPS; done++) {
      // Cleared for outer steps only, since nested ones share the replies of the step they
      // interrupt.
      withoutLine.clear()
      await step()
      expect(faults).toEqual([])
    }
    // A run in which one of these events never occurred would have left its check untested.
    expect(Object.entries(seen).filter(([, count]) => count === 0)).toEqual([])
  },
)
