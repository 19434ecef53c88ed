/*
 * Checks that the answered paths are the same as those declared in the app's endpoint modules.
 */
import { expect, it, vi } from 'vitest'
import { endpoint } from '@/platform/backend/endpoint'
import { endpoints } from './endpoints'

vi.mock('@/platform/backend/endpoint', { spy: true })
// Loading the modules runs their declarations, which the spy records.
import.meta.glob('/src/**/*-endpoints.ts', { eager: true })

const declared = vi.mocked(endpoint).mock.calls.map(([path]) => path)

it('answers every endpoint that the app declares', () => {
  expect([...endpoints.keys()].sort()).toEqual(declared.sort())
})
