import { isFindingPlace } from '@/platform/pages/scroll-place'

/** Once the tickets have slid open and shut, scrolls to one whose title isn't in the upper half of the screen. */
export async function bringIntoSight(title: HTMLElement): Promise<void> {
  if (isFindingPlace()) return
  await new Promise(requestAnimationFrame)
  const slides = title.closest('.accordion')?.getAnimations({ subtree: true }) ?? []
  await Promise.allSettled(slides.filter((each) => each instanceof CSSTransition).map((each) => each.finished))

  const top = title.getBoundingClientRect().top
  const isAbove = top < (title.closest('.content')?.getBoundingClientRect().top ?? 0)
  if (!isAbove && top < innerHeight / 2) return
  const isCalm = matchMedia('(prefers-reduced-motion: reduce)').matches
  title.scrollIntoView({ block: 'start', behavior: isCalm ? 'instant' : 'smooth' })
}
