import { fileURLToPath } from 'node:url'
import { normalizePath, type CSSOptions } from 'vite'
import rooms from '../src/rooms.json' with { type: 'json' }

const SOURCES = normalizePath(fileURLToPath(new URL('../src/', import.meta.url)))

const folders = ['assets', ...rooms]
const layerNamedAfter = (folder: string) => folder.replaceAll('/', '-')
const ORDER = ['libraries', ...folders.map(layerNamedAfter), 'rest'].join(', ')

function layerOf(file: string) {
  if (!file.startsWith(SOURCES)) return 'libraries'
  return layerNamedAfter(folders.find((folder) => file.startsWith(`${SOURCES}${folder}/`)) ?? 'rest')
}

/**
 * Puts every sheet and `<style>` block into the cascade layer of its room. A room's rules so win over those of the rooms
 * that it stands on, whatever their specificity and whichever screen was opened first.
 */
export const styleLayers: CSSOptions['postcss'] = {
  plugins: [
    {
      postcssPlugin: 'style-layers',
      OnceExit(sheet, { atRule }) {
        const name = layerOf(normalizePath(sheet.source?.input.file ?? ''))
        // Vant's base sheet resets bare elements: every `ol` would lose its numbers once a switch had been shown.
        if (name === 'libraries') sheet.walkRules(/^(html|body|a|input|ol)\b/, (rule) => void rule.remove())

        // The picture of a shared ticket finds no font inside a layer.
        const rules = sheet.nodes.filter((node) => node.type !== 'atrule' || node.name !== 'font-face')
        const layer = atRule({ name: 'layer', params: name }).append(rules)
        // Each sheet says the order, as any may be the first to arrive.
        sheet.append(atRule({ name: 'layer', params: ORDER }), layer)
      },
    },
  ],
}
