import { mkdtempSync } from 'node:fs'
import { rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build } from 'vite'

export const newBuildFolder = () => mkdtempSync(join(tmpdir(), 'kestrin-build-'))

/** The production build with the simulated phone, in a folder of its own. */
export async function buildSimulated({ folder = newBuildFolder(), serverAddress = '' } = {}) {
  await build({
    mode: 'simulated',
    logLevel: 'error',
    define: { 'import.meta.env.VITE_SERVER_ADDRESS': JSON.stringify(serverAddress) },
    build: { outDir: folder, manifest: true },
  })
  return { folder, remove: () => rm(folder, { recursive: true, force: true }) }
}
