import type { Reader, Tx } from '@/platform/database/database'
import { sql } from '@/platform/database/sql'
import {
  localConfigurations,
  localProperties,
  type LocalConfiguration,
  type LocalProperty,
} from './configuration-tables'

export const PropertyDefinition = {
  BetradarLiveScoreURL: 'BetradarLiveScoreURL',
  /** The beginning of an address: the event's statistics id is appended. */
  BetradarEventStatisticsURL: 'BetradarEventStatisticsURL',
} as const
export type PropertyDefinition = (typeof PropertyDefinition)[keyof typeof PropertyDefinition]

/** Empty until a value has been stored. */
export async function LocalProperty_GetValue(PropertyDefinitionId: PropertyDefinition, from: Reader): Promise<string> {
  return (await localProperties.get(PropertyDefinitionId, from))?.PropertyValue ?? ''
}

export function LocalProperty_CreateOrUpdate(property: LocalProperty, tx: Tx): Promise<string> {
  return localProperties.save(property, tx)
}

/** The one row in use. There is none until an onboarding has been completed. */
export function GetLocalConfigurations(from: Reader): Promise<LocalConfiguration | undefined> {
  return localConfigurations.first(sql``, from)
}

export async function LocalConfig_CreateOrUpdate(LocalConfig: LocalConfiguration, tx: Tx): Promise<void> {
  await localConfigurations.save(LocalConfig, tx)
}

/** The most rows of one kind that a synchronisation reports at once. */
export function GetMaxRecords(): number {
  return 999
}
