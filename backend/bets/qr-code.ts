/*
 * Turns a bet into the text of a QR code and that text into a PNG picture. `qrTextOf` joins the
 * fields in a fixed order and refuses what would not fit, so it has to run before `qrPicture`,
 * which does not check the length itself. The picture is drawn with one byte for each module and
 * only then enlarged.
 */
import QRCode from 'qrcode'
import { TicketType } from '@/betting/model/ticket-type'
import { joinIds } from '@/util/id-lists'
import { HttpError } from '../http/messages'
import { PROGRAMME } from '../sample/schedule'
import type { Bet } from './refusals'

const PIXELS = 600
const MARGIN_MODULES = 4
/** What the largest code holds at level M. */
const CAPACITY_BYTES = 2331

export function qrTextOf({ TicketTypeId, BaseAmount, MultipleBetTypeId, outcomeIds }: Bet): string {
  // The place in the list tells the fields apart, so one that does not apply stays as an empty
  // text instead of being left out.
  const fields = [
    'KESTRIN1',
    PROGRAMME,
    TicketTypeId,
    BaseAmount,
    TicketTypeId === TicketType.multiple ? MultipleBetTypeId : '',
    joinIds(outcomeIds),
  ]
  const text = fields.join('|')
  // Counts bytes, not characters, because the code is made in byte mode.
  if (Buffer.byteLength(text) > CAPACITY_BYTES) throw new HttpError(400, 'The bet is too long for a QR code')
  return text
}

// The library's own picture comes out a pixel short for some sizes of code.
export async function qrPicture(text: string): Promise<Uint8Array> {
  const { default: sharp } = await import('sharp')
  const { modules } = QRCode.create([{ mode: 'byte', data: Buffer.from(text) }], { errorCorrectionLevel: 'M' })
  // The margin is on both sides: a code of 21 modules gives 21 + 8 = 29, so 841 bytes, all white
  // at first.
  const side = modules.size + 2 * MARGIN_MODULES
  const pixels = Buffer.alloc(side * side, 255)
  for (let row = 0; row < modules.size; row++) {
    for (let column = 0; column < modules.size; column++) {
      if (modules.get(row, column)) pixels[(row + MARGIN_MODULES) * side + column + MARGIN_MODULES] = 0
    }
  }
  // `nearest` copies pixels without blending, so the edges stay sharp black and white.
  return sharp(pixels, { raw: { width: side, height: side, channels: 1 } })
    .resize(PIXELS, PIXELS, { kernel: 'nearest' })
    .toColourspace('b-w')
    .png()
    .toBuffer()
}
