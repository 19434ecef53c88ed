/** `undefined` when the text is not base64. */
export function bytesOfBase64(text: string): Uint8Array | undefined {
  try {
    return Uint8Array.from(atob(text), (character) => character.charCodeAt(0))
  } catch {
    return undefined
  }
}

export function base64Of(bytes: Uint8Array): string {
  let characters = ''
  // Each byte becomes an argument of the call, and engines limit their number: 200,000 bytes go in
  // 25 pieces.
  for (let start = 0; start < bytes.length; start += 8192) {
    characters += String.fromCharCode(...bytes.subarray(start, start + 8192))
  }
  return btoa(characters)
}
