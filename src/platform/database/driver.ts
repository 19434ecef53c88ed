import { DatabaseException } from '@/platform/exceptions'
import type { SqlValue } from './sql'

export interface RunResult {
  /** The key of the row last inserted. */
  id: number
  changes: number
}

/** One connection to SQLite. It is asked one thing at a time. */
export interface Driver {
  query(text: string, values: readonly SqlValue[]): Promise<Record<string, SqlValue>[]>
  run(text: string, values: readonly SqlValue[]): Promise<RunResult>
  begin(): Promise<unknown>
  commit(): Promise<unknown>
  rollback(): Promise<unknown>
  close(): Promise<unknown>
}

export class DatabaseInUse extends DatabaseException {
  override name = 'DatabaseInUse'
}
