import type { Shared } from '@/platform/phone/phone'

/** The address that opens the channel's composer. Without a channel, or with a file, there is none. */
export function composerAddress(content: Shared, platform: string): string | undefined {
  const { channel, message, subject, link, file, to = [], cc = [], bcc = [] } = content
  if (!channel || file) return undefined

  const body = encodeURIComponent([message, link].filter(Boolean).join(' '))
  switch (channel) {
    case 'email':
      return `mailto:${list(to)}${query({ cc: list(cc), bcc: list(bcc), subject: encoded(subject), body })}`
    case 'sms':
      return platform === 'ios'
        ? `sms:/open${query({ addresses: list(to), body })}`
        : `sms:${list(to)}${query({ body })}`
    case 'whatsapp':
      return `https://wa.me/${query({ text: body })}`
    case 'twitter':
      return `https://twitter.com/intent/tweet${query({ text: encoded(message), url: encoded(link) })}`
    case 'facebook':
      return `https://www.facebook.com/sharer/sharer.php${query({ u: encoded(link), quote: encoded(message) })}`
  }
}

const encoded = (text = '') => encodeURIComponent(text)
const list = (recipients: string[]) => recipients.map((one) => encoded(one).replaceAll('%40', '@')).join(',')

// Not by `URLSearchParams`: composers would show its "+" in place of a space.
function query(fields: Record<string, string>) {
  const given = Object.entries(fields).filter(([, value]) => value)
  return given.map(([name, value], index) => `${index === 0 ? '?' : '&'}${name}=${value}`).join('')
}
