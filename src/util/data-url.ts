import { bytesOfBase64 } from '@/platform/records/base64'

/** No bytes when the address holds no base64 data. */
export function DataUrlToBinary(DataURL: string): Uint8Array {
  return bytesOfBase64(DataURL.split(',')[1] ?? '') ?? new Uint8Array()
}
