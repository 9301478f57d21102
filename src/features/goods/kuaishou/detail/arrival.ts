import type { Query } from '@/runtime/types'
import type { KuaishouGoodsIds } from '@/trade/goods/kuaishou-goods'
import { decodeText } from '@/runtime/query'

/** Turns an id from a QR code into decimals; empty when it is invalid. */
export function decodeBase36Id(text: string): string {
  const id = /^[0-9a-z]+$/i.test(text) ? Number.parseInt(text, 36) : Number.NaN
  return Number.isSafeInteger(id) ? String(id) : ''
}

const VERSION = '1'

/** The ids of the page's product; undefined when the QR code is invalid. */
export function idsOf({ scene, activity_id, product_id, pre_activity_id }: Query): Required<KuaishouGoodsIds> | undefined {
  if (!scene)
    return { activity_id: activity_id || '0', product_id: product_id || '0', pre_activity_id: pre_activity_id || '0' }
  // Some codes are encoded twice.
  const [version, ...codes] = decodeText(decodeText(scene)).split(';')
  const ids = codes.map(decodeBase36Id)
  const [activity = '', product = '', preActivity = ''] = ids
  return version === VERSION && ids.length === 3 && ids.every(Boolean)
    ? { activity_id: activity, product_id: product, pre_activity_id: preActivity }
    : undefined
}
