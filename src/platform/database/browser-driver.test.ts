/*
 * Opens the browser driver under stored names and checks what a later or a rival opening of the
 * same name finds. Each test takes a fresh name, so that no files or locks are shared between
 * them.
 */
import { expect, test } from 'vitest'
import { openBrowserDriver } from './browser-driver'
import { DatabaseInUse } from './driver'

const newName = () => `test-${crypto.randomUUID()}`

test('a page that is killed in mid-change leaves what was committed and nothing of the rest', async () => {
  const name = newName()
  const killed = await openBrowserDriver(name)
  await killed.run('CREATE TABLE Note (Text)', [])
  await killed.run('INSERT INTO Note VALUES (?)', ['kept'])
  // A cache of one page can't hold the million characters inserted below, so uncommitted pages
  // have to leave memory before the end.
  await killed.run('PRAGMA cache_size = 1', [])
  await killed.begin()
  await killed.run('DELETE FROM Note', [])
  await killed.run('INSERT INTO Note VALUES (?)', ['spills onto the disk '.repeat(50_000)])
  // This ends the worker with neither COMMIT nor ROLLBACK, as a killed page would.
  await killed.close()

  const next = await openBrowserDriver(name)
  expect(await next.query('SELECT Text FROM Note', [])).toEqual([{ Text: 'kept' }])
  await next.close()
}, 30_000)

test('a second page is refused and harms nothing of the first', async () => {
  const name = newName()
  const first = await openBrowserDriver(name)
  await first.run('CREATE TABLE Note (Text)', [])
  await expect(openBrowserDriver(name)).rejects.toBeInstanceOf(DatabaseInUse)
  expect(await first.run('INSERT INTO Note VALUES (?)', ['still mine'])).toEqual({ id: 1, changes: 1 })
  await first.close()
}, 30_000)
