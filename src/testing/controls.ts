/*
 * Drives the page for tests by accessible role, with button names matched exactly.
 */
import { expect } from 'vitest'
import { page } from 'vitest/browser'

const button = (name: string) => page.getByRole('button', { name, exact: true })

export async function press(name: string, times = 1): Promise<void> {
  // Looked up once: every click goes to this same element, with no wait between clicks.
  const found = (await button(name).findElement()) as HTMLElement
  for (let count = 0; count < times; count++) found.click()
}

export const shows = (name: string) => expect.element(button(name)).toBeInTheDocument()
export const type = (term: string) => page.getByRole('searchbox').fill(term)
