import type { IndexPageLinkOptions } from './events'
import { storage } from '@/phone/storage'

export const orderOptionsKey = 'index-page-options-from-config-link'

/** What a link asked of the orders tab; it is given out once. */
export function takeIndexPageOptions(): IndexPageLinkOptions {
  const options = storage.get<IndexPageLinkOptions>(orderOptionsKey) ?? {}
  storage.remove(orderOptionsKey)
  return options
}
