import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build } from 'vite'

/** The production build with the simulated phone, in a folder of its own. */
export async function buildSimulated(define: Record<string, string> = {}) {
  const folder = await mkdtemp(join(tmpdir(), 'kestrin-build-'))
  await build({ mode: 'simulated', logLevel: 'error', define, build: { outDir: folder, manifest: true } })
  return { folder, remove: () => rm(folder, { recursive: true, force: true }) }
}
