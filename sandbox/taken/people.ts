/*
 * Lists accepted requests for log-in, teams, linked accounts and addresses. Many entries repeat an
 * endpoint with one parameter in another type, or left out, because the form must accept each
 * variant that clients send. The shared constants keep such variants equal in everything else, so
 * a failure points to the part that differs. The test reports all refused requests of the list
 * together, not just the first.
 */
import type { Taken } from '../answers'

/**
 * Spread into two requests that send user_id and label once as the number -1 and once as the text
 * '-1'. `id` accepts both, as it refuses only zero among safe whole numbers, while `int` refuses
 * the text in JSON. Requests without expires_in, or with page in place of cursor, are written out
 * in full because a spread can't leave a field out.
 */
const kuaishouList = { page_method: 1, page_size: 10, cursor: '', expires_in: '', group_id: -1, word_q: '' }
/**
 * Sent twice, with group_id as 11 and as '11'. The nickname is the text 'null', not a JSON null:
 * `words` accepts it as something a user may have typed, while `text` takes it for a failed
 * conversion and refuses it.
 */
const member = { phone: '13800000002', user_id: 1002, nickname: 'null', role_id: 2, role_name: '' }
/**
 * The code joins three parts with commas in one text. `commaList` splits such a text and checks
 * '330000', '330100' and '330106' one by one as spelled values, so `int` accepts them there.
 * Adding and editing differ only in the record's id.
 */
const address = { contact_name: 'null', contact_phone: '13800000001', province: '浙江省', city: '杭州市', district: '西湖区', address: '文三路', code: '330000,330100,330106', is_default: 0 }

/**
 * A JSON null counts as missing in `misfitOf`, so entries with group_id: null or cursor: null pass
 * only if those names end in "?" in the form. This works only in a JSON body: in a GET the test
 * turns null into the text 'null', which is a value. In satisfy_rebate_author the list mixes 0,
 * '0' and '8880000'; `listOf` checks each item alone, so its item form must allow "none" as well
 * as an id, as `idOrNone` does.
 */
