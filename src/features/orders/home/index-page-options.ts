import type { IndexPageLinkOptions } from '@/trade/operator/config-link'
import { storage } from '@/phone/storage'
import { orderOptionsKey } from '@/trade/operator/link-keys'

/** What a link asked of the orders tab; it is given out once. */
export function takeIndexPageOptions(): IndexPageLinkOptions {
  const options = storage.get<IndexPageLinkOptions>(orderOptionsKey) ?? {}
  storage.remove(orderOptionsKey)
  return options
}
