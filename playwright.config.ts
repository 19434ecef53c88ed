/*
 * Runs the journeys on an emulated Portuguese phone with touch, after a global setup has built the
 * app.
 */
import { defineConfig } from '@playwright/test'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { launchOptions } from './scripts/chromium'

/**
 * The run's id is kept in the environment, which worker processes inherit; when they load this
 * config again, they get the same output folder instead of one named after their own process.
 */
export default defineConfig({
  testDir: 'e2e',
  testMatch: '**/*.journey.ts',
  globalSetup: './e2e/support/build-app.ts',
  outputDir: join(tmpdir(), `kestrin-journeys-${(process.env.JOURNEY_RUN ??= String(process.pid))}`),
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  timeout: 60_000,
  expect: { timeout: 10_000 },
  reporter: 'list',
  use: {
    launchOptions,
    viewport: { width: 390, height: 844 },
    isMobile: true,
    hasTouch: true,
    locale: 'pt-PT',
    timezoneId: 'Europe/Lisbon',
    reducedMotion: 'reduce',
    serviceWorkers: 'block',
    screenshot: 'only-on-failure',
  },
})
