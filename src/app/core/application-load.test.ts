/*
 * Runs the whole load against an in-memory database that the spied phone hands over in place of
 * its own. The database already holds two tickets, and the outcome is checked in the load's state,
 * in the stored rows and in the variable.
 */
import { expect, test, vi } from 'vitest'
import { openBrowserDriver } from '@/platform/database/browser-driver'
import { db } from '@/platform/database/database'
import { phone } from '@/platform/phone/phone'
import { GetSelectedTicket } from '@/tickets/store/ticket-queries'
import { SelectedTicketId_Get } from '@/tickets/store/ticket-variables'
import { applicationLoad, loadApplication } from './application-load'

test('stored tickets of which none is selected: the start selects the last', async () => {
  const stored = await openBrowserDriver(':memory:')
  await stored.run('CREATE TABLE "LocalTicket" ("Id" INTEGER PRIMARY KEY, "Order" INTEGER)', [])
  await stored.run('INSERT INTO "LocalTicket" VALUES (7, 1), (4, 2)', [])
  vi.spyOn(phone, 'openDatabase').mockResolvedValue(stored)

  await loadApplication()

  expect(applicationLoad).toMatchObject({ RedirectURL: '/Kestrin/DefaultHome', failure: '' })
  // Ticket 4 has the higher "Order", 2 against 1, while 7 has the higher Id, so picking by Id
  // would fail here.
  expect(await GetSelectedTicket(db)).toMatchObject({ Id: 4 })
  expect(SelectedTicketId_Get()).toBe(4)
})
