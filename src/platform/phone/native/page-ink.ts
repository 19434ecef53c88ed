/** Judged by the colour of the text at that edge, since what is behind it may be a picture. */
export function isDarkUnderBar(page: Element, edge: 'top' | 'bottom'): boolean {
  // An Android web view before version 140 is kept clear of the bars, which then stand on the white window.
  const inset = parseFloat(getComputedStyle(page).getPropertyValue(`--safe-${edge}`))
  const y = edge === 'top' ? 1 : innerHeight - 1
  const under = document.elementsFromPoint(1, y).find((element) => page.contains(element))
  if (!inset || !under) return false

  const [red = 0, green = 0, blue = 0] =
    getComputedStyle(under)
      .color.match(/[\d.]+/g)
      ?.map(Number) ?? []
  return 0.299 * red + 0.587 * green + 0.114 * blue > 160
}
