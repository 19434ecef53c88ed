/*
 * Runs the benchmarks with the journeys' settings, but in one worker, so they don't slow each
 * other down, and three times each.
 */
import { defineConfig } from '@playwright/test'
import journeys from '../playwright.config'

export default defineConfig({
  ...journeys,
  testDir: '.',
  testMatch: '*.bench.ts',
  globalSetup: '../e2e/support/build-app.ts',
  workers: 1,
  repeatEach: 3,
  timeout: 120_000,
  reporter: [['dot'], ['./support/table.ts']],
})
