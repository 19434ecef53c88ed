import { SystemBars, SystemBarsStyle, SystemBarType } from '@capacitor/core'
import { SplashScreen } from '@capacitor/splash-screen'
import { watch } from 'vue'
import { detach } from '@/platform/errors'
import { arrivedPage, currentPage } from '@/platform/pages/pages'
import { isDarkUnderBar } from './page-ink'
import { isAndroid } from './plugins'

/** The launch picture stays until there is a page, and the system's bars take the ink of the page under them. */
export function dressWindow(): void {
  watch(currentPage, () => detach(SplashScreen.hide()), { once: true })
  // Not sooner: while a page slides in it takes no touches, so nothing of it is found under the bars.
  watch(arrivedPage, tintBars, { flush: 'post' })
  addEventListener('resize', tintBars)
}

function tintBars() {
  const page = document.querySelector('.page:not([inert])')
  if (!page) return
  tint(SystemBarType.StatusBar, isDarkUnderBar(page, 'top'))
  if (isAndroid) tint(SystemBarType.NavigationBar, isDarkUnderBar(page, 'bottom'))
}

function tint(bar: SystemBarType, isOnDark: boolean) {
  detach(SystemBars.setStyle({ bar, style: isOnDark ? SystemBarsStyle.Dark : SystemBarsStyle.Light }))
}
