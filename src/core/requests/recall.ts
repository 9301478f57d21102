import type { Reader } from './answer'
import { storage } from '@/phone/storage'

/**
 * What the phone has kept, undefined when nothing readable is. A value damaged on the way, or left by an older version,
 * would fail at every start else. Records may also be kept as their JSON text.
 */
export function recall<T>(key: string, read: Reader<T>): T | undefined {
  try {
    const kept = storage.get<unknown>(key)
    return kept === undefined ? undefined : read(typeof kept === 'string' ? JSON.parse(kept) : kept)
  }
  catch {
    return undefined
  }
}
