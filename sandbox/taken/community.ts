/*
 * Lists accepted requests from people who may have no company, and requests with the word "null"
 * typed as ordinary text. The test checks each pair on its own and all of them at once, so their
 * order carries no meaning, and an endpoint may be repeated to show several spellings of the same
 * parameter.
 */
import type { Taken } from '../answers'

/**
 * Having no company appears as 0, '0' or '', and `idOrNone` accepts all three, while `id` refuses
 * each of them. Leaving the name out is another case: `misfitOf` then reports it as missing unless
 * its form name ends in "?". The entries for look_user_info differ in this way, as one sends
 * rankType and the other doesn't.
 */
export default [
  // People without a company ask for the company 0.
  ['POST /zevo/api/v1/rank/look_user_info', { companyId: 0 }],
  ['POST /zevo/api/applet/rank/check_user_info', { company_id: 0 }],
  ['POST /zevo/api/v1/rank/check_visitor_record', { orderBy: 'created_at', companyId: 0, page: 1, paginate: 15 }],
  ['POST /zevo/api/v1/rank/my_rank_list_total', { company_id: '0' }],
  ['POST /zevo/api/applet/rank/my_rank_list', { company_id: '0', rankType: 0, page: 1, paginate: 1 }],
  ['POST /zevo/api/applet/personal/get_burst_goods', { companyId: 0, isShow: 1, page: 1, pagesize: 20 }],
  ['POST /zevo/api/applet/personal/get_excellent_site', { companyId: 0, isShow: 1, page: 1, pagesize: 20 }],
  // A link may have no company.
  ['POST /zevo/api/v1/rank/look_user_info', { companyId: '', rankType: 13 }],
  ['POST /zevo/api/applet/rank/visitor_record', { companyId: '', rankType: 13 }],
  ['POST /zevo/api/applet/personal/addProvinceCity', { province: 330_000, city: 330_100 }],
  ['GET /zevo/recommend_task/v1/detail', { task_id: 0, is_preview: 1 }],
  // Users can also answer a comment whose author is no longer known.
  ['POST /api/social_media/v1/comment/publish', { share_code: 'p7919', content: '谢谢', parent_comment_id: 5, reply_comment_id: 5, reply_company_id: 701, reply_user_id: '' }],

  // What people write.
  ['POST /zevo/api/common/update_user', { nickname: 'null' }],
  ['GET /zevo/recommend_task/v1/get_author_list', { query_q: 'null', task_id: 3 }],
  ['GET /zentrova/v1/activity_user/author_list', { platform_id: 8, keywords: 'null' }],
  ['GET /zevo/v1/campaign/douyin_account', { campaign_id: 9001, keywords: 'null' }],
  ['GET /api/douyin_product/v1/pallet/list_pallet_product', { key_word: 'null' }],
  ['POST /api/social_media/v1/search/post', { keyword: 'null', page_size: 10 }],
  ['POST /api/social_media/v1/search/overview', { keyword: 'null' }],
  ['POST /api/social_media/v1/post/publish', { title: 'null', content: 'null', images: [], topic_ids: [], tag_ids: [], content_type: 2, circle_id: '0' }],
  ['POST /api/social_media/v1/comment/publish', { share_code: 'p7919', content: 'null' }],
  ['POST /api/social_media/v1/report/create', { target_type: 1, target_id: '90001', description: 'null', image_urls: [] }],
] satisfies Taken[]
