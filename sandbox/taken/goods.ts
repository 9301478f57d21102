/*
 * Lists accepted requests for goods: searches, hot boards, carts, shares and samples. The
 * constants hold the parameters that several entries have in common, and each entry spreads them
 * and adds its own. Later names win in a spread, so an entry's own fields must come after the
 * shared ones if they are to replace them.
 */
import type { Taken } from '../answers'

/**
 * Numbers and texts are mixed on purpose of the check: in the POST list price_max stays the number
 * 12.34 and price_min the text '-1', but in the GET list both arrive as texts.
 */
const filter = { price_min: '-1', price_max: 12.34, sales_threshold: 500, kol_num_7d: '101', platform_guarantee: '6,1', is_sample: 1, has_sxt: '', tags: '' }
/**
 * Shares no name with `filter`, so spreading both loses nothing. In the query next_page becomes
 * the text 'false', which `flag` accepts there but refuses in JSON.
 */
const list = { q: 'null', query_type: 'title', order_key: 'published_at', order_value: 'desc', by: 'desc', page: 1, paginate: 8, next_page: false }
const hotBoard = { page: 1, paginate: 10, type: 1, order_key: 'order_num_1d', order_value: 'desc', cat_id: '', first_cid: '', order_num_format_short: 1 }
const kuaishouBoard = { rank_type: 1, order_key: 1, cursor: '', page_size: 10 }
/**
 * The address is a text that contains JSON, not a nested record, so it arrives in quotes.
 */
const application = { author_id: '8880000', note: 'null', address_name: '程橙', address_tel: '13800000001', address: '{}', user_id: '' }

/**
 * The body for author_store_product_capacity is written as a text because its id is above 2^53: a
 * number literal would lose its last digits before it was sent. Small ids such as 70_001 have no
 * such limit and go out as 70001.
 */
export default [
  // Lists of goods with search words and filters.
  ['POST /zevo/v1/activity_promotion/wechat_promotion_list', { ...list, ...filter, page_method: 1, cat_id: ['3'], first_cid: '', second_cid: '' }],
  ['GET /zevo/v2/activity_promotion/home_collection', { ...list, ...filter, is_cursor: 1, cursor: '', pallet_id: -3, order_num_format_short: 1 }],
  ['POST /zevo/v1/activity_promotion/hot_rank_list', { ...hotBoard, cus_filter: { price: [20, '20-50'], commission_rate: 10 } }],
  ['POST /zevo/v1/activity_promotion/hot_rank_list', { ...hotBoard, cus_filter: { price: '', commission_rate: '' } }],
  ['POST /api/kuaishou_product_channel/v1/activity_promotion/hot_rank_list', { ...kuaishouBoard, category_id: 0, price_range: [20, '20-50'], commission_rate: 10 }],
  ['GET /zevo/v1/selection_detail/data_overview', { id: '3600000000000000001', days: 7 }],
  // A user without a company.
  ['GET /api/douyin_author_cooperation/v1/rebate/commerce_rebate_config_info', { company_id: 0 }],
  ['POST /zevo/v1/selection/add_goods_hot_words', { user_id: 0, keyword: [{ title: 'null', is_update: 1 }] }],

  // Records without an id, and goods without a promotion.
  ['POST /zevo/v2/talentsample/add_behavior', { activity_goods_id: '410011', position: 4, channel: 0, share_id: 0 }],
  ['POST /zevo/v2/selection_detail/add_goods_visit_record', { activity_goods_id: '' }],
  ['GET /zevo/v1/product_share/visit_product_detail', { share_id: '5', channel: '7' }],
  ['GET /zevo/v2/promotion_cart/exist', { activity_goods_id: '410011', product_id: 0 }],
  ['GET /api/kuaishou_product_channel/v1/promotion/share_token', { activity_id: 0, product_id: '36', pre_activity_id: 0 }],
  ['GET /api/kuaishou_product_channel/v1/promotion/shop_recommend_top3', { shop_id: '8', activity_id: 0, product_id: '36' }],
  ['POST /api/kuaishou_product_channel/v1/cart/add', { activity_id: 0, product_id: 36, pre_activity_id: 0 }],
  // A link that names no share.
  ['GET /zevo/v3/product_share/info', { channel: '', share_id: '' }],

  ['POST /zevo/v2/compass_sample_apply/validate_product', { activity_goods_id: 410011 }],
  ['POST /zevo/v2/compass_sample_apply/sample_apply', { ...application, product: [{ activity_goods_id: '410011' }] }],
  ['POST /api/store/v1/store/url_add', { site_info_id: [70_001], add_card: false, url: 'null' }],

  // Sellers' ids have 64 bits.
  ['POST /api/store/v1/store/author_store_product_capacity', '{"author_id":[7312345678901234567]}'],
  ['POST /api/douyin_account/v1/account/all', { site_info_id: ['70001'], account_type: 1 }],
] satisfies Taken[]
