/*
 * Serves sample requests: the checks before applying, the application itself, the tabbed lists,
 * the delivery steps and the homework. The applications sit in one mutable array per world, which
 * sample_apply extends at the front and step changes in place. Reads go through samplesOf, so
 * users reach only their own applications, and asked picks one of those by id. The numeric status
 * drives the rest: step checks it before a change, tabs groups it for lists and counts, and
 * recordOf derives dates, reasons and delivery fields from it.
 */
import type { Answers, Call } from '../../answers'
import type { Goods } from '../../world/goods'
import { refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { commaList, id, idOrNone, int, listOf, text, words } from '../../takes'
import { goods } from '../../world/goods'
import { goodsRecord } from '../../world/goods-record'
import { randomOf } from '../../world/random'
import { dateTimeOf, DAY } from '../../world/time'
import { perWorld } from '../../world/world'
import { accountsOf, isValid } from '../people/accounts'

interface Sample {
  id: number
  user: number
  product: Goods
  status: number
  author: { nickname: string, level: number }
  note: string
  address: string
  appliedAt: number
  /** The talent withdrew it at this time. */
  withdrawnAt?: number
  /**
   * Set on withdrawal, with one trailing comma cut off. An empty string counts as given, since
   * recordOf falls back to a default only for undefined.
   */
  reason?: string
  /**
   * Seeded applications have it from the start; a new one lacks it until one of the two homework
   * submissions sets it.
   */
  homework?: { content: string, images: string[] }
}

// --- The applications -------------------------------------------------------------------------

const founderId = 1001
/**
 * Serialized because Sample holds the address as one string, which recordOf passes on unparsed as
 * delivery_address.
 */
const address = JSON.stringify({ province: '浙江省', city: '杭州市', area: '西湖区', address: '文三路 90 号 3 幢 502 室', contact_name: '程橙', contact_phone: '13800000001' })
const notes = ['', '想在周五的直播里试吃', '', '之前合作过两次，出单稳定，麻烦优先安排发货；如果有新口味也想一起试试，直播间粉丝一直在问，谢谢老板']
/**
 * Each entry seeds one application with that status, and its position sets the id and age: the
 * first is 501 and a day old, the second 502 and two days old. The "all" tab uses this list too,
 * so a status missing here would not show up there.
 */
const states = [1, 1, 1, 2, 2, 3, 3, 4, 5, 5, 5, 6, 7, 8, 8, 9, 10, 11, 12, 13, 14, 15, 17, 18, 19, 1, 1, 1, 1, 1, 1, 1, 1]

/**
 * Handlers change this array and its samples, so perWorld has to return the same array for a world
 * on each call. The seeds run from newest to oldest, an order that sample_apply keeps by adding at
 * the front.
 */
const all = perWorld((): Sample[] => states.map((status, index) => ({
  id: 501 + index,
  user: founderId,
  product: goods[(index * 11 + 3) % goods.length]!,
  status,
  author: { nickname: index % 3 ? '橙子家的日常' : '阿橙爱吃零食也爱分享好物', level: index % 7 },
  note: notes[index % notes.length]!,
  address,
  appliedAt: Date.now() - (index + 1) * DAY,
  homework: { content: '视频已发布，标题带了商品链接', images: [goods[3]!.cover, goods[5]!.cover] },
})))
/**
 * The user check lives here, so another user's application id ends in the same 4404 as an unknown
 * one.
 */
const samplesOf = ({ world, user }: Call) => all(world).filter(sample => sample.user === user.id)
const asked = (call: Call): Sample =>
  samplesOf(call).find(({ id }) => id === (call.number('apply_id') || call.number('id'))) ?? refuse(4404, '申请不存在')

/**
 * Moves an application on only if its status is in "from"; otherwise it refuses with 4405 before
 * anything is changed. The endpoints below allow 1 to 14 (withdrawal), 3 or 4 to 5 (receipt), 5,
 * 18 or 19 to 7 (homework) or 6 (unable to submit), and 6 or 7 back to 5.
 */
function step(call: Call, from: number[], to: number, more: Partial<Sample> = {}): void {
  const sample = asked(call)
  if (!from.includes(sample.status))
    refuse(4405, '当前状态不支持该操作')
  // Changes the stored object itself, so later lists and counts see the new status. A status in
  // "more" would override "to", as it is spread last.
  Object.assign(sample, { status: to, ...more })
}

/** The steps of an application, the earliest first. */
const course = [['提交申请', 0], ['审核通过', 1], ['商家发货', 2], ['确认收货', 4]] as const

const WITHDRAWN = 14
const HOMEWORK_CLOSED = 12

/**
 * Builds the record for the lists and the detail from the stored sample; nothing here is written
 * back. Dates other than that of a withdrawal are computed from appliedAt, so they are filled in
 * even for steps the status hasn't reached; time_line shows only the reached ones.
 */
function recordOf({ id, product, status, author, note, address, appliedAt, withdrawnAt, reason }: Sample) {
  const random = randomOf(`sample ${id}`)
  // Despite its name, the parameter counts quarters of a day: at(4) is one day after the
  // application. The cap at the present keeps a recent application from showing future dates: one
  // made an hour ago gives the current time for at(1).
  const at = (days: number) => dateTimeOf(Math.min(appliedAt + days * DAY / 4, Date.now()))
  // How many steps of the course to show. Status 3 maps to 3, so the line ends with the shipping;
  // status 5 isn't listed and gets all 4.
  const reached = { 1: 1, 2: 2, 3: 3, 4: 3, 10: 2, 11: 1, 13: 2, 14: 1, 15: 2, 17: 2 }[status] ?? 4
  // Drawn once, so that the officer's id, name and picture are either all filled or all blank.
  const hasOfficer = random.chance(0.5)
  // The goods record comes first so that the application's own fields win where names clash. The
  // apply_no ends in the id, as in SY20260501 for 501, and get_logistics_info relies on that
  // ending to find the application.
  return {
    ...goodsRecord(product),
    id,
    apply_no: `SY${20260000 + id}`,
    derive_sub_status: status,
    avatar: avatarOf(author.nickname),
    nickname: author.nickname,
    level: author.level,
    push_admin_id: hasOfficer ? 31 : 0,
    push_admin_name: hasOfficer ? '林晓' : '',
    push_admin_image: hasOfficer ? avatarOf('林晓') : '',
    note,
    created_at: at(0),
    check_at: at(1),
    send_at: at(2),
    take_at: at(4),
    opus_apply_at: at(5),
    finished_at: at(6),
    job_reject_at: at(6),
    delay_create_time: at(2),
    closed_at: withdrawnAt ? dateTimeOf(withdrawnAt) : at(status === HOMEWORK_CLOSED ? 7 : 3),
    reject_reason: reason ?? (status === WITHDRAWN ? '选错了商品' : status >= 10 && status <= 15 ? '样品已发完' : ''),
    opus_reject_reason: status >= 18 ? '视频里没有挂上商品链接' : '',
    delay_reason: status === 17 ? '仓库盘点，预计晚三天发出' : '',
    reason_content: status === WITHDRAWN ? '达人取消' : status >= 10 && status <= 15 ? '商家关闭' : '',
    reject_opus: status === 12 ? { type: 1 } : null,
    logistics_status: status === 3 ? 2 : status >= 4 && status <= 9 ? 3 : 0,
    logistics_company: '顺丰速运',
    logistics_no: `SF${1_000_000_000 + id}`,
    delivery_address: address,
    time_line: course.slice(0, reached).map(([text, days]) => ({ text, time: at(days) })),
    finished_reason: status === 8 ? 1 + id % 2 : 0,
    order_count: 36,
  }
}

// --- Tabs -------------------------------------------------------------------------------------

interface Tab { status: string, text: string, has: number[], parts?: Tab[] }
/**
 * The statuses of a tab with parts are exactly those of its parts together, so the counts of the
 * parts add up to the tab's count. Keep both in step when adding a status.
 */
const tabs: Tab[] = [
  { status: 'all', text: '全部', has: states },
  { status: 'active', text: '进行中', has: [1, 2, 3, 4, 17], parts: [
    { status: 'active_padding', text: '待审核', has: [1] },
    { status: 'active_passed', text: '待发货', has: [2, 17] },
    { status: 'active_sent', text: '物流中', has: [3, 4] },
  ] },
  { status: 'undelivered_total', text: '作业', has: [5, 6, 7, 18, 19], parts: [
    { status: 'undelivered', text: '待交作业', has: [5] },
    { status: 'reviewing', text: '审核中', has: [6, 7] },
    { status: 'review_failed', text: '审核不通过', has: [18, 19] },
  ] },
  { status: 'finished', text: '已完成', has: [8, 9] },
  { status: 'closed', text: '已关闭', has: [10, 11, 12, 13, 14, 15] },
]
/**
 * An empty keyword keeps all of the user's applications, since each title includes the empty
 * string.
 */
const named = (call: Call) => samplesOf(call).filter(({ product }) => product.title.includes(call.text('keywords')))
/**
 * Goes through the samples rather than the statuses, so the repeated entries in the "all" tab
 * don't count a sample twice.
 */
const countIn = (samples: Sample[], { has }: Tab) => samples.filter(({ status }) => has.includes(status)).length

// --- Applying ---------------------------------------------------------------------------------

const REVIEWED = 1000

export default {
  'POST /zevo/v2/compass_sample_apply/validate_product': takes({ activity_goods_id: [id, commaList(id)] }, (call) => {
    // Collects the requested products that offer no sample. One is enough to refuse the whole
    // request, and the refusal lists the ids of all those found.
    const without = goods.filter(product => call.list('activity_goods_id').includes(product.activityGoodsId) && !goodsRecord(product).is_sample)
    return without.length ? refuse(5082, '商品不支持免费领样', without.map(({ activityGoodsId: id }) => ({ id }))) : []
  }),
  'POST /zevo/v2/compass_sample_apply/validate_account': takes({ activity_goods_id: commaList(id), site_info_id: id, author_id: id, validate_type: text }, (call) => {
    const account = accountsOf(call, 8).find(({ id }) => id === call.number('site_info_id'))
    return account && isValid(account) ? { code: 1000, msg: '', data: {} } : refuse(4360, '账号授权已失效，请更新授权后再申请')
  }),
  'POST /zevo/v2/compass_sample_apply/sample_apply': takes({ product: listOf({ activity_goods_id: id, 'share_id?': idOrNone, 'channel?': idOrNone }), author_id: id, note: words, address_name: words, address_tel: text, address: text, user_id: idOrNone }, (call) => {
    // The ids stay text here, because they are compared with the goods' activityGoodsId, which is
    // a string.
    const ids = call.records('product').map(({ text }) => text('activity_goods_id'))
    if (!ids.length)
      refuse(4370, '该账号暂不满足所选商品的领样条件，请更换账号')
    // Matches by uid, whereas validate_account matches by the account's id; the two request fields
    // are not interchangeable. The account found becomes the author, whose nickname and level
    // recordOf shows.
    const account = accountsOf(call, 8).find(({ uid }) => uid === call.text('author_id')) ?? refuse(4360, '账号不存在')
    const samples = all(call.world)
    // Looping over the goods instead of the ids gives one application for a product that was sent
    // twice. The highest id is looked up anew in each round, so several products get successive
    // ids: 534 and 535 after the seeded 501 to 533.
    for (const product of goods.filter(({ activityGoodsId }) => ids.includes(activityGoodsId)))
      samples.unshift({ id: Math.max(...samples.map(({ id }) => id)) + 1, user: call.user.id, product, status: 1, author: account, note: call.text('note'), address: call.text('address'), appliedAt: Date.now() })
    return REVIEWED
  }),

  'GET /zevo/v2/compass_sample_apply/sample_total': takes({ keywords: words, keywords_type: 'goods' }, (call) => {
    const samples = named(call)
    return tabs.map(tab => ({
      status: tab.status,
      status_text: tab.text,
      status_code: countIn(samples, tab),
      child_status: (tab.parts ?? []).map(part => ({ status: part.status, status_text: part.text, child_status_code: countIn(samples, part) })),
    }))
  }),
  'GET /zevo/v3/compass_sample_apply/sample_list': takes({ child_status: text, page_method: 1, page: int, paginate: int, keywords_type: 'goods', keywords: words }, (call) => {
    // Tabs and their parts are searched as one flat list, so child_status may name either. An
    // unknown name finds no tab and gives an empty page.
    const tab = tabs.flatMap(tab => [tab, ...tab.parts ?? []]).find(({ status }) => status === call.text('child_status'))
    return call.page(named(call).filter(({ status }) => tab?.has.includes(status)).map(recordOf))
  }),
  'GET /zevo/v2/compass_sample_apply/get_apply_info': takes({ id }, call => [recordOf(asked(call))]),
  'GET /zevo/v2/logistics/get_logistics_info': takes({ apply_no: text }, call => ({
    data: samplesOf(call).filter(({ id, status }) => call.text('apply_no').endsWith(String(id)) && status > 2).flatMap(({ appliedAt }) => [
      { time: dateTimeOf(appliedAt + DAY), description: '【杭州市】快件已到达西湖营业点，正在派送途中，请保持电话畅通' },
      { time: dateTimeOf(appliedAt + DAY / 2), description: '【金华市】快件已发车' },
      { time: dateTimeOf(appliedAt + DAY / 4), description: '【金华市】商家已交寄' },
    ]),
  })),
  'GET /zevo/v1/compass_sample_apply/auto_opus_detail': takes({ apply_id: id }, call => ({
    list: [asked(call).product, goods[7]!, goods[9]!].map(({ id, title, cover }, index) => ({
      aweme_id: `73${id}`,
      aweme_cover: cover,
      aweme_title: `试吃${title}，回购第${index + 2}次`,
      format_digg_count: `${index + 1}.2w`,
      author_avatar: avatarOf('橙子家的日常'),
      author_name: '橙子家的日常',
      format_follower_count: '12.6w',
    })),
  })),
  'GET /zevo/v1/compass_sample_apply/hand_opus_detail': takes({ apply_id: id }, call => asked(call).homework),
  'GET /zevo/v1/compass_sample_apply/unable_opus_detail': takes({ apply_id: id }, call => asked(call).homework),

  'GET /zevo/v1/compass_sample_apply/apply_revoke': takes({ apply_id: id, reject_reason: words, reason: words }, call => step(call, [1], WITHDRAWN, { withdrawnAt: Date.now(), reason: call.text('reject_reason').replace(/,$/, '') })),
  'GET /zevo/v1/compass_sample_apply/mannal_receipt': takes({ apply_id: id }, call => step(call, [3, 4], 5)),
  'POST /zevo/v1/compass_sample_apply/revoke_unable_submit_opus': takes({ apply_id: id }, call => step(call, [6, 7], 5)),
  'POST /zevo/v1/compass_sample_apply/hand_submit_opus': takes({ apply_id: id, image: listOf(text), content: words }, call => step(call, [5, 18, 19], 7, { homework: { content: call.text('content'), images: call.list('image') } })),
  'POST /zevo/v1/compass_sample_apply/unable_submit_opus': takes({ apply_id: id, image: listOf(text), content: words, type: 1, talent_reason: text }, call => step(call, [5, 18, 19], 6, { homework: { content: call.text('content'), images: call.list('image') } })),
} satisfies Answers
