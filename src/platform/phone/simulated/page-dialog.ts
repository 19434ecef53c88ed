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
  const dialog = element('dialog', element('h2', title), element('p', message), row)
  Object.assign(dialog, { className: 'dialog simulated-dialog', role: 'alertdialog', ariaLabel: title })
  dialog.setAttribute('aria-description', message)
  dialog.addEventListener('click', (event) => event.stopPropagation())
  document.body.append(dialog)
  dialog.showModal()

  let dismiss = () => {}
  const pressed = new Promise<number | undefined>((resolve) => {
    buttons.forEach((button, index) => button.addEventListener('click', () => resolve(index)))
    dismiss = () => resolve(undefined)
    dialog.addEventListener('close', dismiss)
  }).finally(() => {
    // Closing gives the focus back to where it was.
    dialog.close()
    dialog.remove()
  })
  return { pressed, dismiss }
}
