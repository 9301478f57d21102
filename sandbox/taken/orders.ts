import type { Taken } from '../answers'

const ranking = { page_method: 1, cursor: '', page_size: 20, time_type: 'pay_time', time: [1767196800, 1767801599], order_key: 'order_sales', order_value: 'desc' }

export default [
  // The orders tab sends a chosen account's id as it was received, the order detail as a number.
  ['POST /api/kuaishou_order/v1/order/get_goods_rank_list', { ...ranking, account_ids: ['70014'] }],
  ['POST /api/kuaishou_order/v1/order/get_goods_rank_list', { ...ranking, account_ids: [70014], product_id: '', user_ids: [], shop_id: '' }],
  ['GET /api/kuaishou_account/v1/account/simple_list', { page_method: 2, page: 1, page_size: 10, word_type: '', word_q: 'null' }],

  // Taobao has no reports, and so no type of them.
  ['POST /api/user/v1/report/week_report_list', {}],
  ['POST /api/user/v1/report/week_report_detail', { week_date: 1767542400 }],
  ['POST /api/user/v1/report/month_report_detail', { month_date: 1767196800 }],

  // Users without a company share cards, too.
  ['POST /api/user/v1/activity/add_firework_help', { company_id: '0' }],
  ['POST /api/user/v1/activity/wish_tree_water', { openid: '', company_id: '0' }],
  ['POST /api/user/v1/activity/wish_tree_water', { openid: 'open-wx1', company_id: '' }],
  ['POST /api/user/v1/activity/submit_wish', { openid: 'open-wx1', wish: 'null' }],
] satisfies Taken[]
