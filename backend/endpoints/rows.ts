import type { Str_TeamData } from '@/events/model/teams'
import type { Team } from '../model/competitions'

export const teamRow = ({ id, label, sport }: Team): Str_TeamData => ({ GlobalId: id, Label: label, ModalityId: sport })

export const firstRows = <Row>(rows: Row[], most: number) => rows.slice(0, Math.max(most, 0))

/** Numbers the rows from 1 within each run of one group. */
export function numberedWithin<Row>(rows: Row[], groupOf: (row: Row) => string): [row: Row, number: number][] {
  const counts = new Map<string, number>()
  return rows.map((row) => {
    const number = (counts.get(groupOf(row)) ?? 0) + 1
    counts.set(groupOf(row), number)
    return [row, number]
  })
}
