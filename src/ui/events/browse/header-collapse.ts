import { ref, watchEffect, type Ref } from 'vue'

const COLLAPSES_AFTER_PX = 45

/** Whether the header, which stands at the top of the page's scroller, has been scrolled too far for its large form. */
export function useHeaderCollapse(header: Readonly<Ref<HTMLElement | null>>): Readonly<Ref<boolean>> {
  const isCollapsed = ref(false)

  watchEffect(
    (onCleanup) => {
      const scroller = header.value?.closest('.content')
      if (!scroller) return
      const follow = () => (isCollapsed.value = scroller.scrollTop > COLLAPSES_AFTER_PX)
      scroller.addEventListener('scroll', follow)
      onCleanup(() => scroller.removeEventListener('scroll', follow))
    },
    { flush: 'post' },
  )

  return isCollapsed
}
