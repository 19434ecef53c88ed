/*
 * Adds, removes and reads outcome ids in the joined strings in which a ticket keeps them.
 */
import type { LocalTicket } from '@/tickets/store/ticket-tables'
import { joinIds, removeId, splitIds } from '@/util/id-lists'

interface ListChange {
  OutcomesGlobalId_List_In: string
  SelectedOutcome_GlobalId: string
}

/**
 * Returns the new string and stores nothing; that is left to the caller.
 */
export function LocalTicket_UpdateOutComeList(change: ListChange & { IsToAdd: boolean }): string {
  if (!change.IsToAdd) return LocalTicket_RemoveOutcomeFromList(change)
  return joinIds([change.OutcomesGlobalId_List_In, change.SelectedOutcome_GlobalId])
}

export function LocalTicket_RemoveOutcomeFromList(change: ListChange): string {
  return removeId(change.OutcomesGlobalId_List_In, change.SelectedOutcome_GlobalId)
}

export function outcomesOf(ticket: LocalTicket): string[] {
  return splitIds(ticket.OutcomesGlobalId_List)
}

/**
 * With outcomes a, b, c and b switched off the result is a, c. A switched-off id that is not among
 * the outcomes has no effect.
 */
export function activeOutcomesOf(ticket: LocalTicket): string[] {
  const switchedOff = splitIds(ticket.OutGlobalId_List_Inactive)
  return outcomesOf(ticket).filter((id) => !switchedOff.includes(id))
}
