import { computed, reactive, ref } from 'vue'
import { dataSource } from '@/platform/data-source'
import { fetchOnReturn } from '@/platform/fetch-on-return'

const SHORTEST_TERM = 3

export type TermSearch<Found = unknown> = ReturnType<typeof termSearch<Found>>

/** Follows the typing. Only the newest answer counts; until it comes, and if it fails, the one before stays. */
export function termSearch<Found>(nothing: Found, find: (term: string) => Promise<Found>) {
  const term = ref('')
  const isSearchable = computed(() => term.value.trim().length >= SHORTEST_TERM)

  const answer = dataSource({ term: '', found: nothing }, async () => {
    const asked = term.value
    return { term: asked, found: await find(asked) }
  })

  /** True when the answer came onto the page. */
  async function ask() {
    if (isSearchable.value) return answer.fetch()
    answer.reset()
    return false
  }

  fetchOnReturn(ask, answer)

  function setTerm(text: string) {
    term.value = text
    return ask()
  }

  return reactive({
    term,
    isSearchable,
    found: computed(() => answer.data.found),
    foundTerm: computed(() => answer.data.term),
    /** What was found belongs to another term than the one in the box. */
    isBehind: computed(() => answer.data.term !== term.value),
    isLoading: computed(() => answer.isLoading),
    hasFailed: computed(() => answer.hasFailed),
    veil: computed(() => answer.veil),
    setTerm,
    askAgain: ask,
  })
}
