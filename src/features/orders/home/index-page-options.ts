import type { IndexPageLinkOptions } from '@/trade/operator/config-link'
import { storage } from '@/phone/storage'
import { orderOptionsKey } from '@/trade/operator/link-keys'

/** The parameters of a link to the orders tab; they can be read once. */
export function takeIndexPageOptions(): IndexPageLinkOptions {
  const options = storage.get<IndexPageLinkOptions>(orderOptionsKey) ?? {}
  storage.remove(orderOptionsKey)
  return options
}
