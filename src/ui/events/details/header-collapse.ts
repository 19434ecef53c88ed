import { ref, watchEffect, type Ref } from 'vue'

const COLLAPSES_AFTER_PX = 45
const USUAL_HEIGHT_PX = 260

/**
 * Whether the header, which stands at the top of the page's scroller, has been scrolled too far for its large form.
 * Large text makes it higher: the sticky area around it gets its height as `--card-height`.
 */
export function headerCollapse(header: Readonly<Ref<HTMLElement | null>>): Readonly<Ref<boolean>> {
  const isCollapsed = ref(false)

  watchEffect(
    (onCleanup) => {
      const card = header.value
      const scroller = card?.closest('.content')
      if (!card || !scroller) return
      let extraHeight = 0

      const follow = () => (isCollapsed.value = scroller.scrollTop > COLLAPSES_AFTER_PX + extraHeight)
      const heights = new ResizeObserver(() => {
        extraHeight = Math.max(0, card.offsetHeight - USUAL_HEIGHT_PX)
        card.parentElement?.style.setProperty('--card-height', `${card.offsetHeight}px`)
      })

      scroller.addEventListener('scroll', follow)
      heights.observe(card)
      onCleanup(() => {
        scroller.removeEventListener('scroll', follow)
        heights.disconnect()
      })
    },
    { flush: 'post' },
  )

  return isCollapsed
}
