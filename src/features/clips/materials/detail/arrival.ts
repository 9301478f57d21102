import type { Query } from '@/runtime/types'
import { decodeText, parseQuery } from '@/runtime/query'

/** The id of the material that a page is opened for: given directly, or by a QR code whose scene ("id=12;x=1") was encoded twice. */
export const materialIdOf = ({ id = '', scene = '' }: Query): number =>
  Number.parseInt(scene ? parseQuery(decodeText(decodeText(scene)).replace(/;/g, '&')).id ?? '' : id) || 0
