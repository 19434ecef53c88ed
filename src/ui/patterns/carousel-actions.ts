/**
 * Lets code that knows only an element's id drive the carousel inside it. The carousel is looked
 * up in `carousels` by its content element. Where none is found, both calls resolve without doing
 * anything.
 */
export interface CarouselOperations {
  goTo(index: number): unknown
  update(): unknown
}

/** By a carousel's element of class "carousel-container-content". */
export const carousels = new WeakMap<Element, CarouselOperations>()

function carouselIn(id: string): CarouselOperations | undefined {
  const content = document.getElementById(id)?.querySelector('.carousel-container-content')
  return content ? carousels.get(content) : undefined
}

export async function CustomCarouselGoTo({ WidgetId, Target }: { WidgetId: string; Target: number }): Promise<void> {
  await carouselIn(WidgetId)?.goTo(Target)
}

export async function CustomCarouselUpdate(WidgetId: string): Promise<void> {
  await carouselIn(WidgetId)?.update()
}

export const CarouselNav_GetClickMaxOffSet = () => 10
