export const firstRows = <Row>(rows: Row[], most: number) => rows.slice(0, Math.max(most, 0))

/** Numbers the rows from 1 within each group. */
export function numberedWithin<Row>(rows: Row[], groupOf: (row: Row) => string): [row: Row, number: number][] {
  const counts = new Map<string, number>()
  return rows.map((row) => {
    const number = (counts.get(groupOf(row)) ?? 0) + 1
    counts.set(groupOf(row), number)
    return [row, number]
  })
}
