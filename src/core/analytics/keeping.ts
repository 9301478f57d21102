import type { Reader } from '../answer'
import { storage } from '@/phone/storage'

/** Undefined when nothing readable is kept. Records may also be kept as their JSON text. */
export function recall<T>(key: string, read: Reader<T>): T | undefined {
  try {
    const kept = storage.get<unknown>(key)
    return kept === undefined ? undefined : read(typeof kept === 'string' ? JSON.parse(kept) : kept)
  }
  catch {
    return undefined
  }
}

/** 32 hexadecimal digits. */
export const newTrackId = (): string =>
  Array.from(crypto.getRandomValues(new Uint8Array(16)), byte => byte.toString(16).padStart(2, '0')).join('')
