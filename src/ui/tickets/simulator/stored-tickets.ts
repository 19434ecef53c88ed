import { shallowRef } from 'vue'
import type { LocalMultipleBetType } from '@/betting/model/multiple-bet-type'
import { db, followStore } from '@/platform/database/database'
import { detach } from '@/platform/errors'
import { queue } from '@/platform/queue'
import { GetLocalMultipleBetTypes } from '@/tickets/store/bet-types'
import { GetLocalTickets } from '@/tickets/store/ticket-queries'
import type { LocalTicket } from '@/tickets/store/ticket-tables'

/**
 * The tickets as the store has them, whoever changes it. Changes and reads share one queue: no edit starts from
 * what another is about to change, and none is seen half done.
 */
export function storedTickets(afterRead: () => Promise<unknown>) {
  const stored = shallowRef<{ rows: LocalTicket[]; systems: LocalMultipleBetType[] }>()
  const inTurn = queue()
  let isBehind = true

  async function read() {
    isBehind = false
    const systems = stored.value?.systems ?? (await GetLocalMultipleBetTypes(db))
    stored.value = { rows: await GetLocalTickets(db), systems }
    await afterRead()
  }

  followStore(async () => {
    isBehind = true
    detach(inTurn(async () => isBehind && read()))
  })

  return {
    stored,
    /** Ends when all that was asked for before has been done and read. */
    reread: () => inTurn(read),
    change: (work: () => Promise<unknown>) => inTurn(() => work().finally(read)),
  }
}
