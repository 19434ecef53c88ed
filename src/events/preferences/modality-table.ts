/*
 * Binds the modality record to its table, with `Id` as key.
 */
import { table } from '@/platform/database/table'
import { LocalModality } from './modality-records'

export const modalityTable = table('LocalModality', LocalModality, { key: 'Id' })
