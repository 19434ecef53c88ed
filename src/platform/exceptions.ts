/** Every fault of the network or of a reply. */
export class CommunicationException extends Error {
  override name = 'CommunicationException'
}

export class DatabaseException extends Error {
  override name = 'DatabaseException'
}

/** For the log: the message, and the kind of exception. */
export function describe(error: unknown): string {
  return error instanceof Error ? `${error.message} (${error.name})` : String(error)
}

export function messageOf(error: unknown): string {
  return error instanceof Error ? error.message : String(error)
}
