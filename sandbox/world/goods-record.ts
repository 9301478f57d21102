import type { Goods } from './goods'

/** A product as the lists of goods send it. */
export const goodsRecord = (product: Goods) => ({
  product_id: product.id,
  activity_goods_id: product.activityGoodsId,
  title: product.title,
  pic_url: product.cover,
  cover: product.cover,
  url: `https://goods.example/item/${product.id}`,
  price: product.price,
  commission_rate: product.bestRate,
  commission_rate_all: product.bestRate / 100,
  commission_amount: Math.round(product.price * product.bestRate / 10_000),
  ad_commission_rate: product.adRate,
  cos_type: product.adRate ? 1 : 0,
  estimate_rebate: product.coins,
  sales: product.sales,
  shop_id: product.shop.id,
  shop_name: product.shop.name,
  shop_score: product.shop.score / 100,
})
