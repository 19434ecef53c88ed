import vue from '@vitejs/plugin-vue'
import { fileURLToPath } from 'node:url'
import { defineConfig, type Plugin } from 'vite'
import manifest from './package.json' with { type: 'json' }

/** Many of Vant's components import the style sheet of its icon font: 27 kB, with a fallback on a foreign host. */
const withoutVantIcons: Plugin = {
  name: 'without-vant-icons',
  enforce: 'pre',
  load: (id) => (/\/vant\/(es|lib)\/icon\/index\.css/.test(id) ? '' : undefined),
}

// Modes: "production" is for phones; "simulated" is the same build with the simulated phone as a chunk of its own.
export default defineConfig({
  plugins: [vue(), withoutVantIcons],
  resolve: { alias: { '@': fileURLToPath(new URL('src', import.meta.url)) } },
  define: { 'import.meta.env.APP_VERSION': JSON.stringify(manifest.version), __VUE_OPTIONS_API__: false },
  optimizeDeps: {
    exclude: ['@sqlite.org/sqlite-wasm'],
    entries: ['index.html', 'src/**/*.{ts,vue}', '!**/*.test.ts', '!**/testing/**'],
  },
  worker: { format: 'es' },
})
