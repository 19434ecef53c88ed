/*
 * Declares two local tables: text values keyed by their property's id, and onboarding flags under
 * a numbered `Id`. Each record shares its name with the type derived from it, so a changed field
 * changes both.
 */
import { table } from '@/platform/database/table'
import { Bool, LongInteger, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

export const LocalProperty = record({ PropertyDefinitionId: Text, PropertyValue: Text })
export type LocalProperty = RecordOf<typeof LocalProperty>

export const LocalConfiguration = record({
  Id: LongInteger,
  OnboardingCompleted: Bool,
  FavoritesOnboardingCompleted: Bool,
})
export type LocalConfiguration = RecordOf<typeof LocalConfiguration>

export const localProperties = table('LocalProperty', LocalProperty, { key: 'PropertyDefinitionId' })
export const localConfigurations = table('LocalConfiguration', LocalConfiguration, { key: 'Id', autoNumber: true })
