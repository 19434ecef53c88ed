import { base64Of } from './base64'

/** JSON as it travels: bytes become base64. */
export function toWire(value: unknown): string {
  return JSON.stringify(value, function (this: Record<string, unknown>, name, converted: unknown) {
    const original = this[name]
    return original instanceof Uint8Array ? base64Of(original) : converted
  })
}
