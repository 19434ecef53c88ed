/**
 * Renders a fixed drawing of a playing field as PNG bytes. The group is moved to (400, 200), the
 * middle of the canvas, so its coordinates count from there.
 */
const PITCH = `<svg xmlns="http://www.w3.org/2000/svg" width="800" height="400">
  <rect width="100%" height="100%" fill="#08731a"/>
  <g transform="translate(400 200)" fill="none" stroke="#fff" stroke-width="4" stroke-linejoin="round">
    <path d="M-370-170H370V170H-370ZM0-170V170M-370-90h110V90h-110M370-90H260V90H370"/><circle r="55"/>
  </g>
</svg>`

export async function pitchPicture(): Promise<Uint8Array> {
  // Loads sharp at the first call, not together with this module.
  const { default: sharp } = await import('sharp')
  return sharp(Buffer.from(PITCH)).png().toBuffer()
}
