/*
 * Feeds HTML fragments to the renderer in a real browser and checks what reaches the page, how it
 * looks and where a tap on a link ends up. `show` mounts one fragment and returns the element that
 * holds the cleaned content, together with a spy for the host's `OnOpenBrowser`. Relative
 * addresses are resolved against a server address that is mocked before each test.
 */
import '@/assets/styles.css'
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { settings } from '@/platform/settings'
import { shownToast } from '@/platform/toast'
import HTMLRender from './HTMLRender.vue'

enableAutoUnmount(afterEach)

const SERVER = 'http://server.invalid'
beforeEach(() => void vi.spyOn(settings, 'serverAddress', 'get').mockReturnValue(SERVER))

function show(HTML: string) {
  const OnOpenBrowser = vi.fn()
  const block = mount(HTMLRender, { props: { HTML, OnOpenBrowser }, attachTo: document.body })
  return { block, OnOpenBrowser, content: block.get('.global-unset').element }
}

// Each row gives a name, the HTML put in and exactly what must be left. Browsers ignore a line
// break inside a scheme, so "java\nscript:" would still run and has to go. In the last row
// `position`, `inset` and `background-image` go and `color` stays, which the browser writes back
// as "color: red;" with a semicolon.
test.each([
  ['scripts', '<p>a</p><script>alert(1)</script>', '<p>a</p>'],
  ['event attributes', '<img alt="a" onerror="alert(1)">', '<img alt="a">'],
  ['script addresses', '<a href="java\nscript:alert(1)">a</a>', '<a>a</a>'],
  ['frames', 'a<iframe src="https://example.org"></iframe><object data="x"></object>', 'a'],
  ['forms', '<form action="/x">a<input name="pin"><button>Enviar</button></form>', 'a'],
  ['style sheets', 'a<style>body { display: none }</style><link rel="stylesheet" href="/x.css">', 'a'],
  ['redirections', 'a<meta http-equiv="refresh" content="0;url=/x"><base href="/x">', 'a'],
  ['links that are no anchors', 'a<svg><a href="/x"><text>b</text></a></svg><map><area href="/x"></map>', 'a'],
  ["the app's own classes", '<div class="overlay" id="app">a</div>', '<div>a</div>'],
  [
    'styles that cover the page or fetch',
    '<p style="position: fixed; inset: 0; background-image: url(/x); color: red">a</p>',
    '<p style="color: red;">a</p>',
  ],
])('%s are dropped', (_, html, shown) => {
  expect(show(html).content.innerHTML).toBe(shown)
})

// The HTML is written just as a browser serialises it, with `&amp;`, closing semicolons and an
// explicit `tbody`. Otherwise the comparison would fail although nothing had been dropped.
test('text, lists, tables, images and plain styling stay', () => {
  const html = [
    '<h2>Regras</h2><p style="text-align: center; font-weight: bold;">Sol &amp; <em>Mar</em></p>',
    '<ol start="3"><li>a</li></ol><table><tbody><tr><td colspan="2">b</td></tr></tbody></table>',
    '<img src="data:image/png;base64,AAAA" alt="c" width="20">',
  ].join('')
  expect(show(html).content.innerHTML).toBe(html)
})

test("lists have their bullets despite the app's ground rules, and wide content stays inside", () => {
  const { block } = show(`<ul><li>a</li></ul><table style="width: 900px"><tr><td>b</td></tr></table>`)
  expect(getComputedStyle(block.get('li').element).listStyleType).toBe('disc')
  // Equal widths mean that the page cannot be scrolled sideways, although the table asks for 900
  // pixels.
  expect(document.documentElement.scrollWidth).toBe(document.documentElement.clientWidth)
})

// Relative addresses are completed with the server's. A jump within the page, an address that
// cannot be parsed and a missing `href` all reach the host as an empty text.
test.each([
  ['href="https://example.org/a?b=1" target="_blank"', 'https://example.org/a?b=1'],
  ['href="mailto:apoio@example.org"', 'mailto:apoio@example.org'],
  ['href="/regras"', `${SERVER}/regras`],
  ['href="regras.pdf"', `${SERVER}/regras.pdf`],
  ['href=" #topo"', ''],
  ['href="http://"', ''],
  ['', ''],
])('a tap on <a %s> goes to the host, not to the browser', async (attributes, address) => {
  const { content, OnOpenBrowser } = show(`<ul><li><a ${attributes}><b>aqui</b></a></li></ul>`)
  // With neither attribute left in the page, the browser has nothing to follow by itself.
  expect(content.querySelector('[href], [target]')).toBeNull()
  // The tap lands on the `<b>`, so the link has to be found from an element inside it.
  await page.getByText('aqui').click()
  expect(OnOpenBrowser.mock.calls).toEqual([[address]])
})

test('an image with a relative address comes from the server', () => {
  expect(show('<img src="/campo.png">').block.get('img').attributes('src')).toBe(`${SERVER}/campo.png`)
})

test('a new text replaces the old, and its links answer the keyboard too', async () => {
  const { block, OnOpenBrowser } = show('<a href="https://example.org/old">velha</a>')
  await block.setProps({ HTML: '<a href="https://example.org/new">nova</a>' })
  expect(block.text()).toBe('nova')

  // An anchor without `href` takes no focus and ignores Enter by default, so this passes only if
  // the renderer provides for both.
  block.get('a').element.focus()
  await userEvent.keyboard('{Enter}')
  expect(OnOpenBrowser.mock.calls).toEqual([['https://example.org/new']])
})

test("the host's failure is told", async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // The spy starts to reject only after mounting, which is early enough because the host is first
  // called by the tap.
  show('<a href="https://example.org">aqui</a>').OnOpenBrowser.mockRejectedValue(new Error('down'))
  // The link role, too, is one that an anchor without `href` does not have by itself.
  await page.getByRole('link').click()
  expect(shownToast.value?.kind).toBe('error')
})
