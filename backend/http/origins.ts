import type { IncomingMessage, ServerResponse } from 'node:http'
import { HttpError } from './messages'

/** Where the page lives on Android and on iOS. */
export const SHELL_ORIGINS = ['https://localhost', 'capacitor://localhost']

export function ownOrigin(request: IncomingMessage): string {
  const host = request.headers.host ?? ''
  if (!/^[\w.:[\]-]+$/.test(host)) throw new HttpError(400, 'The host is not valid')
  // A tunnel takes the https off.
  return `${request.headers['x-forwarded-proto'] === 'https' ? 'https' : 'http'}://${host}`
}

/** Also refuses the calls themselves: a browser sends a POST of plain text without asking first. */
export function admitOrigin(request: IncomingMessage, response: ServerResponse, origins: string[]): void {
  const { origin } = request.headers
  response.setHeader('Vary', 'Origin')
  if (origin === undefined || origin === ownOrigin(request)) return
  if (!origins.includes(origin)) throw new HttpError(403, 'Pages of this origin may not call')
  response.setHeader('Access-Control-Allow-Origin', origin)
}

export function answerPreflight(response: ServerResponse): void {
  response.writeHead(204, {
    'Access-Control-Allow-Methods': 'GET, POST',
    'Access-Control-Allow-Headers': 'Content-Type',
    'Access-Control-Max-Age': 7200,
  })
  response.end()
}

export function requireSameMachine(request: IncomingMessage): void {
  const isForwarded = 'x-forwarded-for' in request.headers
  if (isForwarded || !/^(::1$|(::ffff:)?127\.)/.test(request.socket.remoteAddress ?? '')) {
    throw new HttpError(403, 'Only callers on the same machine are answered')
  }
}
