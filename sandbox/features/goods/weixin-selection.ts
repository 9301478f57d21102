/*
 * Serves the product detail page of the weixin channel and its search history. The detail is put
 * together by detailOf from the goods, the channel's own records in wxGoods and the variants made
 * by skusOf. The search history lives in goods-home-weixin: searchesOf gives the list that the
 * handlers here read and clear, and rememberSearch adds to it.
 */
import type { Answers } from '../../answers'
import type { Goods } from '../../world/goods'
import { open, refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { id, idOrNone, listOf, words } from '../../takes'
import { goods } from '../../world/goods'
import { randomOf } from '../../world/random'
import { DAY } from '../../world/time'
import { rememberSearch, searchesOf, wxGoods } from './goods-home-weixin'

const colours = ['经典原味', '海盐芝士', '限定款（礼盒装）']
const sizes = ['一件装', '两件装', '家庭分享装']

/** Every fifth product has no variants; for the others, the last combination doesn't exist. */
function skusOf({ id, cover, price }: Goods) {
  if (randomOf(`wx skus ${id}`).chance(0.2))
    return {}
  // Three flavours times three sizes give nine combinations, and the cut at the end leaves eight.
  // Each key joins its two values with "_", so it must be built from the same texts that attrs
  // lists. The price grows with the size: 900 gives 900, 1800 and 2700. Only the first flavour has
  // a picture.
  return {
    attrs: [{ key: '口味', value: colours }, { key: '规格', value: sizes }],
    list: colours
      .flatMap((colour, row) => sizes.map((size, index) => ({
        sku_id: `${id}${row}${index}`,
        key: `${colour}_${size}`,
        thumb_img: row ? '' : cover,
        sale_price: price * (index + 1),
        stock_num: randomOf(`wx stock ${id} ${row} ${index}`).between(0, 2000),
      })))
      .slice(0, -1),
  }
}

/**
 * Builds the whole detail from the product alone, with draws keyed by its id, so it doesn't depend
 * on who asks.
 */
function detailOf(product: Goods) {
  const random = randomOf(`wx detail ${product.id}`)
  // Shops are compared as objects, so products count as related only if they share the same shop
  // object, not merely an equal id.
  const related = goods.filter(({ shop }) => shop === product.shop).map(({ cover }) => cover)
  const { base_product, activity_product, commission_amount } = wxGoods(product)
  return {
    product_full: {
      ...base_product,
      imgs: [product.cover, ...related].slice(0, random.between(0, 4)),
      detail_imgs: related.slice(0, 5),
      skus: skusOf(product),
    },
    activity_product_full: {
      ...activity_product,
      ad_commission_rate: random.chance(0.4) ? Math.round(product.bestRate * 0.6) : 0,
      end_at: random.chance(0.3) ? 4_291_718_401 : Math.floor((Date.now() + random.between(3, 90) * DAY) / 1000),
      valid: 1,
    },
    commission_amount,
    shop_full: {
      shop_id: String(product.shop.id),
      shop_name: product.shop.name,
      // Every third shop has no logo.
      icon_url: product.shop.id % 3 ? avatarOf(product.shop.name) : '',
    },
  }
}

// --- The endpoints ---------------------------------------------------------------------------
const product = { product_id: id, plan_id: idOrNone, sub_item_id: idOrNone }

export default {
  'GET /api/weixin_product_channel/v1/promotion/detail': takes(product, open(call => detailOf(goods.find(({ id }) => id === call.text('product_id')) ?? refuse(404, '商品不存在')))),

  'GET /api/weixin_product_channel/v1/promotion/my_search_history_list': call => ({ list: searchesOf(call).slice(0, 10) }),
  'GET /api/weixin_product_channel/v1/promotion/common_search_history_list': open(() => ({
    list: ['洗衣凝珠', '抽纸', '瑜伽垫', '冻干草莓', '儿童保温杯', '羽绒服男中长款加厚', '坚果礼盒', '蓝牙耳机', '面膜', '除螨喷雾'].map((content, index) => ({ id: index + 1, content })),
  })),
  'POST /api/weixin_product_channel/v1/promotion/clear_search_history': takes({ 'id?': id, 'all?': true }, (call) => {
    // The list is emptied and spliced in place, so the change lasts only because this is the
    // stored array and not a copy.
    const known = searchesOf(call)
    // Gives -1 for an unknown id; without the check below, splice would then remove the last
    // entry.
    const gone = known.findIndex(({ id }) => id === call.number('id'))
    if (call.text('all'))
      known.length = 0
    else if (gone >= 0)
      known.splice(gone, 1)
  }),
  'POST /api/weixin_product_channel/v1/promotion/upload_search_history': takes({ content: listOf(words) }, (call) => {
    // Goes through the request backwards, so its first entry is remembered last and ends up as the
    // most recent one.
    for (const content of call.list('content').reverse())
      rememberSearch(call, content)
  }),
} satisfies Answers
