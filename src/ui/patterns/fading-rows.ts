import { defineComponent, Fragment, setTransitionHooks, type TransitionHooks, type VNode } from 'vue'
import { isFindingPlace } from '@/platform/pages/scroll-place'
import { SHORT_ROWS } from './portions'
import './fading-rows.css'

/**
 * The rows of a list: one that comes fades in, unless it lies below the first screenful. With `fadesOut` one that goes
 * fades out where it stands. `TransitionGroup` would measure and redraw every row at each change.
 */
export const FadingRows = defineComponent(
  (props: { fadesOut?: boolean }, { slots }) => {
    let content: VNode[] = []
    return () => {
      const before = rowsIn(content)
      content = slots.default?.() ?? []
      const rows = rowsIn(content)
      for (const row of without(before, rows.slice(0, SHORT_ROWS.firstScreenful))) setTransitionHooks(row, coming)
      if (props.fadesOut) for (const row of without(rows, before)) setTransitionHooks(row, going)
      return content
    }
  },
  { props: { fadesOut: Boolean } },
)

function rowsIn(content: VNode[]): VNode[] {
  return content.flatMap((node) => (node.type === Fragment ? rowsIn(node.children as VNode[]) : node))
}

function without(others: VNode[], rows: VNode[]) {
  const keys = new Set(others.map(({ key }) => key))
  return rows.filter(({ key }) => !keys.has(key))
}

const coming: TransitionHooks<HTMLElement> = {
  mode: 'default',
  persisted: false,
  beforeEnter(row) {
    if (isFindingPlace()) return
    row.classList.add('row-comes')
    // It would fade in again when it moves to another place.
    row.addEventListener('animationend', ({ target }) => target === row && row.classList.remove('row-comes'))
  },
  enter() {},
  leave: (_, remove) => remove(),
  clone: () => coming,
}

const going: TransitionHooks<HTMLElement> = {
  ...coming,
  async leave(row, remove) {
    row.inert = true
    row.classList.add('row-goes')
    await Promise.allSettled(row.getAnimations().map(({ finished }) => finished))
    remove()
  },
}
