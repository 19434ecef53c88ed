import { computed, reactive, ref } from 'vue'
import { dataSource } from '@/platform/data-source'
import { GetMaxRecords } from '@/util/formats'

const SHORTEST_TERM = 3
const PAGE_STEP = 20

export interface SearchRequest {
  SearchTerm: string
  Results_MaxRecords: number
}

/** A search by name on the back end. A longer page is asked for whole and replaces the shorter one. */
export function pagedSearch<Row>(find: (request: SearchRequest) => Promise<Row[]>) {
  const term = ref('')
  const isSearchable = computed(() => term.value.trim().length >= SHORTEST_TERM)
  let pageSize = GetMaxRecords()
  let askedSize = pageSize
  const answeredTerm = ref('')

  const results = dataSource<Row[]>([], () => find({ SearchTerm: term.value, Results_MaxRecords: askedSize }))

  async function ask(size: number) {
    askedSize = size
    if (!(await results.fetch())) return
    pageSize = size
    answeredTerm.value = term.value
  }

  async function setTerm(text: string) {
    term.value = text
    if (isSearchable.value) await ask(pageSize)
    else results.reset()
  }

  async function askForMore() {
    if (!results.isLoading && results.data.length >= pageSize - PAGE_STEP) await ask(pageSize + PAGE_STEP)
  }

  return reactive({
    term,
    isSearchable,
    rows: computed(() => results.data),
    /** The rows were found for another term than the one in the box. */
    isBehind: computed(() => answeredTerm.value !== term.value),
    isLoading: computed(() => results.isLoading),
    hasFailed: computed(() => results.hasFailed),
    setTerm,
    askForMore,
    askAgain: () => ask(askedSize),
  })
}
