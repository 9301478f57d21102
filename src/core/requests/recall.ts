import type { Reader } from './answer'
import { storage } from '@/phone/storage'

/** Reads a stored value; undefined when it is missing, damaged or from an older version. Also reads JSON texts. */
export function recall<T>(key: string, read: Reader<T>): T | undefined {
  try {
    const kept = storage.get<unknown>(key)
    return kept === undefined ? undefined : read(typeof kept === 'string' ? JSON.parse(kept) : kept)
  }
  catch {
    return undefined
  }
}
