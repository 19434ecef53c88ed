/** An item's element, through which other code on the page opens and closes it. */
export interface AccordionItemElement extends HTMLElement {
  ExpandItem?(): void
  CollapseItem?(): void
}

/** Closes the open items of an accordion that allows one only, all but `kept`. */
export function keepOneOpen(accordion: HTMLElement, kept: Element | null): void {
  if (accordion.dataset.multipleItems === 'True') return
  for (const item of accordion.querySelectorAll<AccordionItemElement>('.section-expandable.is--open')) {
    if (item !== kept) item.CollapseItem?.()
  }
}

export function accordionAround(item: Element): HTMLElement | undefined {
  const nearest = item.closest<HTMLElement>('.accordion')
  const found = nearest?.matches('.list') ? nearest.parentElement : nearest
  return found?.matches('.accordion') ? found : undefined
}
