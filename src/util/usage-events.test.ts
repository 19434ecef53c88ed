/*
 * Checks what reaches the analytics service through the simulator, and that its failure or absence
 * never reaches the caller.
 */
import { expect, test, vi } from 'vitest'
import { simulator } from '@/testing/simulator'
import { Log_AddPrognostic, Log_EventModalityCompetition } from './usage-events'

test('events are handed over at once and in order, without their empty parameters', () => {
  Log_AddPrognostic()
  Log_AddPrognostic()
  Log_EventModalityCompetition({ ModalityId: 'football', CompetitionId: '' })
  Log_EventModalityCompetition({ ModalityId: 'football', CompetitionId: 'c1' })

  // The same event twice stays two calls, and an empty `CompetitionId` is left out rather than
  // sent empty.
  expect(simulator.callsOf('analytics.logEvent')).toEqual([
    ['Prognostic_added', {}],
    ['Prognostic_added', {}],
    ['EventPage', { ModalityId: 'football' }],
    ['EventPage', { ModalityId: 'football', CompetitionId: 'c1' }],
  ])
})

test('a service that fails or is missing disturbs nobody', async () => {
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {})
  simulator.fail('analytics.logEvent', 'refused')
  Log_AddPrognostic()
  simulator.remove('analytics')
  Log_AddPrognostic()
  // Two calls but one line: the refusal is logged, the missing service is not. The failure arrives
  // later, hence the polling.
  await expect.poll(() => logged.mock.calls).toEqual([['[Prognostic_added] refused']])
})
