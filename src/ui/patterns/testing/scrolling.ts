const nextFrame = () => new Promise((resolve) => requestAnimationFrame(resolve))

/** Ends when the element's scroll event has been handled. */
export async function scroll(element: Element, to: ScrollToOptions): Promise<void> {
  element.scrollTo({ ...to, behavior: 'instant' })
  await nextFrame()
  await nextFrame()
}
