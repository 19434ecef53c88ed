import { arrivedPage, currentPage, type Page } from '@/platform/pages/pages'

let spentOn: Page | undefined

/** The page shown has just waited for the server in vain: the QR codes that it opens don't wait a second time. */
export function passOnSpentPatience(): void {
  spentOn = currentPage.value
}

/** For the setup of a page: true only when it follows that very page. */
export function isPatienceSpent(): boolean {
  return spentOn !== undefined && spentOn === arrivedPage.value
}
