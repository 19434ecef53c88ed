/**
 * Draws a large digit or a playing field by writing an SVG and letting sharp turn it into PNG or
 * JPEG bytes. The two exported functions only prepare the lines; draw adds the background and
 * moves the origin to the middle of the picture, which is why the path coordinates can be
 * negative. Nothing is kept between calls, so each one renders anew.
 */
type Format = 'png' | 'jpeg'

// Strokes, not text: a machine may have no fonts.
const DIGITS = {
  1: 'M-14-24 6-40V40',
  2: 'M-22-20a22 20 0 1 1 39 13L-22 40H24',
  3: 'M-20-28A20 18 0 1 1-2-3 22 21.5 0 1 1-22 28',
  4: 'M12 40V-40L-26 18H28',
}

export interface NumberPicture {
  number: keyof typeof DIGITS
  width: number
  height: number
  colour: string
  format: Format
}

/** White lines on a plain colour, drawn around the picture's middle. */
async function draw(width: number, height: number, colour: string, lines: string, format: Format): Promise<Uint8Array> {
  // Imported inside the function, so loading this module does not load sharp. Later calls get the
  // module already loaded.
  const { default: sharp } = await import('sharp')
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">
    <rect width="100%" height="100%" fill="${colour}"/>
    <g transform="translate(${width / 2} ${height / 2})" fill="none" stroke="#fff" stroke-linecap="round" stroke-linejoin="round">${lines}</g>
  </svg>`
  return sharp(Buffer.from(svg)).toFormat(format).toBuffer()
}

export function numberPicture({ number, width, height, colour, format }: NumberPicture): Promise<Uint8Array> {
  // The digit 1 runs from -40 to 40. Scaled by 2.5 that is 200 pixels, and the stroke of 12
  // becomes 30, so a picture lower than 230 pixels would cut it off.
  return draw(width, height, colour, `<path d="${DIGITS[number]}" transform="scale(2.5)" stroke-width="12"/>`, format)
}

export function pitchPicture(): Promise<Uint8Array> {
  const lines = 'M-370-170H370V170H-370ZM0-170V170M-370-90h110V90h-110M370-90H260V90H370'
  // The outline reaches 370 to each side and 170 up and down, which leaves 30 pixels around it at
  // this size.
  return draw(800, 400, '#08731a', `<g stroke-width="4"><path d="${lines}"/><circle r="55"/></g>`, 'png')
}
