import { base64Of, bytesOfBase64 } from '@/platform/records/base64'

/** No bytes when the address holds no base64 data. */
export function DataUrlToBinary(DataURL: string): Uint8Array {
  return bytesOfBase64(DataURL.split(',')[1] ?? '') ?? new Uint8Array()
}

/** What an `<img>` takes to show these bytes; empty without any. It tells JPEG from PNG by the bytes themselves. */
export function imageAddress(bytes: Uint8Array): string {
  return bytes.length > 0 ? `data:image/png;base64,${base64Of(bytes)}` : ''
}
