import { markRaw, shallowRef, type App, type Component } from 'vue'
import { createRouter, createWebHistory, type Router } from 'vue-router'
import { takeStep } from '@/platform/steps'
import { finishPage } from './before-leaving'
import { forgetPagesAfter, recallPage } from './page-memory'

export type Transition = 'SlideFromRight' | 'SlideFromLeft' | 'Fade' | 'None'

/** What stands at an address. */
export interface Destination {
  name: string
  flow: string
  inputs: object
  isTransient: boolean
  startsAfresh: boolean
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

/** The page whose transition ended last: while another comes in, still the one before. */
export const arrivedPage = shallowRef<Page>()

const STEP_BACK_MS = 1000

let router: Router
let visits = 0
let oldestPosition = 0
// The first page takes the place of the launch picture, which looks the same.
let askedTransition: Transition | undefined = 'None'
let goingBack: Promise<void> | undefined

/** Shows the page of `firstAddress`. An address without a destination is never opened. */
export async function startPages(
  app: App,
  firstAddress: string,
  destinationOf: (address: string) => Destination | undefined,
): Promise<void> {
  history.replaceState(null, '', firstAddress)
  router = createRouter({ history: createWebHistory(), routes: [{ path: '/:path(.*)*', component: {} }] })

  let isPopping = false
  router.options.history.listen((_to, _from, { delta }) => {
    isPopping = delta < 0
    takeStep()
  })

  router.beforeResolve(async (to) => {
    const transition = isPopping ? 'SlideFromLeft' : (askedTransition ?? 'SlideFromRight')
    isPopping = false
    const destination = destinationOf(to.fullPath)
    if (!destination) return false
    const screen = markRaw(await destination.load())
    await finishPage(destination.name)
    to.meta.page = { ...destination, visit: ++visits, address: to.fullPath, screen, transition } satisfies Page
  })

  router.afterEach((to, _from, failure) => {
    if (failure) return
    const page = to.meta.page as Page
    // A browser keeps some 50 entries and drops the oldest; asked to go back to one of those, it does nothing.
    oldestPosition = Math.max(oldestPosition, position() + 1 - history.length)
    recallPage(position(), page.address, page.startsAfresh)
    currentPage.value = page
    document.title = page.name
  })

  app.use(router)
  await router.isReady()
}

export async function showPage(address: string, how: Navigation = {}): Promise<void> {
  takeStep()
  const { path, query } = router.resolve(address)
  const replace = how.replace ?? currentPage.value?.isTransient
  // Otherwise the same page would stand twice in a row, and back would seem to do nothing.
  if (replace && router.resolve({ path, query }).fullPath === previousAddress()) return showPreviousPage()
  askedTransition = how.transition
  if (!replace) forgetPagesAfter(position())
  await router.push({ path, query, force: true, replace })
}

export function hasPreviousPage(): boolean {
  return Boolean(previousAddress())
}

export const isGoingBack = (): boolean => goingBack !== undefined

/** Asked again before that page has come, as by a double tap, it still goes back one page. */
export function showPreviousPage(): Promise<void> {
  takeStep()
  goingBack ??= new Promise<void>((resolve) => {
    // A step that only moved a frame never reaches the router; the next tap must be able to try again.
    const giveUp = setTimeout(end, STEP_BACK_MS)
    const keepWaiting = () => clearTimeout(giveUp)
    const stops = [router.beforeEach(keepWaiting), router.afterEach(end), router.onError(end), keepWaiting]
    function end() {
      for (const stop of stops) stop()
      goingBack = undefined
      resolve()
    }
    stepBack()
  })
  return goingBack
}

/** A video's frame can add entries of its own to the history. Only the Navigation API steps over them. */
function stepBack() {
  const { navigation } = window as Partial<Window>
  // It rejects when another navigation overtakes it.
  if (navigation?.canGoBack) navigation.back().committed?.catch(() => {})
  else router.back()
}

function previousAddress() {
  return position() > oldestPosition ? router.options.history.state.back : undefined
}

function position() {
  return router.options.history.state.position as number
}
