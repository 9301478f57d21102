/*
 * Answers requests about a promoter's vouchers, the works reported for them and quest videos,
 * mostly from data generated at each call. vouchersOf is the root: it joins stored applications
 * with generated vouchers, refillsOf expands each voucher into refill_count works, and the list
 * routes filter, reshape and page the results. Two stores last between calls, both kept per world:
 * the reported counts held here and the applications held by promotion-tasks. A submit route
 * raises the count under a voucher's code, and the next run of vouchersOf adds it to refill_count.
 */
import type { Answers, Call } from '../../answers'
import { open, refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { anything, id, idOrNone, int, listOf, text, words } from '../../takes'
import { projects } from '../../world/projects'
import { randomOf } from '../../world/random'
import { DAY } from '../../world/time'
import { perWorld } from '../../world/world'
import { accountsOf } from '../people/accounts'
import { applications, sourceOf } from './promotion-tasks'

/**
 * Dates in the answers are whole seconds, while Date.now() and DAY are milliseconds, so add or
 * subtract DAY before this conversion, not after it.
 */
const seconds = (ms: number) => Math.floor(ms / 1000)
const DOUYIN = '抖音'
const books = ['长风渡春山', '她在深夜等一场雪停以后才肯说出口的名字', '灯下旧城', '第七次重逢']
const authors = ['山禾', '晚灯', '南枝']

/** Works that were reported since the start, by voucher. */
const reported = perWorld(() => new Map<string, number>())
/**
 * Builds the handler of one submit route. Both arguments are names of request fields, not values:
 * key names the field with the voucher's code, works the one with the list.
 */
const report = (key: string, works: string) => (call: Call): void => {
  const known = reported(call.world)
  // The count grows by the length of the list, or by one when the list is empty: a report of 3
  // works and then an empty one leave 4 under the same code.
  known.set(call.text(key), (known.get(call.text(key)) ?? 0) + (call.list(works).length || 1))
}

/** Web platforms identify their records by more than a keyword. */
const webFields: Record<string, object> = {
  902: { record_source: 'qfy_web_keyword', keyword_record_id: 'kr-902', fields: { douyin_uid: '998877', douyin_nickname: '橙子的厨房', douyin_unique_id: 'chengzi88' } },
  5: { record_source: 'qfy_web_keyword', keyword_record_id: 'kr-5', fields: { book_name: '灯下旧城', book_id: '71000005' } },
}

/** A promoter's vouchers: from every source and in every state. */
export function vouchersOf(call: Call) {
  const { user: { id, company_id }, world } = call
  const accounts = accountsOf(call, 8)
  // Without a company there are no vouchers at all, not even for stored applications.
  if (!company_id)
    return []
  // The index decides nearly everything about a voucher, so changing the order of the projects
  // passed in changes codes, states and dates.
  const voucherOf = ({ project_id, name, icon }: typeof projects[number], index: number) => {
    // The seed text depends only on the user and the position, so the same voucher starts from the
    // same seed at every call.
    const random = randomOf(`voucher ${id} ${index}`)
    const { p_from, rtb_pid } = sourceOf(project_id)
    const apply_status = [3, 3, 1, 3, 2, 4, 3][index % 7]!
    // Each voucher is 1.3 days older than the one before: index 0 was created 2 days ago, index 10
    // was created 15 days ago.
    const created = Date.now() - (index * 1.3 + 2) * DAY
    const account = accounts.length ? random.pick(accounts) : undefined
    const isCode = p_from === 2
    // A code voucher counts up in steps of 37, so index 3 gives TG100311. The others take the
    // first four characters of a title plus the index, so index 1 gives 她在深夜1; the index keeps
    // codes apart when a title comes round again.
    const apply_code = isCode ? `TG${100_200 + index * 37}` : `${books[index % 4]!.slice(0, 4)}${index}`
    // A waiting voucher (apply_status 1) has review_at 0; the others were reviewed one day after
    // creation. Only states 3 and 4 get generated works, but reported ones are added in any state.
    // Spreading false or undefined adds nothing, so the fanqie fields appear only for p_from 3 and
    // the web fields only for an rtb_pid listed in webFields.
    return {
      record_id: 7001 + index,
      apply_code,
      promotion_type: isCode ? 1 : index % 11 === 3 ? 3 : 2,
      apply_status,
      status: isCode && index % 4 === 1 ? 4 : !isCode && index % 8 === 0 ? 100 : 1,
      p_from,
      project: { id: project_id, name, icon, rtb_pid, vqr_shelf_at: seconds(Date.now() - 90 * DAY) },
      account: { account_name: account?.nickname ?? '', account_id: account?.uid ?? '', platform: 1 },
      created_at: seconds(created),
      review_at: apply_status === 1 ? 0 : seconds(created + DAY),
      expiration_date: isCode ? 0 : seconds(created + 180 * DAY),
      remark: apply_status === 2 ? '关键词与已有作品重复，请更换后重新申请' : '',
      refill_count: (apply_status === 3 || apply_status === 4 ? random.between(0, 3) : 0) + (reported(world).get(apply_code) ?? 0),
      push_content: isCode ? '' : p_from === 4 ? `https://story.example/articles/${index}` : books[index % 4],
      author: isCode || p_from === 4 ? '' : random.pick(authors),
      book_id: isCode || p_from === 4 ? '' : String(71_000_000 + index),
      ...p_from === 3 && { fanqie_account_state: index % 9 === 4 ? 2 : 1, can_refill: true, fanqie_keyword_id: 500 + index, fanqie_binding_version: 3 },
      ...webFields[rtb_pid],
    }
  }
  const ofWebPlatforms = projects.filter(({ project_id }) => sourceOf(project_id).rtb_pid in webFields)
  // The 34 regular vouchers run through the first twelve projects again and again, and the web
  // platform projects follow from index 34 on. A promoter without accounts has none of these, only
  // fresh applications.
  const known = !accounts.length ? [] : [...Array.from({ length: 34 }, (_, index) => projects[index % 12]!), ...ofWebPlatforms].map(voucherOf)
  // New applications wait for their review.
  const fresh = applications(world).filter(({ user }) => user === id).map(({ project, apply_code, created_at }, index) => {
    // An application stores little more than a project and a code, so the rest is borrowed from a
    // known voucher of the same project. When there is none, as for a promoter without accounts,
    // one is generated at the next free index.
    const alike = known.find(voucher => voucher.project.id === project) ?? voucherOf(projects.find(({ project_id }) => project_id === project)!, known.length)
    // These overrides undo whatever state the borrowed voucher had. Applications are stored newest
    // first, so the newest gets record_id 9000 and the one before it 8999. An empty apply_code
    // falls back to the borrowed one.
    return { ...alike, record_id: 9000 - index, apply_code: apply_code || alike.apply_code, apply_status: 1, status: 1, created_at, review_at: 0, remark: '', refill_count: 0, fanqie_account_state: 1 }
  })
  return [...fresh, ...known]
}

/** The works that were reported. */
export function refillsOf(call: Call) {
  // A voucher with refill_count 0 yields no works, which is why fresh applications never appear
  // here. place counts them all the same, so a new application shifts the statuses of the works
  // behind it.
  return vouchersOf(call).flatMap((voucher, place) => Array.from({ length: voucher.refill_count }, (_, index) => {
    // review_at is in seconds, so the works follow the review at steps of three hours: the first
    // after 3 hours, the second after 6.
    const at = voucher.review_at + (index + 1) * 3 * 60 * 60
    // The test for 5 comes first and wins where both match: a sum of 15 gives 3, a sum of 6 gives
    // 1, a sum of 7 gives 2.
    const status = (place + index) % 5 === 0 ? 3 : (place + index) % 3 === 0 ? 1 : 2
    // Ten times the voucher's record_id leaves room for ten works each: voucher 7001 has 70010,
    // 70011 and so on. The sort below puts the newest first, and the message target route relies
    // on that when it takes the first entry.
    return {
      record_id: voucher.record_id * 10 + index,
      record_source: voucher.p_from === 3 ? 'fq' : `source-${voucher.p_from}`,
      voucher,
      status,
      submit_status: status,
      refill_at: at,
      created_at: at,
      refill_link: `https://v.douyin.example/${voucher.record_id}x${index}/`,
      remark: status === 3 ? '作品已下架，无法核对' : '',
    }
  })).sort((a, b) => b.refill_at - a.refill_at)
}

/**
 * An empty, zero or non-numeric wanted value means no filter and matches everything. Otherwise
 * both sides are compared as numbers, so the text 3 matches the number 3.
 */
const isOf = (wanted: number | string, value: number | string) => !Number(wanted) || Number(wanted) === Number(value)

/** The works of one voucher, as each source lists them. */
const refillsOfVoucher = (project: string, status: string, word: string) => (call: Call) => call.page(refillsOf(call)
  .filter(({ voucher, ...refill }) => isOf(call.text(project), voucher.project.id) && isOf(call.text(status), refill.status) && (!call.text(word) || voucher.apply_code === call.text(word)))
  .map(({ voucher, refill_link, ...refill }) => ({
    ...refill,
    qr_code: voucher.apply_code,
    keyword: voucher.apply_code,
    p_from: voucher.p_from,
    account: voucher.account,
    account_name: voucher.account.account_name,
    promote_platform: [1],
    refill_url: refill_link,
    ...voucher.p_from === 3 && { fanqie_account_state: voucher.fanqie_account_state },
  })))

/**
 * Quests at index 0, 3 and 6 have no uploads; the others have four times their index, so task 882
 * has 8. The video list route reads that total to decide how many videos to generate.
 */
const quests = Array.from({ length: 7 }, (_, index) => ({
  task_id: String(880 + index),
  task_name: ['重生之我在片场当武替', '拾光谜案', '第七次重逢·漫剧版'][index % 3]!,
  task_icon: `/images/shop/quest-${index}.png`,
  tag_list: index % 2 ? [{ tag_id: 1, tag_name: '漫剧' }, { tag_id: 2, tag_name: '古风' }] : [],
  upload_video_total: index % 3 ? index * 4 : 0,
  status: [1, 6, 2][index % 3],
  is_xglt: Number(index % 2 === 0),
}))

// --- What they take --------------------------------------------------------------------------
const page = { page_method: 1, cursor: text, page_size: int }
const range = { 'time_type?': 'created_at', 'time?': listOf(int) }
/**
 * The shape of one work in a report. The handler built by report uses only how many there are, so
 * none of these fields comes back in refillsOf.
 */
const work = { refill_link: words, platform: { icon: text, platform_name: text, platform_id: int }, push_time: int, account: { account_id: text, account_name: words, avatar: text, follower_count: [int, text], douyin_uid: text, sec_uid: text, unique_id: text }, 'material_type_id?': id }
const workReport = { vqr_pid: id, keyword: words, work_list: listOf(work) }

export default {
  'POST /api/monetize_traffic/v1/promote/get_project_list_for_app': takes({ page_method: 1, page_size: int, cursor: text, 'get_all?': int, 'project_type_id?': text }, open(call => call.page(projects
    .filter(({ category }) => isOf(call.text('project_type_id'), category))
    .map(project => ({ ...project, id: project.project_id, p_from: 3 }))))),
  'POST /api/monetize_traffic/v1/promote/get_apply_code_list': takes({ ...page, 'apply_status?': int, 'vqr_pid?': id, 'apply_code?': words, 'has_refill?': [1, 2], 'time_type?': 'review_at', 'time?': listOf(int) }, (call) => {
    const { number, text, list } = call
    // The request gives milliseconds and review_at is in seconds, hence the division. Missing
    // bounds become 0 and Infinity, which leaves that side open.
    const [start = 0, end = Infinity] = list('time').map(time => Number(time) / 1000)
    // has_refill 1 keeps vouchers with works, 2 keeps those without, and 0 keeps both. Both ends
    // of the time range are included, and a waiting voucher, whose review_at is 0, drops out as
    // soon as the start is above 0. Filtering comes before paging so that pages hold only matches.
    return call.page(vouchersOf(call).filter(voucher =>
      isOf(text('apply_status'), voucher.apply_status)
      && isOf(text('vqr_pid'), voucher.project.id)
      && (voucher.apply_code + voucher.account.account_name).includes(text('apply_code'))
      && (!number('has_refill') || (number('has_refill') === 1) === (voucher.refill_count > 0))
      && (!list('time').length || (voucher.review_at >= start && voucher.review_at <= end))))
  }),
  'POST /api/monetize_traffic/v1/promote/get_my_promotion_refill_list': takes({ cursor: text, page_size: int, 'status?': int, 'vqr_pid?': id, 'keyword?': words, 'start_at?': int, 'end_at?': int }, (call) => {
    const { number, text } = call
    // start_at switches the time range on, and end_at is then its upper bound; both are compared
    // with refill_at as they come, so they are in seconds. The keyword may be any part of the
    // code, whereas refillsOfVoucher wants the whole code.
    return call.page(refillsOf(call)
      .filter(({ voucher, status, refill_at }) =>
        isOf(text('status'), status) && isOf(text('vqr_pid'), voucher.project.id) && voucher.apply_code.includes(text('keyword'))
        && (!number('start_at') || (refill_at >= number('start_at') && refill_at <= number('end_at'))))
      .map(({ voucher, ...refill }) => ({
        ...refill,
        apply_code: voucher.apply_code,
        project: voucher.project,
        p_from: voucher.p_from,
        platform: { platform_name: DOUYIN },
        account: voucher.account,
        ...voucher.p_from === 3 && { fanqie_account_state: voucher.fanqie_account_state },
      })))
  }),
  'POST /api/monetize_traffic/v1/rentuibang/get_refill_list': takes({ ...page, ...range, vqr_pid: idOrNone, status: int, qr_code: text }, refillsOfVoucher('vqr_pid', 'status', 'qr_code')),
  'POST /api/monetize_traffic/v1/fanqie/get_fanqie_refill_list': takes({ ...page, ...range, f_time_type: 'created_at', f_vqr_pid: idOrNone, f_status: int, keyword: words }, refillsOfVoucher('f_vqr_pid', 'f_status', 'keyword')),
  'POST /api/monetize_traffic/v1/qingfengyun/get_refill_list': takes({ ...page, ...range, q_vqr_pid: idOrNone, f_status: int, keyword: words }, refillsOfVoucher('q_vqr_pid', 'f_status', 'keyword')),
  'POST /api/monetize_traffic/v1/qimao/get_refill_list': takes({ ...page, ...range, vqr_pid: idOrNone, status: int, keyword: words }, refillsOfVoucher('vqr_pid', 'status', 'keyword')),
  'POST /api/monetize_traffic/v1/rentuibang/submit_refill': takes({ qr_code: text, vqr_pid: id, data_list: listOf({ id: idOrNone, name: text, value: anything, type: text }) }, report('qr_code', 'works')),
  'POST /api/monetize_traffic/v1/fanqie/submit_fanqie_refill': takes({ ...workReport, fanqie_keyword_id: idOrNone, fanqie_binding_version: anything }, report('keyword', 'work_list')),
  'POST /api/monetize_traffic/v1/qimao/submit_refill': takes(workReport, report('keyword', 'work_list')),
  'POST /api/monetize_traffic/v1/qingfengyun/submit_refill': takes(workReport, report('keyword', 'work_list')),
  'POST /api/monetize_traffic/v1/qingfengyun/import_qfy_web_backfills': takes({ platform_id: int, project_id: id, items: listOf({ fields: anything }) }, ({ world, records }) => {
    const known = reported(world)
    // Each record of fields adds one to the count of its credential, so two rows with the same
    // credential add 2. The count reaches a voucher only if the credential equals its apply_code.
    records('items').flatMap(item => item.records('fields')).forEach(({ text }) => known.set(text('credential'), (known.get(text('credential')) ?? 0) + 1))
    return { success: true }
  }),
  'GET /api/monetize_traffic/v1/fanqie/fq_check_registered': () => ({ registered: true, binding_status: 4, binding_version: '3', phone: '138****0001' }),
  'POST /api/monetize_traffic/v1/fanqie/sync_official_records': takes({ vqr_pids: listOf(id) }, () => null),

  // Event 1 waits for works, 2 was refused, 3 is a reported work; 4 names nothing.
  'GET /api/monetize_traffic/v1/promote/get_project_progress_message_target': takes({ event_id: id }, (call) => {
    const vouchers = vouchersOf(call)
    const refused = vouchers.find(({ apply_status }) => apply_status === 2)
    // The newest work serves event 3, but it is looked up for every event: a promoter without any
    // works gets the 404 whatever event_id is.
    const { voucher, ...refill } = refillsOf(call)[0] ?? refuse(404, '消息目标不存在')
    const targets = [
      { target_kind: 3, can_refill: true, voucher: vouchers.find(({ apply_status, p_from }) => apply_status === 3 && p_from === 5) },
      { target_kind: 1, reject_reason: refused?.remark, voucher: refused },
      { target_kind: 2, refill: { ...refill, apply_code: voucher.apply_code, project: voucher.project, platform: { platform_name: DOUYIN }, account: voucher.account, fanqie_account_state: 1 } },
    ]
    // event_id counts from 1 and the array from 0, so event 2 picks the second target. The event
    // is not the target_kind: events 1, 2 and 3 answer kinds 3, 1 and 2, and an id outside that
    // range answers 9.
    return targets[call.number('event_id') - 1] ?? { target_kind: 9 }
  }),

  'POST /api/monetize_traffic/v1/xingtu/company_quest_promo_task_list': takes({ page_method: 1, cursor: text, page_size: int }, call => call.page(quests)),
  'POST /api/monetize_traffic/v1/xingtu/quest_promo_video_list': takes({ task_id: id, page_method: 1, cursor: text, page_size: int }, (call) => {
    // An unknown task falls back to an empty object, so the total is 0 and the page is empty
    // instead of an error.
    const { upload_video_total = 0, task_id } = quests.find(({ task_id }) => task_id === call.text('task_id')) ?? {}
    // Videos are one day apart, the first published now. Every fifth one has an empty video_url
    // and every third one no public_status, so task 882 with 8 videos has the former at index 4
    // and the latter at 2 and 5.
    return call.page(Array.from({ length: upload_video_total }, (_, index) => ({
      video_info: { video_cover: `/images/cover/${task_id}-${index}.png`, video_url: index % 5 === 4 ? '' : `https://v.douyin.example/q${task_id}${index}/`, publish_at: seconds(Date.now() - index * DAY) },
      author_info: { author_name: ['橙子的厨房', '阿布逛好店'][index % 2], douyin_id: `dy88${index}`, avatar: avatarOf('橙子') },
      status: index % 4,
      public_status: index % 3 === 2 ? undefined : index % 3,
    })))
  }),
} satisfies Answers
