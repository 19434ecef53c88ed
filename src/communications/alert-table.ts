/*
 * Stores alerts by AlertId, numbering those that come without one.
 */
import { table } from '@/platform/database/table'
import { LocalAlert } from './alert-records'

export const alertTable = table('LocalAlert', LocalAlert, { key: 'AlertId', autoNumber: 'whenEmpty' })
