// Sharp enough for a scanner, whatever the screen on which it was made.
const SCALE = 3
const RESOURCE_LIMIT_MS = 4000
const TIME_LIMIT_MS = 20_000

/** The element with all that is in it, as the data URL of a PNG. It ends in any case: with the picture, or rejected. */
export async function Html2PNG(ElementId: string): Promise<string> {
  let timer: ReturnType<typeof setTimeout> | undefined
  const tooLate = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error('Drawing the picture timed out')), TIME_LIMIT_MS)
  })
  return Promise.race([draw(ElementId), tooLate]).finally(() => clearTimeout(timer))
}

async function draw(id: string): Promise<string> {
  const { domToCanvas } = await import('modern-screenshot')
  const element = document.getElementById(id)
  if (!element) throw new Error(`There is no element "${id}"`)
  await Promise.allSettled(element.getAnimations({ subtree: true }).map(({ finished }) => finished))

  const canvas = await domToCanvas(element, {
    scale: SCALE,
    // To the very edge: round corners and a fractional height would leave holes, which messengers paint black.
    backgroundColor: getComputedStyle(element).backgroundColor,
    includeStyleProperties: propertiesInUse(element),
    timeout: RESOURCE_LIMIT_MS,
    onCloneNode: (copy) => blankBrokenImages(element, copy as Element),
  })
  if (canvas.width === 0 || canvas.height === 0) throw new Error(`The element "${id}" is not shown`)
  return canvas.toDataURL('image/png')
}

/** Copying all 600 properties and variables to every node takes seconds; those that nobody sets change nothing. */
function propertiesInUse(element: HTMLElement): string[] {
  const ofRule = (rule: CSSRule): string[] => [
    ...(rule instanceof CSSStyleRule ? rule.style : []),
    ...(rule instanceof CSSGroupingRule ? [...rule.cssRules].flatMap(ofRule) : []),
  ]
  const inSheets = [...document.styleSheets].flatMap((sheet) => [...sheet.cssRules].flatMap(ofRule))
  const inline = [element, ...element.querySelectorAll<HTMLElement>('[style]')].flatMap(({ style }) => [...style])
  return [...new Set([...inSheets, ...inline])].filter((name) => !name.startsWith('--'))
}

/** They would be drawn as the browser's torn-page sign. Their room stays, so that nothing moves. */
function blankBrokenImages(original: Element, copy: Element) {
  const broken = [...original.querySelectorAll('img')].filter((image) => image.naturalWidth === 0)
  for (const image of copy.querySelectorAll('img')) {
    if (!broken.some(({ src }) => src === image.src)) continue
    image.style.visibility = 'hidden'
    image.src = 'data:,'
  }
}
