let isSpent = false

/** The simulator has just waited for the server in vain: the QR codes that it opens don't wait a second time. */
export function passOnSpentPatience(): void {
  isSpent = true
}

/** True once. */
export function takeSpentPatience(): boolean {
  const wasSpent = isSpent
  isSpent = false
  return wasSpent
}
