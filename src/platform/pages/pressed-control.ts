import { watch } from 'vue'
import { beforeLeaving } from './before-leaving'
import { controlsIn, heldControl, isOnScreen } from './next-focus'
import { remembered } from './page-memory'
import { arrivedPage } from './pages'
import { takeFocus } from './taking-focus'

interface Pressed {
  /** The `data-place` of its row, if it stands in one. A button whose name holds a count has its own. */
  row?: string
  name: string
}

const ODDS = /[\d.]+,\d\d/g

/** Odds may have changed by the time that the user is back. */
const nameOf = (control: Element) => (control.ariaLabel ?? control.textContent).replace(ODDS, '')

const pressedBefore = () => remembered<Pressed | undefined>('pressed', undefined)

/** On the way back, what led away from the page takes the focus. */
export function rememberPressedControls(): void {
  beforeLeaving(rememberPressed)
  watch(arrivedPage, () => focusPressed(document.querySelector<HTMLElement>('.page:not([inert])')!), { flush: 'post' })
  for (const type of ['pointerdown', 'keydown']) addEventListener(type, endSearch, true)
}

async function rememberPressed() {
  const control = heldControl()
  const row = control?.closest<HTMLElement>('[data-place]')?.dataset.place
  pressedBefore().value = control && isOnScreen(control) ? { row, name: nameOf(control) } : undefined
}

let arrivals: MutationObserver | undefined

function endSearch() {
  arrivals?.disconnect()
  // It holds the page.
  arrivals = undefined
}

/** As soon as it is there, unless the user is quicker. */
function focusPressed(page: HTMLElement) {
  endSearch()
  const pressed = pressedBefore().value
  if (!pressed || focusAgain(page, pressed)) return
  arrivals = new MutationObserver(() => {
    const isAwaited = document.activeElement === page || document.activeElement?.matches('h1')
    if (!isAwaited || focusAgain(page, pressed)) endSearch()
  })
  arrivals.observe(page, { subtree: true, childList: true, attributeFilter: ['class'] })
}

function focusAgain(page: HTMLElement, { row, name }: Pressed) {
  if (page.querySelector('.is-veiled')) return false
  const around = row === undefined ? page : page.querySelector<HTMLElement>(`[data-place="${CSS.escape(row)}"]`)
  const controls = around ? controlsIn(around) : []
  const same = controls.filter((control) => nameOf(control) === name)
  return (row === undefined ? same : [...same, ...controls]).some(takeFocus)
}
