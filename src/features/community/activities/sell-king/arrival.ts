import type { Query } from '@/runtime/types'
import { decodeText, parseQuery } from '@/runtime/query'

/** How the user reached a contest: by a link, or by a QR code. The code's text holds the same pairs as a link, or only the contest's id. */
export function arrivalOf({ scene, ...query }: Query) {
  const scanned = decodeText(scene ?? '')
  const { id = '', userId = '', shareType = '1' } = {
    ...query,
    ...scanned && (scanned.includes(';') ? parseQuery(scanned.replace(/;/g, '&')) : { id: scanned }),
  } as Query
  return { id, userId, shareType }
}
