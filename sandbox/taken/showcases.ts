/*
 * Lists accepted requests for logs, stores and product windows. Some endpoints come twice, with a
 * field left out or sent in another type, so that their forms stay wide enough for both.
 */
import type { Taken } from '../answers'

/**
 * One request sends this unchanged and another adds two flags, so both depend on these names.
 */
const filter = { author_id: ['8880000'], query: 'null', cursor: '', page_size: 10 }
const windows = { accounts: [], q: 'null' }
const task = { task_id: '1', cursor: '', page_size: 20, keyword_type: 'title', keyword: 'null' }

/**
 * A commission_rate of 12.5 fits `num` in JSON, but '1250' doesn't. The product_id 'undefined' is
 * refused by `id` and `text` and accepted by `words`.
 */
export default [
  ['POST /api/store/v1/log/save', { event: 'event1-show' }],
  ['POST /api/store/v1/log/save', { event: 'event1-show', flag: 3 }],
  ['POST /api/store/v1/log/save', { event: 'event2-close', flag: 6 }],
  ['POST /api/douyin_product/v1/xpininstitutionactivitypromontion/similar_product', { product_id: '3500000000000000001', commission_rate: 12.5 }],
  ['POST /api/douyin_product/v1/xpininstitutionactivitypromontion/similar_product', { product_id: '3500000000000000001', commission_rate: '1250' }],

  ['POST /api/store/v1/store/list', { ...filter, is_update: false, only_high_rate: false }],
  ['POST /api/store/v1/store/total', { query: 'null' }],
  ['POST /api/store/v1/store/white_list_product_list', filter],
  ['POST /api/store/v1/store/add_white_list_product', { author_id: ['8880000'], product_id: 'undefined' }],
  ['GET /api/store/v1/task/items', { ...task, is_failed: '' }],
  ['POST /api/kuaishou_product_channel/v1/selection/shelf_item_list', { kuaishou_uid: [], tab: 1, q: 'null', cursor: '', page_size: 50 }],
  ['POST /api/weixin_product_channel/v1/promotion/product_window_total', windows],
  ['POST /api/weixin_product_channel/v1/promotion/product_window_list', { ...windows, status: 1, cursor: '', refresh: 1 }],
  ['POST /zevo/api/tools/v1/high_commission/list_v2', { page: 1, paginate: 10, page_method: 1, order_key: 'commission_rate', order_value: 'desc', q: 'null' }],
] satisfies Taken[]
