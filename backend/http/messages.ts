/*
 * Reads JSON requests and writes replies for the HTTP server. Code that can't go on throws an
 * HttpError, and failureOf turns whatever was thrown into a Reply; send then writes any Reply out.
 * readJson gets its text from readText, which limits the size before anything is parsed.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { WrongType } from '@/platform/records/kinds'
import { toWire } from '@/platform/records/wire'

const MAX_BODY_BYTES = 8_000_000

export interface Reply {
  status: number
  type: string
  body: string | Uint8Array
}

export class HttpError extends Error {
  constructor(
    readonly status: number,
    message: string,
  ) {
    super(message)
  }
}

export function json(value: unknown, status = 200): Reply {
  return { status, type: 'application/json; charset=utf-8', body: toWire(value) }
}

export function failure(status: number, message: string): Reply {
  return json({ error: { message } }, status)
}

/**
 * An HttpError keeps its own status, and a WrongType is blamed on the caller with 400. Anything
 * else is logged in full, while the caller sees just a general message.
 */
export function failureOf(error: unknown): Reply {
  if (error instanceof HttpError) return failure(error.status, error.message)
  if (error instanceof WrongType) return failure(400, error.message)
  console.error(error)
  return failure(500, 'The server could not answer')
}

export function isObject(value: unknown): value is Record<string, unknown> {
  // typeof also says 'object' for null and for arrays, so both are ruled out by hand.
  return typeof value === 'object' && value !== null && !Array.isArray(value)
}

export function requireMethod(request: IncomingMessage, method: string): void {
  if (request.method !== method) throw new HttpError(405, `Use ${method} for this address`)
}

/** No body counts as an empty object. */
export async function readJson(request: IncomingMessage): Promise<Record<string, unknown>> {
  const text = await readText(request)
  let body: unknown
  try {
    // JSON.parse accepts bare values such as 5 or null, hence the second check below.
    body = JSON.parse(text || '{}')
  } catch {
    // The parser's own message quotes the body, which may hold a token.
    throw new HttpError(400, 'The body is not JSON')
  }
  if (!isObject(body)) throw new HttpError(400, 'The body is not a JSON object')
  return body
}

async function readText(request: IncomingMessage): Promise<string> {
  const chunks: Buffer[] = []
  let size = 0
  try {
    for await (const chunk of request as AsyncIterable<Buffer>) {
      size += chunk.length
      // Beyond the limit chunks are still counted but no longer kept, so memory stays bounded
      // while the rest of the body is read. The 413 follows once it has ended.
      if (size <= MAX_BODY_BYTES) chunks.push(chunk)
    }
  } catch {
    throw new HttpError(400, 'The request broke off')
  }
  if (size > MAX_BODY_BYTES) throw new HttpError(413, 'The body is too large')
  // Joined before decoding, as a character of several bytes may be split between two chunks.
  return Buffer.concat(chunks).toString()
}

export function send(response: ServerResponse, { status, type, body }: Reply): void {
  // The length is in bytes, not characters: 'é' counts as 2 in UTF-8.
  response.writeHead(status, {
    'Content-Type': type,
    'Content-Length': Buffer.byteLength(body),
    'Cache-Control': 'no-store',
  })
  response.end(body)
}
