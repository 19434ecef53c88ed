import { controlsIn, heldControl, takeFocus } from './next-focus'
import { remembered } from './page-memory'

interface Pressed {
  /** The `data-place` of its row, if it stands in one. */
  row?: string
  name: string
}

const ODDS = /[\d.]+,\d\d/g

/** Odds may have changed by the time that the user is back. */
const nameOf = (control: Element) => (control.ariaLabel ?? control.textContent).replace(ODDS, '')

const pressedBefore = () => remembered<Pressed | undefined>('pressed', undefined)

/** Before the page that is being left gives way to the next. */
export function rememberPressed(): void {
  const control = heldControl()
  const row = control?.closest<HTMLElement>('[data-place]')?.dataset.place
  pressedBefore().value = control && { row, name: nameOf(control) }
}

/** On the way back: what led away from the page takes the focus as soon as it is there, unless the user is quicker. */
export function focusPressed(page: HTMLElement): void {
  const pressed = pressedBefore().value
  if (!pressed || focusAgain(page, pressed)) return
  const arrivals = new MutationObserver(() => {
    const isAwaited = document.activeElement === page || document.activeElement?.matches('h1')
    if (!isAwaited || focusAgain(page, pressed)) arrivals.disconnect()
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
