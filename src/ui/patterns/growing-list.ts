import { dataSource } from '@/platform/data-source'

/** Rows of the phone's store under a limit that starts at `step` and only grows. Every read starts at the first row. */
export function growingList<Row>(step: number, read: (limit: number) => Promise<Row[]>) {
  let limit = step
  const rows = dataSource<Row[]>([], () => read(limit))

  function fetchAtLeast(count: number) {
    limit = Math.max(limit, count)
    return rows.fetch()
  }

  /** For `ScrollEnd`. Stops once a whole step has brought no row. */
  async function OnScrollEnding() {
    if (rows.isFetched && rows.data.length >= limit - step) await fetchAtLeast(limit + step)
  }

  return { rows, fetchAtLeast, OnScrollEnding }
}
