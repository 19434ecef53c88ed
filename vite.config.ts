import vue from '@vitejs/plugin-vue'
import { fileURLToPath } from 'node:url'
import { defineConfig, type Plugin, type Rolldown } from 'vite'
import { VitePWA } from 'vite-plugin-pwa'
import manifest from './package.json' with { type: 'json' }
import { moduleInformation } from './scripts/module-information.ts'
import { styleLayers } from './scripts/style-layers.ts'

/** Vant's components bring an icon font (27 kB, with a fallback on a foreign host) and Chinese texts. We show neither. */
const leanVant: Plugin = {
  name: 'lean-vant',
  enforce: 'pre',
  load(id) {
    if (/\/vant\/(es|lib)\/icon\/index\.css/.test(id)) return ''
    if (id.endsWith('/vant/es/locale/lang/zh-CN.mjs')) return 'export default {}'
  },
}

/**
 * Left alone, what screens share falls into some sixty files, and asking for one costs a slow phone 10 ms.
 * In the order in which a start needs them: each takes its files and what they import, unless an earlier one has it.
 */
const sharedChunks: Rolldown.CodeSplittingGroup[] = [
  { name: 'ground', tags: ['$initial'] },
  { name: 'page', test: /src\/(app\/shell\/PageBase\.vue|platform\/(time\/clock|patience|live-sources)\.ts)/ },
  { name: 'start', test: /\/(start-up|start-up-sync|connection-test|head-start|screen-exit|picture-address)\.ts/ },
  { name: 'frame', test: /src\/(app\/shell\/(Layout|MenuIcon)|ui\/patterns\/BlankSlate)\.vue/ },
  {
    name: 'services',
    test: /src\/(betting|communications|events|sync|tickets)\/|\/(data-source|all-tables|double-taps|next-focus|pressed-control)\.ts/,
  },
  { name: 'widgets', test: /src\/(app\/shell|ui\/events|ui\/patterns)\//, minShareCount: 2 },
]

/** A browser keeps the app's own files. A new version waits until the app is closed; the back end is never answered for. */
const serviceWorker = () =>
  VitePWA({
    manifest: false,
    injectRegister: 'inline',
    workbox: {
      globPatterns: ['**/*'],
      navigateFallbackAllowlist: [/^\/Kestrin(\/|\?|$)/],
      clientsClaim: true,
      inlineWorkboxRuntime: true,
    },
  })

// Modes: "phones" is for the two shells, "production" for browsers; "simulated" is the latter with the simulated phone.
export default defineConfig(({ command, mode }) => ({
  plugins: [
    vue(),
    leanVant,
    mode !== 'phones' && moduleInformation(),
    command === 'build' && mode !== 'phones' && serviceWorker(),
  ],
  css: { postcss: styleLayers },
  resolve: { alias: { '@': fileURLToPath(new URL('src', import.meta.url)) } },
  define: { 'import.meta.env.APP_VERSION': JSON.stringify(manifest.version), __VUE_OPTIONS_API__: false },
  optimizeDeps: {
    exclude: ['@sqlite.org/sqlite-wasm'],
    entries: ['index.html', 'src/**/*.{ts,vue}', '!**/*.test.ts', '!**/testing/**'],
  },
  build: {
    // A browser's build must not get onto a phone. It even clears the phones' away.
    outDir: mode === 'phones' ? 'dist/phones' : 'dist',
    modulePreload: { polyfill: false },
    rolldownOptions: { output: { codeSplitting: { groups: sharedChunks } } },
  },
  worker: { format: 'es' },
}))
