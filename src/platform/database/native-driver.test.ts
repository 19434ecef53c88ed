/*
 * Checks on both phones' platforms what the native driver does to make up for its plugin: it
 * clears a connection that outlived its page, and it keeps whole numbers whole. Opening twice on
 * one plugin plays the part of a reload.
 */
import { describe, expect, test } from 'vitest'
import { openNativeDriver } from './native-driver'
import { sqlitePlugin } from './testing/sqlite-plugin'

describe.each(['android', 'ios'] as const)('on %s', (platform) => {
  test('a page that is reloaded in mid-change finds what was committed and can write', async () => {
    const plugin = await sqlitePlugin(platform)
    const before = await openNativeDriver(plugin, platform, 'kestrin')
    await before.run('CREATE TABLE Note (Text)', [])
    await before.run('INSERT INTO Note VALUES (?)', ['kept'])
    await before.begin()
    await before.run('DELETE FROM Note', [])

    // `before` was neither committed nor closed, so this opening has to roll its deletion back.
    const after = await openNativeDriver(plugin, platform, 'kestrin')
    await after.begin()
    // The key 2 shows that 'kept' is back in row 1. In an emptied table the new row would get 1.
    expect(await after.run('INSERT INTO Note VALUES (?)', ['new'])).toEqual({ id: 2, changes: 1 })
    await after.commit()
    expect(await after.query('SELECT Text FROM Note', [])).toEqual([{ Text: 'kept' }, { Text: 'new' }])
  })

  test('a whole number in a query is an integer, as in the browser', async () => {
    const driver = await openNativeDriver(await sqlitePlugin(platform), platform, 'kestrin')
    await driver.run('CREATE TABLE Team (Id TEXT)', [])
    await driver.run('INSERT INTO Team VALUES (?), (?)', ['7', '007'])
    // The question marks in quotes must not be counted as placeholders, or the values would shift.
    // 7 has to match the text '7' but not '007', and 1.27 has to stay a real.
    const rows = await driver.query(`SELECT Id, 'why?' || ? AS "list?", ? AS odd FROM Team WHERE Id = ? LIMIT ?`, [
      2 ** 53 - 1,
      1.27,
      7,
      25,
    ])
    expect(rows).toEqual([{ Id: '7', 'list?': 'why?9007199254740991', odd: 1.27 }])
  })
})
