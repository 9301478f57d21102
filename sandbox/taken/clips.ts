/*
 * Lists accepted requests about materials, applications and products, as pairs of an endpoint and
 * its parameters. The test sends GET parameters as a query and other parameters as JSON, but
 * passes on a text body unchanged. One entry relies on this to send an id as a bare 64-bit number.
 */
import type { Taken } from '../answers'

/** An author's id may need 64 bits. */
const long = '7301234567890123456'
/**
 * Also spliced into a handwritten body: slice(1) drops the opening brace of its JSON, so its
 * fields continue that object and its last brace closes it. If it had no fields, a comma would be
 * left before the brace.
 */
const pool = { order_value: 'desc', order_value2: 'desc', sale_status: 2, page_method: 2, page_size: 20 }
const sample = { url: 'https://velquarin.example/a.mov', mime: 'video/quicktime', duration_sec: 30, size_bytes: '524288000' }
const application = { author_id: '8880000', phone: '13800000001', wechat_id: 'null', settle_image_url: 'https://velquarin.example/a.png', sample_video: sample }

/**
 * As a JavaScript number, `long` would exceed 2^53 and be rounded before JSON.stringify wrote it.
 * In quotes it would arrive as a text, which `int64` refuses.
 */
export default [
  // A video that was opened from a product's page belongs to no material.
  ['GET /zevo/v1/material/hot_video_detail', { material_id: 0, aweme_id: '7400000000000000001' }],
  ['POST /zevo/v1/material/video_extract_dialog', { material_id: 0, aweme_id: '7400000000000000001' }],
  ['POST /zevo/v1/material/video_ai_imitate', { material_id: 0, aweme_id: '7400000000000000001' }],
  ['GET /zevo/v1/material/detail', { material_id: 0 }],
  ['GET /zevo/v1/material/list', { page: 1, paginate: 10, page_method: 1, sort_content: 'publish_time_desc', query_type: 'title', resource_type: 2, q: 'null', order_num_format_short: 1, product_cate_id: -1 }],

  // "无意向 IP".
  ['POST /api/slice/v1/koc_application/create', { ...application, master_author_id: '0' }],
  ['POST /api/slice/v1/koc_application/create', { ...application, master_author_id: long, promotion_slot_id: '12' }],
  ['PUT /api/slice/v1/koc_application/review_ip', { application_id: '77003', master_author_id: '550100', expected_state: 17, expected_master_author_id: '0' }],

  ['POST /api/slice/v1/product/activity_product_add_store', `{ "presell_type": 0, "have_stock": "1", "cursor": "20", "author_id": ${long}, "add_card": false, "site_info_id": [70001], ${JSON.stringify(pool).slice(1)}`],
  ['GET /api/slice/v1/product/activity_product_list', { ...pool, presell_type: 88, author_id: long, q: 'null' }],
  ['GET /api/slice/v1/product/ip_product_list', { q: '', order_key: 'group_latest_live_time', order_value: 'desc', presell_type: 88, page: 1, page_size: 20, author_id: long, promotion_slot_id: '12' }],
] satisfies Taken[]
