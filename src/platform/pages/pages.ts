import { markRaw, shallowRef, type App, type Component } from 'vue'
import { createRouter, createWebHistory, type Router } from 'vue-router'

export type Transition = 'SlideFromRight' | 'SlideFromLeft' | 'Fade' | 'None'

/** What stands at an address. */
export interface Destination {
  name: string
  flow: string
  inputs: object
  isTransient: boolean
  load(): Promise<Component>
}

export interface Page extends Destination {
  /** New at every navigation, so that each makes a new screen. */
  visit: number
  address: string
  screen: Component
  transition: Transition
}

export interface Navigation {
  transition?: Transition
  /** Takes the place of the page shown in the history. */
  replace?: boolean
}

/** While two pages overlap in a transition, the one that comes in. */
export const currentPage = shallowRef<Page>()

let router: Router
let visits = 0
let askedTransition: Transition | undefined

/** Shows the page of `firstAddress`. An address without a destination is never opened. */
export async function startPages(
  app: App,
  firstAddress: string,
  destinationOf: (address: string) => Destination | undefined,
): Promise<void> {
  history.replaceState(null, '', firstAddress)
  router = createRouter({ history: createWebHistory(), routes: [{ path: '/:path(.*)*', component: {} }] })

  let isPopping = false
  router.options.history.listen((_to, _from, { delta }) => (isPopping = delta < 0))

  router.beforeResolve(async (to) => {
    const transition = isPopping ? 'SlideFromLeft' : (askedTransition ?? 'SlideFromRight')
    isPopping = false
    const destination = destinationOf(to.fullPath)
    if (!destination) return false
    const screen = markRaw(await destination.load())
    to.meta.page = { ...destination, visit: ++visits, address: to.fullPath, screen, transition } satisfies Page
  })

  router.afterEach((to, _from, failure) => {
    if (failure) return
    currentPage.value = to.meta.page as Page
    document.title = currentPage.value.name
  })

  app.use(router)
  await router.isReady()
}

export async function showPage(address: string, { transition, replace }: Navigation = {}): Promise<void> {
  askedTransition = transition
  const { path, query } = router.resolve(address)
  await router.push({ path, query, force: true, replace: replace ?? currentPage.value?.isTransient })
}

export function hasPreviousPage(): boolean {
  return Boolean(router.options.history.state.back)
}

export function showPreviousPage(): void {
  router.back()
}
