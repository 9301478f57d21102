/*
 * Builds the title, path and picture that a page hands over when it is shared. The picture is a
 * screenshot of a card page that gets the material's prices and counts in its query. It is kept
 * between the two returned functions, so getShareInfo can use it only once loadShareCard has
 * resolved; before that it gives the default image.
 */
import type { MaterialGoods } from './api'
import type { ShareContent } from '@/runtime/page'
import { shallowRef } from 'vue'
import { formatWan } from '@/core/figures/numbers'
import { inUnits } from '@/features/goods/shared/product-rules'
import { buildQuery } from '@/runtime/query'
import { posterViewBaseUrl } from '@/settings'
import { requestScreenshot } from '@/trade/operator/posters'
import { materialShareImage } from './settings'

export const SHARE_TITLE = '原创素材免费领，无需视频拍摄即可带货~'

const cardAddress = (goods: MaterialGoods) => `${posterViewBaseUrl}/materialShareCard?${buildQuery({
  cover: goods.cover ?? '',
  price: inUnits(goods.price),
  commission_rate: inUnits(goods.commission_rate),
  commission_amount: inUnits(goods.commission_amount),
  order_num_24h: formatWan(goods.order_num_24h ?? 0),
  talent_count: formatWan(goods.kol_num_30d ?? 0),
})}`

/** The card of a page about a material: it opens the material, or the product when there is none; its picture shows the commission. */
export function useMaterialShareCard() {
  const picture = shallowRef('')
  return {
    async loadShareCard(goods: MaterialGoods): Promise<void> {
      // A failed screenshot keeps the picture from before, so sharing goes on with that or with
      // the default.
      picture.value = await requestScreenshot({ url: cardAddress(goods), width: 624, scale: 1 }).catch(() => picture.value)
    },
    // A material id wins over a product id; with neither, the path is the material's with id=0.
    getShareInfo: ({ title, materialId = 0, goodsId }: { title?: string, materialId?: number, /** The product's `activity_goods_id`. */ goodsId?: string }): ShareContent => ({
      title: title || SHARE_TITLE,
      path: materialId || !goodsId
        ? `/subpackages/packageForMaterial/material-detail/main?share=true&id=${materialId}`
        : `/subpackages/packageForRank/selection-detail/main?activity_goods_id=${goodsId}`,
      imageUrl: picture.value || materialShareImage,
    }),
  }
}
