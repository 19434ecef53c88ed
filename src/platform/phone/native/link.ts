/** Path and query of `kestrin://app/Kestrin/<screen>?<inputs>`. Not by `URL`: older web views misread own schemes. */
export function addressOfLink(link: string): string | undefined {
  return /^kestrin:\/\/app(\/Kestrin\/[^#]+)/i.exec(link)?.[1]
}
