/*
 * Answers what a promoter asks before and while applying for a project: its details, the
 * application forms, the keyword applications, the account binding and the lookup of a work by its
 * link. sourceOf derives a project's source from its id alone, and promotion-records uses it too,
 * so both give a project the same source. Applications go through apply into a list per world,
 * which vouchersOf turns into vouchers awaiting review. The other stored state is the set of users
 * who have seen the popup: claiming reads it, exposing adds to it.
 */
import type { Answers, Call } from '../../answers'
import { open, refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { anything, id, idOrNone, int, listOf, text, words } from '../../takes'
import { projects } from '../../world/projects'
import { DAY } from '../../world/time'
import { perWorld } from '../../world/world'

const seconds = (ms: number) => Math.floor(ms / 1000)

/** Where a project comes from, and its id there. Two belong to web platforms: one for accounts, one for books. */
export function sourceOf(projectId: number): { p_from: number, rtb_pid: string } {
  // Project ids are expected to start at 501. A lower id makes the index negative, and the lookup
  // below may then find no p_from.
  const index = projectId - 501
  // The sources repeat every six projects: 501 gives 3, 502 gives 2, 503 gives 5, 504 gives 4, and
  // 507 starts over with 3.
  const p_from = [3, 2, 5, 4, 3, 2][index % 6]!
  // For p_from 4, index 21 (project 522) gets 902 and index 33 (project 534) gets 5; the rest
  // share 2. Other sources get 40 plus the index, so project 502 has 41, except project 501, whose
  // index 0 gives 2. Both special indexes leave remainder 3 when divided by six; changing the
  // cycle above would cut them off from their platforms.
  return { p_from, rtb_pid: p_from === 4 ? ({ 21: '902', 33: '5' }[index] ?? '2') : index ? String(40 + index) : '2' }
}

/**
 * The rows differ in shape, so a reader must cope with a price that is a number, a text or absent,
 * and with empty date_zq and js_zq. The list goes out unfiltered, including the row with
 * is_hidden.
 */
const tasks = [
  { task_name: '拉新（用户首次下载并打开，7 日内阅读满 30 分钟）', price: 8.8, js_fs: 1, date_zq: 'T+1', js_zq: '次月' },
  { task_name: '付费', price: 30, js_fs: 2, date_zq: 'T+1', js_zq: '次月' },
  { task_name: '拉活', price: '1.50', js_fs: 1, date_zq: 'T+2', js_zq: '次月' },
  { task_name: '会员首购', date_zq: '', js_zq: '' },
  { task_name: '内部测试', price: 99, js_fs: 1, is_hidden: 1 },
]

const guide = `<h3>怎么做</h3><p>选一本书，<b>申请关键词</b>，在视频里引导用户<u>搜索关键词</u>。</p>
<ul><li>视频时长 15 秒以上</li><li>口播或贴片露出关键词，<span style="color: red">不得夸大</span></li></ul>
<p><img src="/images/promotion/guide.png"></p><p>素材在这里：<a href="https://material.example/novel">素材库</a></p><script>alert(1)</script>`
/**
 * A module carries either rich_text or a course with course_ids, and sub_title and is_expand are
 * not present on each of them.
 */
const categories = [
  { name: '玩法介绍', modules: [{ title: '三步上手', sub_title: '新手必看', rich_text: guide, is_expand: true }, { title: '结算规则', rich_text: '<p>次月 25 日前结算上月数据，<strong>刷量不结算</strong>。</p><table><tr><th>等级</th><th>单价</th></tr><tr><td>A</td><td>8.8 元</td></tr></table>', is_expand: false }] },
  { name: '教程', modules: [{ title: '课程', course: { course_ids: ['1', '2', '404'] } }] },
  { name: '下架的课程', modules: [{ title: '课程', course: { course_ids: ['404'] } }] },
]
/**
 * This returns a finished response with status 400 and does not stop the caller, so its result has
 * to be returned as the answer.
 */
const refusal = (message: string) => Response.json({ message }, { status: 400 })

/** The notices that were shown, by user. */
const exposed = perWorld(() => new Set<string>())
/**
 * The only project that shows the popup. exposed remembers users and not projects, which is enough
 * while there is just this one; a second popup project would be silenced together with the first.
 */
const POPUP_PROJECT = 505

/** Applications since the start, the newest first. */
export const applications = perWorld(() => [] as { user: number, project: number, apply_code: string, created_at: number }[])
/**
 * unshift with a spread puts the whole batch in front and keeps its inner order: A and B added to
 * a list with C give A, B, C. An empty batch changes nothing. The numbering of fresh vouchers in
 * vouchersOf depends on this order.
 */
const apply = ({ user, world }: Call, project: number, codes: string[]) => applications(world)
  .unshift(...codes.map(apply_code => ({ user: user.id, project, apply_code, created_at: seconds(Date.now()) })))

/** Keywords that belong to other users are refused. */
function applied(call: Call) {
  const isTaken = (keyword: string) => keyword.includes('热门')
  const books = call.records('keyword_list')
  // Only the free keywords are stored, while the answer below reports on every one. For 热门小说 and
  // 灯下, only 灯下 is applied for, and the first comes back with is_success false and a message.
  apply(call, call.number('vqr_pid'), books.flatMap(({ list }) => list('keywords')).filter(keyword => !isTaken(keyword)))
  // A book_link is returned as the book_id when there is one. Otherwise the first run of digits in
  // book_id counts, so book-123 gives 123, and a text without digits gives undefined.
  return {
    book_list: books.map(({ list, text }) => ({
      book_id: text('book_link') || /\d+/.exec(text('book_id'))?.[0],
      keyword_list: list('keywords').map(keyword => ({ keyword, is_success: !isTaken(keyword), err_msg: isTaken(keyword) ? '关键词已被占用' : '' })),
    })),
  }
}

/**
 * The fields of the keyword form, keyed by the rtb_pid from sourceOf. The last field of 902 has no
 * sort, so sort cannot be assumed on every field.
 */
const webFields: Record<string, object[]> = {
  5: [
    { key: 'keyword', label: '关键词', type: 'text', required: true, sort: 1 },
    { key: 'articleUrl', label: '文章链接', type: 'text', sort: 2 },
    { key: 'bookId', label: '书籍ID', type: 'text', sort: 3 },
    { key: 'channel', label: '投放频道', type: 'select', required: true, sort: 4, options: [{ name: '女频', id: 1 }, { name: '男频', id: 2 }] },
  ],
  902: [
    { key: 'douyinUid', label: '抖音UID', type: 'text', required: true, sort: 1 },
    { key: 'homeScreenshotUrl', label: '主页截图链接', type: 'upload', required: true, sort: 2 },
    { key: 'remark', label: '备注', type: 'textarea', sort: 3 },
    { key: 'authorization', label: 'token', type: 'text', required: true },
  ],
}

/**
 * The form for reporting works, sent for rtb_pid 902 only. Its select options are plain texts,
 * whereas those in webFields are objects with name and id.
 */
const webReportFields = [
  { key: 'douyin_uid', label: '抖音UID', type: 'text', required: true, sort: 1 },
  { key: 'workUrl', label: '作品链接', type: 'textarea', required: true, sort: 2 },
  { key: 'workType', label: '作品类型', type: 'select', required: true, sort: 3, options: ['图文', '视频'] },
  { key: 'playCount', label: '播放量', type: 'number', sort: 4 },
]

/** A shared text identifies its work by the link inside; the platform is still reviewing one of them. */
function workBehind(link: string) {
  // The pattern is not tied to the start, so a link in the middle of a shared text is accepted.
  if (!/https?:/.test(link))
    return refusal('链接无效')
  // This test precedes the one for nobody, so a link containing both words is refused.
  if (link.includes('review'))
    return refusal('视频未过审,请稍后再试')
  // A link with nobody stands for a work whose author and date could not be found: account is
  // undefined and push_time is 0. Any other link gives the same account and a time two days ago.
  return {
    platform: { icon: '/images/promotion/platform-1.png', platform_name: '抖音', platform_id: 1 },
    account: link.includes('nobody') ? undefined : { account_id: '8880001', account_name: '橙子的厨房', avatar: avatarOf('橙子的厨房'), follower_count: 128_000, douyin_uid: '998877', sec_uid: 'MS4wLj', unique_id: 'chengzi88' },
    push_time: link.includes('nobody') ? 0 : seconds(Date.now() - 2 * DAY),
  }
}

/**
 * A function and not a constant, because the body of a Response can be read only once and each
 * failed check needs its own.
 */
const wrongCode = () => refusal('短信验证码错误')

/**
 * The code made by apply_promote counts the applications of the whole world, read before the new
 * one is added: the first gets TG200100, the next TG200101, whichever user applies. Keyword
 * applications raise that count as well. The popup claim and the SMS login both expire 600
 * seconds, or ten minutes, after the call.
 */
export default {
  'POST /api/monetize_traffic/v1/promote/get_project_detail': takes({ vqr_pid: id }, open((call) => {
    // An unknown id ends here with a 404, so the code below can rely on a project.
    const project = projects.find(({ project_id }) => project_id === call.number('vqr_pid')) ?? refuse(404, '项目不存在')
    const { p_from, rtb_pid } = sourceOf(project.project_id)
    // The spread comes first so that id, p_from and rtb_pid take precedence over fields of the
    // same name. Project 505, for example, has index 4 and so gets p_from 3, rtb_pid 44 and a
    // book_link; a project with another p_from gets an empty link.
    return {
      project: { ...project, id: project.project_id, p_from, rtb_pid },
      task_list: tasks,
      vqr_shelf_at: seconds(Date.now() - 90 * DAY),
      last_updated_at: seconds(Date.now() - DAY),
      promote_platform: [1, 2, 4],
      promotion_account_required: project.project_id === 508 ? 2 : 1,
      book_link: p_from === 3 ? 'https://books.example/hot' : '',
      official_task_url: 'https://talent.example/tasks',
      tag_project_type_info: { tag_id: '1' },
      detail_config: { categories },
    }
  })),
  'POST /api/monetize_traffic/v1/promote/claim_project_popup': takes({ project_id: id }, ({ world, number, user }) => ({
    should_show: number('project_id') === POPUP_PROJECT && !exposed(world).has(`${user.id}`),
    claim_token: 'a1'.repeat(32),
    popup_content: '<p>本项目 <b>12 月起</b> 调整结算周期，请先阅读<a href="https://rules.example">新规则</a>。</p>',
    claim_expired_at: seconds(Date.now()) + 600,
  })),
  'POST /api/monetize_traffic/v1/promote/expose_project_popup': takes({ claim_token: text }, ({ world, user }) => void exposed(world).add(`${user.id}`)),
  'POST /api/monetize_traffic/v1/promote/check_is_first_apply': takes({ vqr_pid: id }, ({ number }) => ({ has_push: number('vqr_pid') > 512 ? 2 : 1 })),

  'POST /api/monetize_traffic/v1/rentuibang/get_bb_zd_from_rtb': takes({ rtb_pid: id }, ({ text }) => ({
    list: [
      { id: 1, name: '姓名', bs: 'name', type: '1', data_type: '4', is_required: 1, str_max: 8, has_shudan: text('rtb_pid') === '41' ? '1' : '' },
      { id: 2, name: '手机号', bs: 'mobile_number', type: '1', data_type: '6', is_required: 1 },
      { id: 3, name: '抖音UID', bs: 'douyin_uid', type: '1', data_type: '1', is_required: 1 },
      { id: 4, name: '推广方式', bs: 'way', type: '3', is_required: 1, children: [
        { id: 41, name: '短视频', bs: 'way_video' },
        { id: 42, name: '直播', bs: 'way_live', children: [{ id: 421, name: '直播间链接', bs: 'live_url', type: '1', data_type: '8', is_required: 1 }] },
      ] },
      { id: 5, name: '主页截图', bs: 'snap', type: '2', is_required: 1 },
      { id: 6, name: '剪映UID', bs: 'jianying_uid', type: '1', data_type: '1', has_popup: 1 },
    ],
  })),
  'POST /api/monetize_traffic/v1/rentuibang/up_file_for_rtb': takes({ file: text, lx: ['video', 'img2'] }, ({ text }) => ({ data_url: `${text('lx') === 'video' ? 'https://files.example/work.mp4' : 'https://files.example/picture.png'}` })),
  'POST /api/monetize_traffic/v1/rentuibang/get_rtb_book_list': takes({ appid: text, page: int, page_size: int, 'name?': words }, call => call.page(Array.from({ length: 26 }, (_, index) => ({
    id: 900 + index,
    name: ['古言精选', '都市爽文', '悬疑夜读'][index % 3]! + (index + 1),
    jianjie: index % 2 ? '近 30 天转化最好的二十本' : '',
    cover: `/images/cover/books-${index}.png`,
  })).filter(({ name }) => name.includes(call.text('name'))))),
  'POST /api/monetize_traffic/v1/rentuibang/apply_promote': takes({ vqr_pid: id, data_list: listOf({ id: idOrNone, name: text, bs: text, value: anything, type: text }), 'account_id?': text, 'platform?': int, 'account?': { account_id: text, account_name: words, avatar: text, follower_count: [int, text], unique_id: text, 'douyin_uid?': text } }, call => void apply(call, call.number('vqr_pid'), [`TG${200_100 + applications(call.world).length}`])),
  'POST /api/monetize_traffic/v1/rentuibang/get_tj_info_filed_from_rtb': takes({ rtb_pid: id }, () => ({
    list: [
      { id: 1, name: '推广视频链接', bs: 'promotionUrl', type: '1', data_type: '8' },
      { id: 2, name: '视频发布日期', bs: 'publishDate', type: '1', data_type: '9' },
      { id: 3, name: '作品标题', bs: 'title', type: '1', str_max: 30 },
      { id: 4, name: '作品形式', bs: 'form', type: '4', is_required: 1, children: [{ id: 41, name: '口播' }, { id: 42, name: '混剪' }] },
      { id: 5, name: '播放量区间', bs: 'plays', type: '2', data_type: '5', is_required: '1', select_arr: ['1 万以下', '1 万到 10 万', '10 万以上'] },
      { id: 6, name: '主页截图', bs: 'snap', type: '2', is_required: 1 },
      { id: 7, name: '备注', bs: 'remark', type: '1' },
    ],
  })),

  'POST /api/monetize_traffic/v1/fanqie/fq_get_enum_config': takes({ config_key: text }, () => ({ items: [{ name: '未知', value: 0 }, { name: '口播推文', value: 1 }, { name: '解压视频', value: 2 }, { name: '漫画解说', value: 3 }, { name: '其他', value: 99 }] })),
  'POST /api/monetize_traffic/v1/fanqie/apply_keyword': takes({ vqr_pid: id, keyword_list: listOf({ keywords: listOf(words), book_id: id, alias_post_type: id }) }, applied),
  'POST /api/monetize_traffic/v1/qimao/apply_keyword': takes({ vqr_pid: id, keyword_list: listOf({ keywords: listOf(words), book_id: id }) }, applied),
  'POST /api/monetize_traffic/v1/qingfengyun/apply_keyword': takes({ vqr_pid: id, keyword_list: listOf({ keywords: listOf(words), book_link: text }) }, applied),
  'POST /api/monetize_traffic/v1/qingfengyun/get_qfy_web_platform_config': takes({ project_id: id }, ({ number }) => {
    const { rtb_pid } = sourceOf(number('project_id'))
    // Project 522 answers platform 902 with both forms, and project 534 answers platform 5 with
    // the keyword form alone. A project of any other platform gets two empty lists, not an error.
    return { platform_id: Number(rtb_pid), keyword_import_fields: webFields[rtb_pid] ?? [], backfill_import_fields: rtb_pid === '902' ? webReportFields : [] }
  }),
  'POST /api/monetize_traffic/v1/qingfengyun/import_qfy_web_keywords': takes({ platform_id: int, project_id: id, items: listOf({ fields: anything }) }, (call) => {
    // Each record of fields becomes one application, without the check for taken keywords that
    // applied makes. An empty keyword is stored too; vouchersOf then shows the code of the voucher
    // it borrows from.
    apply(call, call.number('project_id'), call.records('items').flatMap(item => item.records('fields')).map(({ text }) => text('keyword')))
    return { success: true }
  }),

  'POST /api/monetize_traffic/v1/promote/get_smart_refill_info': takes({ refill_link: words }, ({ text }) => workBehind(text('refill_link'))),
  'GET /api/monetize_traffic/v1/promote/get_project_material_type_options': takes({ vqr_project_id: id }, () => ({
    list: [{ material_type_id: 1, material_type: '图文', work_type: 1 }, { material_type_id: 2, material_type: '口播解说', work_type: 2 }, { material_type_id: 3, material_type: '混剪', work_type: 2 }, { material_type_id: 4 }],
  })),

  'POST /api/monetize_traffic/v1/fanqie/fq_send_login_sms_code': takes({ phone: text }, () => null),
  'POST /api/monetize_traffic/v1/fanqie/fq_login_by_sms': takes({ phone: text, code: text }, ({ text }) => text('code') === '123456' ? { binding_session_id: 'session-1', expires_at: seconds(Date.now()) + 600 } : wrongCode()),
  'GET /api/monetize_traffic/v1/fanqie/fq_send_change_password_code': takes({ binding_session_id: text }, () => null),
  'POST /api/monetize_traffic/v1/fanqie/fq_validate_change_password_code': takes({ code: text, binding_session_id: text }, ({ text }) => text('code') === '123456' ? { ticket: 'ticket-1' } : wrongCode()),
  'POST /api/monetize_traffic/v1/fanqie/fq_change_password': takes({ password: text, ticket: text, binding_session_id: text }, () => null),
} satisfies Answers
