/*
 * Joins the stored tickets with the server's lines, works on them and reports to the host. load
 * fetches lines and stakes side by side; a new reply first passes dropLostTickets, is then shown,
 * and goes on to Trigger_Sync_AllTickets. Edits, selection and deletion take turns in one queue,
 * and after each turn the store is read again and the host learns whether a QR code can be made.
 * Work inside a turn must not wait for reread or change, as it would wait for itself.
 */
import { computed } from 'vue'
import { dataSource } from '@/platform/data-source'
import { db, transaction } from '@/platform/database/database'
import { fetchOnReturn } from '@/platform/fetch-on-return'
import { whetherGone } from '@/platform/lifetime'
import { log } from '@/platform/log'
import { takeStep } from '@/platform/steps'
import { Ticket_ChangeActiveTicket } from '@/tickets/operations/active-ticket'
import { Ticket_Delete } from '@/tickets/operations/ticket-deletion'
import { syncAnsweredTickets } from '@/tickets/operations/ticket-refresh'
import { GetLocalTicketById, GetLocalTickets } from '@/tickets/store/ticket-queries'
import type { LocalTicket } from '@/tickets/store/ticket-tables'
import { Message_Confirm } from '@/util/messages'
import { lackingLines, linesFor, NO_REPLY, replyFor, type LinesReply } from './lines-reply'
import { LocalTicket_CanGenerateQRCode } from './qr-code-eligibility'
import { shownAhead } from './shown-ahead'
import { simulate } from './simulated-ticket'
import { GetBetAmounts } from './stakes'
import { storedTickets } from './stored-tickets'
import { storeShownSystem, type Edit } from './ticket-edits'

export interface TicketListEvents {
  OnTicket_CanGenerateQRCode?: (CanGenerateQRCode: boolean) => unknown
  OnTicketInvalidateQRCode?: (LocalTicketId: number) => unknown
  OnTicketDeleted?: (AllTicketsWereDeleted: boolean) => unknown
  OnTicketsSynced?: (AllTicketsWereDeleted: boolean) => unknown
  OnLoadFailed?: () => unknown
}

