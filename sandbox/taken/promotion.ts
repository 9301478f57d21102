/*
 * Lists accepted requests for promotion accounts, applications for projects, reported works, books
 * and takeaway. The constants build on each other: a promoter becomes part of a work, and a work
 * part of a report, which then serves several services. A change to an inner record therefore
 * changes the requests of all the services that share it.
 */
import type { Taken } from '../answers'

const account = { nick_name: 'null', avatar_url: '', snap: '' }
/** A promoter on Weibo: the number of followers is a text, and the other fields are empty. */
const promoter = { account_id: '90002', account_name: 'null', avatar: '', follower_count: '2310', unique_id: 'chengzi-reads' }
/**
 * Its account keeps the promoter's follower_count as the text '2310' and adds two empty ids. The
 * platform_id stays a number, while material_type_id is a text.
 */
const work = { refill_link: 'null', platform: { icon: '', platform_name: '', platform_id: 7 }, push_time: 0, account: { ...promoter, douyin_uid: '', sec_uid: '' }, material_type_id: '2' }
/**
 * Two services receive exactly this, and a third gets two more fields. A flaw inside is reported
 * with its path: if material_type_id had to be `int`, the result would be
 * `work_list[0].material_type_id is "2", not a whole number`.
 */
const report = { vqr_pid: '501', keyword: 'null', work_list: [work] }
/**
 * Holds only what its users have in common. The request for get_my_promotion_refill_list sends no
 * page_method and so doesn't spread it.
 */
const cursor = { page_method: 1, cursor: '', page_size: 20 }
/**
 * Empty values stay in the query, as in `city_id=`, so they count as present but empty. A "?" in
 * the form doesn't excuse them, and `num` would refuse an empty price.
 */
const takeaway = { city_id: '', order_key: 'sales', order_value: 'desc', min_price: '', max_price: '', cursor: '', q: 'null' }

/**
 * The follower_count appears as 0, 128000, '007' and '0'. In JSON `num` takes the first two and
 * refuses the texts, so a form needs a further choice for those. In the first apply_keyword entry,
 * alias_post_type is '2' in one item and 2 in the next: each item is checked alone, so both types
 * must fit the same item form. A book_id may even be a web address, which `id` accepts as a text
 * that isn't empty.
 */
export default [
  // Accounts: followers are a number from other services, a text for accounts that only this service stores
  ['POST /api/monetize_traffic/v1/promote/get_account_list', { page_method: 2, page: 1, page_size: 20, platform: 6, q: 'null' }],
  ['POST /api/monetize_traffic/v1/promote/get_account_detail', { platform: 6, account_id: '90001' }],
  ['PUT /api/monetize_traffic/v1/promote/sync_account', { ...account, platform: 3, account_id: '3001', follower_count: 0 }],
  ['POST /api/monetize_traffic/v1/promote/sync_created_account', { ...account, platform: 4, unique_id: '94271', follower_count: 128_000 }],
  ['POST /api/monetize_traffic/v1/promote/create_promotion_account', { ...account, platform: 7, unique_id: 'null', follower_count: '007' }],
  ['PUT /api/monetize_traffic/v1/promote/update_promotion_account', { ...account, platform: 7, account_id: '90002', follower_count: '0' }],

  // Applying for a project, and what was applied for
  ['POST /api/monetize_traffic/v1/rentuibang/get_rtb_book_list', { appid: '41', page: 1, page_size: 20, name: 'null' }],
  ['POST /api/monetize_traffic/v1/rentuibang/apply_promote', { vqr_pid: '502', data_list: [{ id: '', name: '', bs: 'shudan_id', value: '900', type: '' }], account_id: '90002', platform: 7, account: promoter }],
  ['POST /api/monetize_traffic/v1/fanqie/apply_keyword', { vqr_pid: 501, keyword_list: [{ keywords: [], book_id: '7100000000000000001', alias_post_type: '2' }, { keywords: ['null'], book_id: '7100000000000000002', alias_post_type: 2 }] }],
  ['POST /api/monetize_traffic/v1/qimao/apply_keyword', { vqr_pid: 505, keyword_list: [{ keywords: ['null'], book_id: 'https://books.example/71000001/' }] }],
  ['POST /api/monetize_traffic/v1/qingfengyun/apply_keyword', { vqr_pid: 503, keyword_list: [{ keywords: ['null'], book_link: '' }] }],
  ['POST /api/monetize_traffic/v1/promote/get_apply_code_list', { ...cursor, apply_code: 'null' }],

  // Reporting works
  ['POST /api/monetize_traffic/v1/promote/get_smart_refill_info', { refill_link: 'null' }],
  ['POST /api/monetize_traffic/v1/rentuibang/submit_refill', { qr_code: 'TG100200', vqr_pid: '502', data_list: [{ id: '', name: '', value: '', type: '' }] }],
  ['POST /api/monetize_traffic/v1/fanqie/submit_fanqie_refill', { ...report, fanqie_keyword_id: '500', fanqie_binding_version: '3' }],
  ['POST /api/monetize_traffic/v1/qimao/submit_refill', report],
  ['POST /api/monetize_traffic/v1/qingfengyun/submit_refill', report],
  ['POST /api/monetize_traffic/v1/promote/get_my_promotion_refill_list', { cursor: '', page_size: 20, keyword: 'null' }],
  ['POST /api/monetize_traffic/v1/rentuibang/get_refill_list', { ...cursor, vqr_pid: 0, status: 0, qr_code: '' }],
  ['POST /api/monetize_traffic/v1/fanqie/get_fanqie_refill_list', { ...cursor, f_time_type: 'created_at', f_vqr_pid: 0, f_status: 0, keyword: 'null' }],
  ['POST /api/monetize_traffic/v1/qingfengyun/get_refill_list', { ...cursor, q_vqr_pid: 0, f_status: 0, keyword: 'null' }],
  ['POST /api/monetize_traffic/v1/qimao/get_refill_list', { ...cursor, vqr_pid: 0, status: 0, keyword: 'null' }],

  // Books
  ['POST /api/monetize_traffic/v1/fanqie/get_fanqie_book_list', { content_tab: 0, genre: 0, rank_id: '0', key_word: 'null', page: 0, page_size: 20, filters: [] }],
  ['POST /api/monetize_traffic/v1/qimao/get_qimao_book_list', { ...cursor, key_word: 'null', first_category: '' }],

  // Takeaway, also before the city is known
  ['GET /api/local_service/v1/meituan_waimai/sku_view_list', takeaway],
  ['GET /api/local_service/v1/meituan_waimai/guest_sku_view_list', { ...takeaway, sub_tab: 1 }],
  ['GET /api/local_service/v1/meituan_waimai/material_list', { q: 'null' }],
  ['GET /api/local_service/v1/eleme_waimai/material_list_new', {}],
  ['POST /api/local_service/v1/waimai/add_search', { content: 'null', platform: 1, type: 2 }],
  ['POST /api/local_service/v1/waimai/link_convert', { text: 'null' }],
] satisfies Taken[]
