/**
 * Where to go from a page that came over plain http. The machine itself counts as secure, and a port of its own is
 * a trial, with no https beside it.
 */
export function secureAddressOf(address: string, isSecure: boolean): string | undefined {
  const { protocol, port } = new URL(address)
  return !isSecure && protocol === 'http:' && port === '' ? address.replace('http:', 'https:') : undefined
}
