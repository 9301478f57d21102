import type { Read } from '@/core/requests/answer'
import { optional, record, text } from '@/core/requests/answer'
import { isAccepted } from '@/core/requests/refusal'
import { requestV2 } from '@/core/requests/request'

const product = record({ product_id: text, title: text, cover: text, shop_name: text })
/** An answer without `cover` means that the product doesn't exist. */
export type ChannelProduct = Read<typeof product>

/** The product id in a shared link; empty when it has none. */
export const productIdOf = (link: string): string => /[?&]id=([^&\s]+)/.exec(link.trim())?.[1] ?? ''

/** A product in the answer is valid even if the code says refused. */
export async function findProduct(link: string): Promise<ChannelProduct> {
  const product_id = productIdOf(link)
  if (!product_id)
    return product(undefined)
  const answer = await requestV2({
    url: '/zevo/v1/activity_promotion/activity_detail',
    payload: { product_id },
    ignoreDefaultErrorToast: true,
    read: record({ goods_info: optional(product) }),
  })
  const found = answer.data?.goods_info
  if (!found && !isAccepted(answer))
    throw answer
  return found ?? product(undefined)
}
