import type { Query } from '@/runtime/types'
import { decodeText, parseQuery } from '@/runtime/query'

/** How somebody came to a contest: by a link, or by a QR code whose text holds the same pairs, or the contest alone. */
export function arrivalOf({ scene, ...query }: Query) {
  const scanned = decodeText(scene ?? '')
  const { id = '', userId = '', shareType = '1' } = {
    ...query,
    ...scanned && (scanned.includes(';') ? parseQuery(scanned.replace(/;/g, '&')) : { id: scanned }),
  } as Query
  return { id, userId, shareType }
}
