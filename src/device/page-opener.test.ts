/*
 * Checks which facility of the simulated phone receives an address from openPage, and which
 * addresses reach none.
 */
import { expect, test } from 'vitest'
import { simulator } from '@/testing/simulator'
import { openPage } from './page-opener'

/**
 * Only the first input is kept, because the browser also receives a target and options.
 */
const opened = () => simulator.calls.map(({ name, inputs }) => [name, inputs[0]])

// The ".pdf" ending is matched exactly and at the very end, so "a.PDF" and "a.pdf?page=2" go to
// the browser.
test.each([
  ['browser.open', 'https://example.org'],
  ['browser.open', 'HTTP://example.org/a.PDF'],
  ['browser.open', 'https://example.org/a.pdf?page=2'],
  ['documents.open', 'https://example.org/a.pdf'],
  ['launcher.open', 'mailto:apoio@example.org?subject=a.pdf'],
  ['launcher.open', 'tel:+351000000000'],
  ['launcher.open', 'sms:+351000000000'],
])('%s gets %s', async (facility, address) => {
  await openPage(address)
  expect(opened()).toEqual([[facility, address]])
})

test.each([
  '',
  '48213',
  'https://',
  '//example.org',
  'javascript:alert(1)//https://example.org',
  'data:text/html,<p>a',
  'file:///data/a.pdf',
  'intent://a#Intent;end',
])('"%s" opens nothing', async (address) => {
  await openPage(address)
  expect(opened()).toEqual([])
})

test('without a document viewer a PDF goes to the browser', async () => {
  simulator.remove('documents')
  await openPage('https://example.org/a.pdf')
  expect(opened()).toEqual([['browser.open', 'https://example.org/a.pdf']])
})

test('a double tap opens once, a later tap again', async () => {
  // Both calls start before either ends, so the second gets the first one's promise; the entry is
  // removed once that settles.
  await Promise.all([openPage('https://example.org'), openPage('https://example.org')])
  expect(opened()).toHaveLength(1)
  await openPage('https://example.org')
  expect(opened()).toHaveLength(2)
})
