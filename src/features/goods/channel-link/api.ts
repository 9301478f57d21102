import type { Read } from '@/core/answer'
import { record, text } from '@/core/answer'
import { askV2 } from '@/core/request'

const product = record({ product_id: text, title: text, cover: text, shop_name: text })
/** Without a `cover` there is no such product. */
export type ChannelProduct = Read<typeof product>

/** The product id in a link that somebody shares; empty when there is none. */
export const productIdOf = (link: string): string => /[?&]id=([^&]+)/.exec(link.trim())?.[1] ?? ''

export const findProduct = (link: string): Promise<ChannelProduct> => askV2({
  url: '/zevo/v1/activity_promotion/activity_detail',
  payload: { product_id: productIdOf(link) },
  read: record({ goods_info: product }),
}).then(answer => answer.goods_info)
