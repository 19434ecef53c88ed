/*
 * Checks the exact address built for a channel and platform, and that a file or a missing channel
 * gives none.
 */
import { expect, test } from 'vitest'
import type { Shared } from '@/platform/phone/phone'
import { composerAddress } from './composer-address'

const sms: Shared = { channel: 'sms', message: 'Olá Zé', to: ['+351910', '920'] }

// The `?` and `=` inside the second recipient come out as `%3F` and `%3D`, so it can't add a `bcc`
// of its own. The empty `cc` and `message` leave no field behind.
test.each<[Shared, string, string | undefined]>([
  [
    { channel: 'email', to: ['a@x.pt', 'b@x.pt?bcc=c@y.pt'], cc: [], subject: '1 & 2', message: '' },
    'android',
    'mailto:a@x.pt,b@x.pt%3Fbcc%3Dc@y.pt?subject=1%20%26%202',
  ],
  [sms, 'android', 'sms:%2B351910,920?body=Ol%C3%A1%20Z%C3%A9'],
  [sms, 'ios', 'sms:/open?addresses=%2B351910,920&body=Ol%C3%A1%20Z%C3%A9'],
  [
    { channel: 'whatsapp', message: 'Vê', link: 'https://x.pt/?a=1' },
    'ios',
    'https://wa.me/?text=V%C3%AA%20https%3A%2F%2Fx.pt%2F%3Fa%3D1',
  ],
  [{ channel: 'whatsapp', file: 'file:///code.png' }, 'ios', undefined],
  [{ message: 'Olá' }, 'android', undefined],
])('%j on %s', (content, platform, address) => expect(composerAddress(content, platform)).toBe(address))
