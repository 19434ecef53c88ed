/*
 * Mounts the ticket list for tests, with spies in place of the host's callbacks. The one for QR
 * codes really changes the store.
 */
import { vi } from 'vitest'
import { transaction } from '@/platform/database/database'
import { InvalidateQRCode } from '@/tickets/operations/qr-code-removal'
import TicketSimulator_MB from '@/ui/tickets/simulator/TicketSimulator_MB.vue'
import { simulatorPage } from './simulator-page'

/** The list under a host that notes what it is told. */
export function mountList() {
  const host = {
    OnTicket_CanGenerateQRCode: vi.fn<(can: boolean) => void>(),
    OnTicketInvalidateQRCode: vi.fn((id: number) => transaction((tx) => InvalidateQRCode(id, tx))),
    OnTicketDeleted: vi.fn(),
    OnTicketsSynced: vi.fn(),
  }
  const page = simulatorPage(TicketSimulator_MB, { ...host, Refresh: false })
  let Refresh = false
  return {
    ...page,
    host,
    // Only the last report counts, and before the first one the answer is false.
    canGenerate: () => host.OnTicket_CanGenerateQRCode.mock.lastCall?.[0] ?? false,
    // Flipped at each call, because a prop set to its present value triggers nothing.
    refresh: () => page.wrapper.setProps({ Refresh: (Refresh = !Refresh) }),
    settle: () => (page.wrapper.vm as unknown as InstanceType<typeof TicketSimulator_MB>).settle(),
  }
}
