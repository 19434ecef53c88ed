/*
 * Mounts tickets in an accordion and checks the height of their contents, `aria-expanded` and the
 * calls of `OnToggle`, which are kept in `toggles` as pairs of index and state. The tickets'
 * inputs live in a reactive array, so a test can play the host that changes them. Opening and
 * closing are animated, so checks wait for rest unless the animation itself is the subject.
 */
import '@/assets/styles.css'
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { h, nextTick, reactive } from 'vue'
import Accordion from './Accordion.vue'
import Custom_AccordionItem from './Custom_AccordionItem.vue'

enableAutoUnmount(afterEach)

const CONTENT_HEIGHT = 120

function showTickets(inputs: { IsExpanded?: boolean; IsDisabled?: boolean }[], MultipleItems = false) {
  const tickets = reactive(inputs)
  const toggles: [number, boolean][] = []
  const onBin = vi.fn()
  const items = () =>
    tickets.map((ticket, index) =>
      h(
        Custom_AccordionItem,
        { ...ticket, UsePadding: false, OnToggle: (isOpen: boolean) => toggles.push([index, isOpen]) },
        {
          Title: () => `Bilhete ${index}`,
          Actions: () => h('button', { onClick: onBin }, `Eliminar ${index}`),
          Content: () => h('p', { style: { height: `${CONTENT_HEIGHT}px` } }, 'Linhas'),
        },
      ),
    )
  const host = mount(() => h(Accordion, { MultipleItems }, items), { attachTo: document.body })
  const all = (selector: string) => host.findAll<HTMLElement>(selector).map((found) => found.element)
  const title = (index: number) => all('h2 > button')[index]!
  const content = (index: number) => all('.section-expandable-content')[index]!
  const heights = () => all('.section-expandable-content').map((box) => box.offsetHeight)

  // Takes one boolean per ticket, in order. The tick lets Vue apply a tap first; without it the
  // poll could find nothing moving yet and pass too early.
  async function expectAtRest(...open: boolean[]) {
    await nextTick()
    await expect
      .poll(() => all('.is--animating, .section-expandable-content[style*=height]'), { timeout: 5000 })
      .toEqual([])
    expect(heights()).toEqual(open.map((isOpen) => (isOpen ? CONTENT_HEIGHT : 0)))
    expect(all('h2 > button').map((each) => each.ariaExpanded)).toEqual(open.map(String))
  }

  return { host, tickets, toggles, onBin, title, content, heights, expectAtRest }
}

test('a tap opens a ticket and closes the open one, which raises nothing', async () => {
  const { title, heights, toggles, expectAtRest } = showTickets([{ IsExpanded: true }, {}])
  expect(heights()).toEqual([CONTENT_HEIGHT, 0])

  await userEvent.click(title(1))
  await expectAtRest(false, true)
  await userEvent.click(title(1))
  await expectAtRest(false, false)
  // Ticket 0 is missing though it was closed, because the opening of ticket 1 did that and not a
  // tap on its own title.
  expect(toggles).toEqual([
    [1, true],
    [1, false],
  ])
})

test.each([
  { MultipleItems: false, open: [true, false, false], afterTap: [false, false, true] },
  { MultipleItems: true, open: [true, true, false], afterTap: [true, true, true] },
])('several may be open: $MultipleItems', async ({ MultipleItems, open, afterTap }) => {
  // Two start with `IsExpanded`; where one is allowed, the first stays open and the second does
  // not.
  const { title, expectAtRest } = showTickets([{ IsExpanded: true }, { IsExpanded: true }, {}], MultipleItems)
  await expectAtRest(...open)
  title(2).click()
  await expectAtRest(...afterTap)
})

test('Enter and Space toggle, Esc only closes, and the focus follows', async () => {
  const { title, content, toggles, expectAtRest } = showTickets([{}])
  for (const [key, isOpen] of [
    ['{Escape}', false],
    ['{Enter}', true],
    ['{Escape}', false],
    [' ', true],
  ] as const) {
    title(0).focus()
    await userEvent.keyboard(key)
    await expectAtRest(isOpen)
    // Opening moves the focus into the content, so the title has to be given it back before the
    // next key.
    expect(document.activeElement).toBe(isOpen ? content(0) : title(0))
  }
  // Three calls for four keys, as the first Esc meets a closed ticket.
  expect(toggles.map(([, isOpen]) => isOpen)).toEqual([true, false, true])
})

test('neither a bin beside the title nor a disabled title toggles', async () => {
  const { title, toggles, onBin, expectAtRest } = showTickets([{}, { IsDisabled: true }])
  await page.getByText('Eliminar 0').click()
  // The focus is still on the bin, so Enter presses it a second time, and the ticket must not take
  // that key for its own.
  await userEvent.keyboard('{Enter}')
  title(1).click()

  await expectAtRest(false, false)
  expect(onBin).toHaveBeenCalledTimes(2)
  expect(toggles).toEqual([])
})

test('a changed input of the host counts, a mere redraw does not', async () => {
  const { host, tickets, title, toggles, expectAtRest } = showTickets([{}, {}])
  title(0).click()
  await expectAtRest(true, false)
  tickets[1] = { IsExpanded: true }
  // Opened by its input, ticket 1 leaves ticket 0 open even though `MultipleItems` is false.
  await expectAtRest(true, true)

  tickets[0] = { IsExpanded: true }
  await expectAtRest(true, true)
  title(0).click()
  host.vm.$forceUpdate()
  // Ticket 0 stays closed although its input still says true, as the redraw brings no new value.
  // Ticket 1 closes with it, and `toggles` has no entry for that.
  await expectAtRest(false, false)
  expect(toggles).toEqual([
    [0, true],
    [0, false],
  ])
})

test('a tap is ignored while opening, and turns a closing ticket round', async () => {
  const { title, toggles, expectAtRest } = showTickets([{}])
  title(0).click()
  title(0).click()
  await expectAtRest(true)

  title(0).click()
  await nextTick()
  // The ticket is still closing here, which a tap may reverse, unlike the opening above.
  title(0).click()
  await expectAtRest(true)
  expect(toggles.map(([, isOpen]) => isOpen)).toEqual([true, false, true])
})