export default [
  // Log-in and registration
  ['POST /zevo/api/login', { username: 'null', password: 'null' }],
  ['POST /zevo/api/login/register', { share_id: '', channel: '', name: 'null', phone: '13912345678', code: '123456', image: '', unionid: '', is_code: 2, team_type: 1, register_type: 2, promoter_invite_code: '' }],
  ['POST /zevo/api/v1/app_login/register', { name: '', image: '', open_id: '', unionid: '', apple_user_id: '', phone: '13912345678', code: '123456', promoter_invite_code: '' }],
  ['POST /zevo/api/login/employee_register', { invite_code: 'TEAM601', unionid: '', openid: '', name: 'null', image: '', phone: '13912345678', code: '123456', use_exist_phone: false }],

  // The team
  ['POST /api/user/v2/user/user_management_list', { cursor: null, pageSize: 10, page: 1, word_q: 'null', page_method: 2, group_id: null }],
  ['POST /api/user/v2/user/update', { ...member, group_id: 11 }],
  ['POST /api/user/v2/user/update', { ...member, group_id: '11' }],
  ['POST /api/user/v2/group/create', { id: null, name: 'null', group_user_id: null, parent_id: 11 }],
  ['POST /api/user/v2/group/update', { id: 11, name: '短视频组', group_user_id: null, parent_id: 0 }],
  ['POST /api/user/v2/group/update', { id: 11, name: '短视频组', group_user_id: 1002, gname: 'null' }],
  ['GET /zevo/api/v1/user/get_invite_code', {}],
  ['GET /zevo/api/v1/user/get_invite_code', { group_id: 11 }],

  // Linked accounts: a cleared filter is sent as -1, as a number or a text, or left out
  ['GET /zevo/v3/site_info/get_site_list', { page: 1, keywords: 'null', open_auth_status: '-1', operation_user_id: '-1', order_key: 'last_auth_time', label: '', scope: 'account_auth_status,info_base', can_replace: 0 }],
  ['GET /zevo/v3/site_info/get_site_list', { page: 1 }],
  ['POST /api/kuaishou_account/v1/account/list', { ...kuaishouList, user_id: -1, label: -1 }],
  ['POST /api/kuaishou_account/v1/account/list', { ...kuaishouList, user_id: '-1', label: '-1', order_key: '', order_by: '' }],
  ['POST /api/kuaishou_account/v1/account/list', { page_method: 1, page_size: 10, cursor: '', group_id: -1, word_q: 'null' }],
  ['POST /api/kuaishou_account/v1/account/list', { page_method: 2, page_size: 10, page: 1, expires_in: '2', group_id: -1, user_id: '1001', label: '301' }],
  ['POST /api/weixin_talent_saas/v1/account/list', { page_method: 2, page_size: 10, page: 1, word_type: '', word_q: 'null' }],
  ['GET /zevo/account/v1/jingxuan/account_list', { page: 1, open_auth_status: 2, word_type: 'nick_name', can_replace: 0, word: '', user_id: '', order: '', label: '' }],
  ['GET /zevo/v3/store_replace/get_site_list', {}],
  ['GET /zevo/api/common/dy/get_account_list', { page: 1, paginate: 20, nick_name: 'null', inst_author_filter: 1 }],
  ['GET /zevo/v3/compass_sample_apply/get_site_list', { type: 1, activity_goods_id: '410000,410001', keywords: 'null' }],
  ['POST /api/douyin_author_cooperation/v1/rebate/satisfy_rebate_author', { author_id: [0, '0', '8880000'] }],
  ['GET /api/taobao_talent_saas/v1/account/list', { page: 1, expire_status: 0, username: 'null' }],
  ['POST /api/taobao_talent_saas/v1/adzone/list', { page: 1, page_size: 10, owner_ids: [3, 0], keywords: 'null', alimama_id: 0 }],

  // An account without an operator, remark, label or picture
  ['POST /zevo/account/v1/update_user', { effect_type: 1, date: '', site_id: 70_001, platform: 8 }],
  ['POST /api/kuaishou_account/v1/account/update_user', { effect_type: 2, ids: [70_014] }],
  ['POST /api/weixin_talent_saas/v1/account/update_user', { effect_type: 1, ids: [70_019], user_id: '0' }],
  ['POST /api/taobao_talent_saas/v1/adzone/assign_owner', { adzone_ids: [700_170], effect_type: 1 }],
  ['POST /applet/personal/edit_site_remark', { id: 70_001, remark: 'null' }],
  ['POST /api/kuaishou_account/v1/account/update_remark', { id: '70014', remark: 'null' }],
  ['POST /api/weixin_talent_saas/v1/account/update_remark', { id: 70_019, remark: 'null' }],
  ['POST /v1/site/update', { label: '', site_info_id: '70001' }],
  ['POST /zevo/account/v1/jingxuan/update_account', { site_info_id: '70001', douyin_coop_code: 'null' }],
  ['POST /api/douyin_account/v1/auth/update_by_link', { site_info_id: '70001', link: 'null' }],
  ['POST /api/kuaishou_account/v1/account/update_label', { label_ids: [], ids: ['70014'], word_type: 'label' }],
  ['POST /api/kuaishou_account/v1/account/delete_account', { ids: [70_014] }],
  ['GET /zevo/account/v1/get_today_extract_num', { platform: 1, ids: '' }],
  ['POST /zevo/account/v2/update_account_exception_pop', { platform: 8, seven_day_auto_remind: 1, today_day_auto_remind: 2 }],
  ['POST /api/xiaohongshu_talent_saas/v1/account/create', { red_id: '1', nick_name: 'null' }],
  ['POST /api/weixin_talent_saas/v1/weixin_channels_account/create', { finder_id: '1', nick_name: '橙子', head_img: '', follower_count: 0 }],
  ['POST /api/bilibili_talent_saas/v1/account/update', { id: '70023', nick_name: '橙子', head_img: '', follower_count: 0 }],
  ['POST /api/bilibili_talent_saas/v1/account/list', { page_method: 1, page_size: 10, cursor: '', word_q: 'null' }],

  // Addresses are sent back as they were received
  ['POST /zevo/v1/address/address_add', { ...address, user_id: 1001 }],
  ['POST /zevo/v1/address/address_edit', { ...address, id: 1, user_id: 1001 }],
  ['GET /zevo/v1/address/address_list', {}],
] satisfies Taken[]
