function element<Tag extends keyof HTMLElementTagNameMap>(tag: Tag, ...children: (Node | string)[]) {
  const made = document.createElement(tag)
  made.append(...children)
  return made
}

/** Stands in for a native dialog, and like one keeps its taps from the page. Gives the index of the button pressed. */
export function showPageDialog(title: string, message: string, captions: string[]) {
  const buttons = captions.map((caption) => element('button', caption))
  const row = element('div', ...buttons)
  row.style.gridTemplateColumns = `repeat(${buttons.length}, 1fr)`
  const dialog = element('section', element('h2', title), element('p', message), row)
  Object.assign(dialog, { className: 'dialog', role: 'alertdialog', ariaModal: 'true', ariaLabel: title })
  const overlay = Object.assign(element('div', dialog), { className: 'overlay simulated-dialog' })
  overlay.addEventListener('click', (event) => event.stopPropagation())
  document.body.append(overlay)

  let dismiss = () => {}
  const pressed = new Promise<number | undefined>((resolve) => {
    buttons.forEach((button, index) => button.addEventListener('click', () => resolve(index)))
    dismiss = () => resolve(undefined)
  }).finally(() => overlay.remove())
  return { pressed, dismiss }
}
