import { watch } from 'vue'
import { afterJustIn } from '@/platform/data-source'

/** Where rows change places, none takes a tap at first: it may have been meant for the one that stood there. */
export function guardMovedRows(ids: () => readonly string[], list: () => unknown): void {
  let newest = 0

  watch(
    ids,
    (now, before) => {
      const element = list()
      const haveStayed = before.every((id, place) => id === now[place])
      if (haveStayed || !(element instanceof HTMLElement)) return
      const own = ++newest
      element.classList.add('is-just-in')
      afterJustIn(() => own === newest && element.classList.remove('is-just-in'))
    },
    { flush: 'post' },
  )
}
