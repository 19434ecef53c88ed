/*
 * Remembers the visit on which the menu was opened instead of a flag, so a new visit closes it
 * without a reset.
 */
import { computed, ref } from 'vue'
import { currentPage } from '@/platform/pages/pages'

export const MenuAction = { Menu: 'Menu', Auto: 'Auto', Hidden: 'Hidden', Back: 'Back' } as const
export type MenuAction = (typeof MenuAction)[keyof typeof MenuAction]

/**
 * Undefined means closed; isMenuOpen tests for it first, because without a current page both sides
 * would be undefined and equal.
 */
const openedOnVisit = ref<number>()

/** The next page comes with its menu closed. */
export const isMenuOpen = computed(
  () => openedOnVisit.value !== undefined && openedOnVisit.value === currentPage.value?.visit,
)

export function showMenu(): void {
  openedOnVisit.value = currentPage.value?.visit
}

export function HideMenu(): void {
  openedOnVisit.value = undefined
}
