/*
 * Refills the shared marks of chosen outcomes from the database.
 */
import { db } from '@/platform/database/database'
import { chosenOutcomes } from '@/tickets/store/outcome-marks'

export function Ticket_UpdatePrognostic_OnUI_Bulk(): Promise<void> {
  return chosenOutcomes.refill(db)
}
