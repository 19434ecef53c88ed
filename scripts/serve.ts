import { createServer, preview, type Connect, type Plugin } from 'vite'
import { createBackend, type BackendOptions } from '../backend/server'

export interface Served {
  origin: string
  close(): Promise<void>
}

function backendPlugin(options: BackendOptions): Plugin {
  const mount = (server: { middlewares: Connect.Server }) => void server.middlewares.use(createBackend(options))
  return { name: 'development-back-end', configureServer: mount, configurePreviewServer: mount }
}

function served(server: { resolvedUrls: { local: string[] } | null; close(): Promise<void> }): Served {
  return { origin: new URL(server.resolvedUrls?.local[0] ?? '').origin, close: () => server.close() }
}

/** The app from its sources and the development back end, on one port. */
export async function serveSources(port: number, backend: BackendOptions): Promise<Served> {
  const server = await createServer({
    plugins: [backendPlugin(backend)],
    server: { port, cors: false, open: !process.env.CI },
  })
  return served(await server.listen())
}

/** A build of the app and a development back end that keeps nothing, on a free port. */
export async function serveBuild(outDir: string): Promise<Served> {
  return served(
    await preview({
      configFile: false,
      logLevel: 'silent',
      plugins: [backendPlugin({})],
      build: { outDir },
      preview: { host: '127.0.0.1', port: 0, cors: false },
    }),
  )
}
