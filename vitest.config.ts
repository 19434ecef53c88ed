/*
 * Runs the tests as two projects on top of the app's Vite configuration: those under src in
 * headless Chromium, those under backend without these browser settings. The app project turns
 * Vue's Options API back on.
 */
import { playwright } from '@vitest/browser-playwright'
import { defineConfig, mergeConfig } from 'vitest/config'
import { backendCommands } from './scripts/backend-commands.ts'
import { launchOptions } from './scripts/chromium.ts'
import viteConfig from './vite.config.ts'

/**
 * mergeConfig takes objects, not functions, so the Vite configuration is called here first. With
 * 'serve' the service worker is left out, as it needs 'build'.
 */
export default mergeConfig(
  viteConfig({ command: 'serve', mode: 'test' }),
  defineConfig({
    test: {
      silent: 'passed-only',
      projects: [
        {
          extends: true,
          optimizeDeps: { include: ['@vue/test-utils', 'jsqr', 'qrcode'] },
          define: { __VUE_OPTIONS_API__: true },
          test: {
            name: 'app',
            include: ['src/**/*.test.ts'],
            setupFiles: ['src/testing/setup.ts'],
            restoreMocks: true,
            browser: {
              enabled: true,
              headless: true,
              screenshotFailures: false,
              viewport: { width: 390, height: 844 },
              provider: playwright({ launchOptions }),
              instances: [{ browser: 'chromium' }],
              commands: backendCommands,
            },
          },
        },
        { extends: true, test: { name: 'backend', include: ['backend/**/*.test.ts'] } },
      ],
    },
  }),
)
