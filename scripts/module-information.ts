/*
 * Describes a build as JSON, through a Vite plugin. The development server answers with it on
 * request, with an empty list of files; a build writes it into its output folder under the same
 * address. Both need the configuration that `configResolved` stores beforehand.
 */
import { createHash } from 'node:crypto'
import { cpSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname, join, relative, sep } from 'node:path'
import { runnerImport, type Plugin, type ResolvedConfig } from 'vite'
import type * as App from '../src/app/core/module-information'
import { buildNumber } from './build-number.ts'

const ADDRESS = '/Kestrin/moduleservices/moduleinfo'

/**
 * The base64url alphabet needs no escaping in an address; 16 characters keep 96 bits of the hash.
 */
const digest = (content: string | Buffer) => createHash('sha256').update(content).digest('base64url').slice(0, 16)

function versionsIn(folder: string) {
  const files = readdirSync(folder, { recursive: true, withFileTypes: true }).filter((entry) => entry.isFile())
  // Sorted, because the version token is a digest of this list: the same files must give the same
  // token in whatever order the folder is read.
  const paths = files.map((file) => join(file.parentPath, file.name)).sort()
  const addressOf = (path: string) => `/${relative(folder, path).replaceAll(sep, '/')}`
  return Object.fromEntries(paths.map((path) => [addressOf(path), `?${digest(readFileSync(path))}`]))
}

async function describeBuild({ root, resolve }: ResolvedConfig, fileVersions: Record<string, string>) {
  const source = join(root, 'src/app/core/module-information.ts')
  const { module } = await runnerImport<typeof App>(source, { root, resolve: { alias: resolve.alias } })
  const versionToken = digest(JSON.stringify(fileVersions))
  // Spread last, so a key of the same name in the app's own information would win.
  return JSON.stringify({ versionToken, versionSequence: buildNumber, fileVersions, ...module.moduleInformation })
}

/** Publishes what a build holds: its version, files, addresses and screens. The sources have no shipped files. */
export function moduleInformation(): Plugin {
  let config: ResolvedConfig
  return {
    name: 'module-information',
    configResolved: (resolved) => void (config = resolved),

    configureServer(server) {
      server.middlewares.use(ADDRESS, (_request, response, fail) => {
        // A failed description goes to `fail`, which passes the error on to the server's error
        // handling.
        describeBuild(config, {}).then((text) => response.setHeader('Content-Type', 'application/json').end(text), fail)
      })
    },

    async writeBundle({ dir = config.build.outDir }) {
      // The files are on disk by now. They are listed before the description and the copied index
      // are written, so neither of these appears in the list.
      const text = await describeBuild(config, versionsIn(dir))
      mkdirSync(dirname(join(dir, ADDRESS)), { recursive: true })
      writeFileSync(join(dir, ADDRESS), text)
      // "/Kestrin/" is a folder now, and many servers refuse one that has no index.
      cpSync(join(dir, 'index.html'), join(dir, 'Kestrin/index.html'))
    },
  }
}
