import { dataSource } from '@/platform/data-source'
import { remembered } from '@/platform/pages/page-memory'

/** Rows of the phone's store under a limit that starts at `step` and only grows, also over the way back to the page. */
export function growingList<Row>(step: number, read: (limit: number) => Promise<Row[]>) {
  const limit = remembered('rowLimit', step)
  const rows = dataSource<Row[]>([], () => read(limit.value))

  function fetchAtLeast(count: number) {
    limit.value = Math.max(limit.value, count)
    return rows.fetch()
  }

  /** For `ScrollEnd`. Stops once a whole step has brought no row. */
  async function OnScrollEnding() {
    if (rows.isFetched && rows.data.length >= limit.value - step) await fetchAtLeast(limit.value + step)
  }

  return { rows, fetchAtLeast, OnScrollEnding }
}
