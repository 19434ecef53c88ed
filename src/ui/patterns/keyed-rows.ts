export interface KeyedRow<Row> {
  key: string
  row: Row
}

/** Ids from the server may repeat. Of two rows with one key, the one that goes would stay on the page. */
export function keyedRows<Row>(rows: readonly Row[], idOf: (row: Row) => string): KeyedRow<Row>[] {
  const counts = new Map<string, number>()
  return rows.map((row) => {
    const id = idOf(row)
    const count = (counts.get(id) ?? 0) + 1
    counts.set(id, count)
    return { key: count === 1 ? id : `${id} (${count})`, row }
  })
}