/** The simulator's tickets: loading them, working on them, and what their host is told. */
export function ticketList(host: TicketListEvents) {
  const { stored, reread, change } = storedTickets(reportEligibility)
  const stakes = dataSource([], GetBetAmounts)
  const reply = dataSource(NO_REPLY, askForLines, { prepare: dropLostTickets, afterFetch: Trigger_Sync_AllTickets })

  const simulated = (row: LocalTicket) =>
    simulate(row, { lines: linesFor(row, reply.data), systems: stored.value?.systems ?? [] })
  const tickets = computed(() => stored.value?.rows.map(simulated) ?? [])
  const selected = computed(() => tickets.value.find(({ row }) => row.IsSelected))
  const [currentId, showAsCurrent] = shownAhead(() => selected.value?.row.Id ?? 0)

  const veil = computed(() => reply.veil)
  const isEmpty = computed(() => stored.value?.rows.length === 0)
  const isShown = computed(() => tickets.value.length > 0 && reply.isFetched && stakes.isFetched)
  const hasFailed = computed(() => reply.hasFailed || stakes.hasFailed)
  /** From a failure that takes the list's place, through all retries, until the list stands. */
  const isOutOfSight = computed<boolean>((was = false) => !isEmpty.value && !isShown.value && (hasFailed.value || was))

  let isDeleting = false
  const isGone = whetherGone()

  async function load() {
    try {
      // Once the stakes are there, later loads renew only the lines. The store is read again after
      // the stakes arrive because isShown, and with it the report to the host, depends on them.
      await Promise.all([reply.fetch(), stakes.isFetched || stakes.fetch().then(reread)])
    } catch (error) {
      await host.OnLoadFailed?.()
      // Without the list the failure stands in its place; a toast would only cover what the host has to tell.
      if (isShown.value || !hasFailed.value) throw error
      log.error('TicketSimulator_MB', error)
    }
  }

  fetchOnReturn(load, reply)

  async function askForLines(): Promise<LinesReply> {
    return replyFor(await GetLocalTickets(db), reply.data)
  }

  // Before the reply is shown, so that they don't appear for a moment. The others can be judged afterwards.
  async function dropLostTickets(fresh: LinesReply) {
    // Judged by the tickets that were asked about, so one stored in the meantime isn't taken for
    // lost.
    const lost = lackingLines(fresh.asked, fresh)
    // Only the lacking tickets are passed on as asked, which keeps the others out of this early
    // sync.
    if (lost.length > 0) await change(() => syncAnsweredTickets({ ...fresh, asked: lost }))
    return fresh
  }

  async function Trigger_Sync_AllTickets(fresh: LinesReply) {
    // Without tickets there is nothing to sync, and the host isn't told of a sync.
    if (fresh.asked.length === 0) return
    await reread()
    await syncAnsweredTickets(fresh)
    // The turn ends with a read even if no QR code goes, so isEmpty is up to date for the host in
    // the next line.
    await change(dropOutdatedQRCode)
    await host.OnTicketsSynced?.(isEmpty.value)
  }

  async function reportEligibility() {
    // Until lines and stakes are there no ticket counts as selected, which makes HasErrors true
    // and the report negative.
    const ticket = isShown.value ? selected.value : undefined
    const HasErrors = !ticket?.isComplete || ticket.lacksSystem || ticket.TicketErrorList.length > 0
    const canGenerate = await LocalTicket_CanGenerateQRCode({ HasErrors, LocalTicketId: ticket?.row.Id ?? 0 }, db)
    // The list may have gone away during the query, and its host should then hear no more from it.
    if (!isGone()) await host.OnTicket_CanGenerateQRCode?.(canGenerate)
  }

  async function dropOutdatedQRCode() {
    const ticket = selected.value
    if (ticket?.AtLeastOneEventHasStarted && ticket.row.IsQRCodeGenerated) {
      await host.OnTicketInvalidateQRCode?.(ticket.row.Id)
    }
  }

  async function select(id: number) {
    takeStep()
    // The tapped ticket counts as current at once. If the change can't be stored, currentId falls
    // back to the selected one in the store.
    await showAsCurrent(id, () => change(() => transaction((tx) => Ticket_ChangeActiveTicket(id, tx))))
    // Needs a turn of its own: selected gives the new ticket only after the read that ends the
    // turn before.
    await change(dropOutdatedQRCode)
  }

  function edit(id: number, apply: Edit) {
    // For a ticket with a QR code a question comes first. Whoever answers "Não" has not gone on to anything.
    if (!tickets.value.some(({ row }) => row.Id === id && row.IsQRCodeGenerated)) takeStep()
    return changeTicket(id, apply)
  }

  function changeTicket(id: number, apply: Edit) {
    return change(async () => {
      // Read at its turn, so it includes what earlier edits stored. A ticket that has gone or
      // lacks lines is left alone without an error.
      const row = await GetLocalTicketById(id, db)
      const ticket = row && simulated(row)
      if (!ticket?.isComplete) return
      await apply(ticket)
    })
  }

  async function deleteTicket(id: number) {
    // Set before the question is asked, so a second tap opens no second dialog.
    if (isDeleting) return
    isDeleting = true
    try {
      if (!(await Message_Confirm({ Message: 'Pretende eliminar este bilhete?', Title: 'Apagar Bilhete' }))) return
      await change(() => Ticket_Delete(id))
    } finally {
      isDeleting = false
    }
    // The turn before has read the store, so isEmpty no longer counts the deleted ticket. After a
    // "Não" neither this nor the load is reached.
    await host.OnTicketDeleted?.(isEmpty.value)
    await load()
  }

  /** Ends when the ticket shown at the call is stored as it is shown, and reported on anew. Gives its id. */
  async function settle() {
    // Kept from before the wait, as another ticket may be selected meanwhile.
    const shownId = currentId.value
    // Even with nothing to store, this turn waits for the edits before it and ends with a read and
    // a new report.
    await changeTicket(shownId, storeShownSystem)
    return shownId
  }

  const forHost = { isOutOfSight, settle }
  return { tickets, veil, stakes, currentId, isEmpty, isShown, hasFailed, load, select, edit, deleteTicket, forHost }
}
