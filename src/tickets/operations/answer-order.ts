let requests = 0
const newestAnswered = new Map<number, number>()

/** For whoever asks the server about tickets, before it does: the number goes with the answer. */
export const nextRequest = (): number => ++requests

export function noteAnswer(LocalTicketId: number, request: number): void {
  newestAnswered.set(LocalTicketId, Math.max(request, newestAnswered.get(LocalTicketId) ?? 0))
}

/** The ticket has had an answer that was asked for later: an outcome may have been suspended only for a moment. */
export function isOverruled(LocalTicketId: number, request: number): boolean {
  return (newestAnswered.get(LocalTicketId) ?? 0) > request
}
