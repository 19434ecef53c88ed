/*
 * Adds growing pages to a search by term. `pageSize` is the size of the last accepted answer and
 * `askedSize` the one last requested; they differ while a larger page is pending or after it
 * failed. New terms start from the first, a retry repeats the second.
 */
import { reactive, toRef, toRefs } from 'vue'
import type { FavoriteTeamConfig_GetData } from '@/events/model/search-endpoints'
import type { InputsOf } from '@/platform/backend/endpoint'
import { termSearch } from '@/ui/patterns/term-search'
import { GetMaxRecords } from '@/util/formats'

const PAGE_STEP = 20

export type SearchRequest = Pick<InputsOf<typeof FavoriteTeamConfig_GetData>, 'SearchTerm' | 'Results_MaxRecords'>

/** A search by name on the back end. A longer page is asked for whole and replaces the shorter one. */
export function pagedSearch<Row>(find: (request: SearchRequest) => Promise<Row[]>) {
  let pageSize = GetMaxRecords()
  let askedSize = pageSize
  const search = termSearch<Row[]>([], (SearchTerm) => find({ SearchTerm, Results_MaxRecords: askedSize }))

  async function ask(size: number, term = search.term) {
    askedSize = size
    if (await search.setTerm(term)) pageSize = size
  }

  async function askForMore() {
    // With a page size of 25, 5 rows found are enough to ask for 45, while 4 end the paging.
    if (!search.isLoading && search.found.length >= pageSize - PAGE_STEP) await ask(pageSize + PAGE_STEP)
  }

  return reactive({
    ...toRefs(search),
    rows: toRef(() => search.found),
    setTerm: (term: string) => ask(pageSize, term),
    askForMore,
    askAgain: () => ask(askedSize),
  })
}
