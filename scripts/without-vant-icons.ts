import type { Plugin } from 'vite'

/** Many of Vant's components import the style sheet of its icon font: 27 kB, with a fallback on a foreign host. */
export const withoutVantIcons: Plugin = {
  name: 'without-vant-icons',
  enforce: 'pre',
  load: (id) => (/\/vant\/(es|lib)\/icon\/index\.css/.test(id) ? '' : undefined),
}
