/*
 * Runs the stored properties and the onboarding configuration against a test database. Writes go
 * through a transaction and reads through `db`, so the checks see what was really committed.
 */
import { expect, test } from 'vitest'
import { db, transaction } from '@/platform/database/database'
import { useDatabase } from '@/testing/database'
import {
  GetLocalConfigurations,
  LocalConfig_CreateOrUpdate,
  LocalProperty_CreateOrUpdate,
  LocalProperty_GetValue,
  PropertyDefinition,
} from './configuration'
import { LocalConfiguration, localConfigurations } from './configuration-tables'

useDatabase()

test('a property holds its last value, however long, and another stays empty', async () => {
  const PropertyDefinitionId = PropertyDefinition.BetradarLiveScoreURL
  // More than 3000 characters, so a limit on the length of the column would show.
  const longAddress = `https://example.org/?${'a'.repeat(3000)}`
  for (const PropertyValue of ['https://example.org/old', longAddress]) {
    await transaction((tx) => LocalProperty_CreateOrUpdate({ PropertyDefinitionId, PropertyValue }, tx))
  }

  expect(await LocalProperty_GetValue(PropertyDefinitionId, db)).toBe(longAddress)
  expect(await LocalProperty_GetValue(PropertyDefinition.BetradarEventStatisticsURL, db)).toBe('')
})

test('the first write makes the configuration row, the next changes it', async () => {
  // The row is read in the same transaction that saves it, and spread first, so its `Id` and the
  // other flag survive. Before the first write there is no row, and spreading `undefined` adds
  // nothing.
  const change = (flags: Partial<LocalConfiguration>) =>
    transaction(async (tx) =>
      LocalConfig_CreateOrUpdate(LocalConfiguration({ ...(await GetLocalConfigurations(tx)), ...flags }), tx),
    )
  expect(await GetLocalConfigurations(db)).toBeUndefined()

  await change({ OnboardingCompleted: true })
  await change({ FavoritesOnboardingCompleted: true })

  // A single row with both flags shows that the second change found the first row instead of
  // adding another.
  expect(await localConfigurations.all(db)).toEqual([
    { Id: 1, OnboardingCompleted: true, FavoritesOnboardingCompleted: true },
  ])
})
