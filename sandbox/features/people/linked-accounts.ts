/*
 * Answers the screens that manage linked accounts on Douyin, Kuaishou and WeChat. The three groups
 * of endpoints use the same steps: `asked` filters the visible accounts, `accountWith` finds one
 * or refuses, `hand` passes it to another operator, `remove` deletes, and a record function per
 * platform gives the shape its screen expects. Names, remarks and operators stand in the world's
 * accounts; labels, cooperation codes and the count of today's changes are kept beside them in
 * `notes`. Changes are made in place, so the next request sees them.
 */
import type { Answers, Call } from '../../answers'
import type { Account, PlatformId } from '../../world/accounts'
import { refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { anything, day, id, idOrNone, int, listOf, text, words } from '../../takes'
import { rateOf, showcaseNow, upgradableOf } from '../../world/showcases'
import { DAY } from '../../world/time'
import { perWorld } from '../../world/world'
import { accountsOf, isValid } from './accounts'

const names = ['主推', '新号', '美食', '穿搭', '直播', '短视频', '已毕业']
/**
 * The ids follow from the position: 主推 is 301, 美食 303, 短视频 306. `notesOf` uses these numbers, so
 * new names belong at the end.
 */
const labels = names.map((name, index) => ({ id: 301 + index, name }))

/** Changeable data of an account that only this feature needs. */
interface Notes { labels: number[], coopCode: string, changesToday: number, isComplete: boolean }
/**
 * Keyed by account id, which is shared by all platforms.
 */
const notes = perWorld(() => new Map<number, Notes>())
const SAME_DAY_CHANGES = 2

/**
 * Creates the notes on first use, with values derived from the account. Callers change the
 * returned object directly; because that same object is in the map, nothing has to be written
 * back.
 */
function notesOf({ world }: Pick<Call, 'world'>, { id, followers }: Account): Notes {
  // The starting values depend on the followers at the first look and don't follow later changes.
  // An account with 60,000 followers and id 70001 gets the labels 301 and 303 and the code
  // 88070001555. Account 70009 alone starts as incomplete, so that this case can be seen.
  const known = notes(world).get(id) ?? {
    labels: followers > 50_000 ? [301, 303] : followers > 10_000 ? [306] : [],
    coopCode: followers > 40_000 ? `880${id}555`.slice(0, 11) : '',
    changesToday: 0,
    isComplete: id !== 70_009,
  }
  notes(world).set(id, known)
  return known
}

/**
 * The result keeps the order of `labels`, not the order in which they were assigned, and ids
 * without a label drop out.
 */
const labelsOf = (call: Call, account: Account) => labels.filter(({ id }) => notesOf(call, account).labels.includes(id))
/**
 * Undefined if no person has the operator's id, so callers need a fallback for the name.
 */
const operatorOf = ({ world }: Call, { operator }: Account) => world.people.find(({ id }) => id === operator)

/**
 * Searches what the user may see on this platform. An account of another platform or an invisible
 * one is refused like a missing one.
 */
const accountWith = (call: Call, platform: PlatformId, id: number): Account =>
  accountsOf(call, platform).find(account => account.id === id) ?? refuse(404, '账号不存在')

function remove(call: Call, platform: PlatformId, ids: number[]): void {
  // All ids are resolved before anything is removed, so one unknown id refuses the request and
  // leaves the list whole.
  const doomed = ids.map(id => accountWith(call, platform, id))
  // Puts a new array in place of the old one, so a reference to `world.accounts` taken before is
  // out of date afterwards.
  call.world.accounts = call.world.accounts.filter(account => !doomed.includes(account))
}

function hand(call: Call, account: Account): void {
  const { number } = call
  const known = notesOf(call, account)
  // The old count is compared and then raised: at 0 and 1 the change passes, at 2 it is refused.
  // Changes with another `effect_type` are not counted, as the first condition already fails.
  if (number('effect_type') === 2 && known.changesToday++ >= SAME_DAY_CHANGES)
    refuse(5, '今日修改次数已达上限')
  // Must run before the operator is overwritten. `accountsOf` falls back on the former operator,
  // so an account left without one stays visible; if there was no current operator, the older
  // entry is kept.
  account.formerOperator = account.operator || account.formerOperator
  account.operator = number('user_id')
}

/** The accounts that match the list's filters. "-1" or an empty value means all. */
function asked(call: Call, platform: PlatformId, fields: { word: string, operator: string }): Account[] {
  // The screens name their search and operator parameters differently, so `fields` carries the
  // names to read, not the values.
  const { text, number } = call
  const word = text(fields.word).trim()
  // An empty word matches every account. The order of `accountsOf`, largest first, is kept.
  return accountsOf(call, platform).filter(account =>
    (account.nickname + account.remark + account.uid).includes(word)
    && (number(fields.operator) <= 0 || account.operator === number(fields.operator))
    && (number('label') <= 0 || notesOf(call, account).labels.includes(number('label'))))
}

const state = (account: Account) => isValid(account) ? 1 : 2
/**
 * Takes the wanted state first and returns the test, ready for `filter`. Zero or a negative number
 * lets all accounts through.
 */
const isInState = (wanted: number) => (account: Account) => wanted <= 0 || state(account) === wanted
/**
 * 9999 stays "9999", while 12345 becomes "1.2w".
 */
const short = (count: number) => count < 10_000 ? String(count) : `${(count / 10_000).toFixed(1)}w`

// --- Douyin -----------------------------------------------------------------------------------

/** The products that the account could sell at a higher commission. */
const betterOf = ({ world }: Call, account: Account) => isValid(account) ? upgradableOf(world, account) : []

/**
 * Builds the flat record used by the list, the detail view and the replacement details, so the
 * totals agree among them. Fields for which the world holds no data are derived from id and level,
 * which keeps them the same from request to request.
 */
function douyinRecord(call: Call, account: Account) {
  // An incomplete account shows '0' as `author_id` and '-' as `douyin_uid` until `update_by_link`
  // marks it complete.
  const { isComplete, coopCode } = notesOf(call, account)
  // Empty for an expired account, so its product total, commission difference and rebate are all
  // 0.
  const better = betterOf(call, account)
  // Ten days ago, in seconds. The retry period derived from it ended five days ago; the service
  // fee period, for levels above 3, runs for another twenty days.
  const start = Math.floor(Date.now() / 1000) - 10 * 86_400
  return {
    site_info_id: account.id,
    author_id: isComplete ? account.uid : '0',
    open_id: `open-${account.id}`,
    nick_name: account.nickname,
    remark: account.remark,
    avatar_url: avatarOf(account.nickname),
    level: account.level,
    follower_count: account.followers,
    format_follower_count: short(account.followers),
    format_aweme_count: String(account.id % 400),
    auth_status: state(account),
    open_expires_in: isValid(account) ? Math.floor((Date.now() + account.validDays * DAY) / 1000) : 0,
    is_expires3: isValid(account) ? 0 : 1,
    import_status: account.id % 7 === 4 ? 3 : account.id % 7 === 2 ? 1 : 0,
    retry_start_time: start,
    retry_end_time: start + 5 * 86_400,
    total_product: better.length,
    commission_diff_display_amount_micros: better.reduce((sum, product) => sum + product.price * (product.bestRate - product.rate), 0),
    estimate_rebate: better.length * 5,
    official_service_fee_rate: account.level * 50 + 100,
    official_service_fee_period_start_at: account.level > 3 ? start : 0,
    official_service_fee_period_end_at: account.level > 3 ? start + 30 * 86_400 : 0,
    douyin_uid: isComplete ? `5${account.uid}` : '-',
    douyin_unique_id: `dy${account.uid}`,
    douyin_coop_code: coopCode,
    user_id: account.operator,
    user_nick: operatorOf(call, account)?.nickname ?? '',
    label: labelsOf(call, account),
  }
}

/**
 * Each comparator sorts downwards, matching 'desc', the one direction that the list accepts.
 */
const orders: Record<string, (a: Account, b: Account) => number> = {
  follower_count: (a, b) => b.followers - a.followers,
  level: (a, b) => b.level - a.level,
  // The accounts hold no date of authorisation. The days left take its place: more days left count
  // as authorised later.
  last_auth_time: (a, b) => b.validDays - a.validDays,
}

const douyin = {
  'GET /api/douyin_account/v1/account/all_total': call => ({ total: accountsOf(call, 8).length }),
  'GET /zevo/v3/site_info/get_site_list': takes({ page: int, 'page_method?': 2, 'paginate?': int, 'keywords?': words, 'scope?': text, 'only_valid?': 1, 'open_auth_status?': int, 'operation_user_id?': int, 'order_key?': ['last_auth_time', 'follower_count', 'level'], 'order_value?': 'desc', 'label?': idOrNone, 'can_replace?': [0, 1] }, (call) => {
    // 3 is not an authorisation state but asks for accounts with incomplete data, so it is handled
    // apart from `isInState`.
    const wanted = call.number('open_auth_status')
    // The order of the steps matters: sorting needs the accounts themselves, while `can_replace`
    // needs `total_product`, which exists only in the finished record.
    const rows = asked(call, 8, { word: 'keywords', operator: 'operation_user_id' })
      .filter(account => !call.number('only_valid') || isValid(account))
      .filter(account => wanted === 3 ? !notesOf(call, account).isComplete : isInState(wanted)(account))
      .sort(orders[call.text('order_key')] ?? orders.last_auth_time)
      .map(account => douyinRecord(call, account))
      .filter(row => !call.number('can_replace') || row.total_product)
    // With `scope` the same data goes out nested: the fields named here are lifted out of the
    // record, and whatever remains becomes `info_base`.
    return call.page<object>(call.text('scope')
      ? rows.map(({ official_service_fee_rate, official_service_fee_period_start_at, official_service_fee_period_end_at, auth_status, import_status, retry_start_time, retry_end_time, ...info_base }) => ({
          account_auth_status: { auth_status },
          info_base,
          order_import_progress: { import_status, retry_start_time, retry_end_time },
          official_service_fee_rate,
          official_service_fee_period_start_at,
          official_service_fee_period_end_at,
        }))
      : rows)
  }),
  'GET /zevo/account/v2/account_exception': takes({ platform: int }, call => accountsOf(call, call.number('platform') as PlatformId)
    .filter(account => !isValid(account))
    .map(({ nickname, followers, validDays }) => ({
      name: nickname,
      avatar_url: avatarOf(nickname),
      format_follower_count: short(followers),
      expires_in: Math.floor((Date.now() + validDays * DAY) / 1000),
    }))),
  'POST /zevo/account/v2/update_account_exception_pop': takes({ platform: 8, seven_day_auto_remind: [1, 2], today_day_auto_remind: [1, 2] }, () => null),
  'POST /api/douyin_author_cooperation/v1/rebate/satisfy_rebate_author': takes({ author_id: listOf(idOrNone) }, ({ list }) =>
    ({ list: list('author_id').map((author_id, index) => ({ author_id, is_satisfy: index % 2 === 0 })) })),
  'GET /zevo/account/v1/jingxuan/account_detail': takes({ site_info_id: id }, call => douyinRecord(call, accountWith(call, 8, call.number('site_info_id')))),
  'POST /applet/personal/deleteDou': takes({ site_id: int, 'check?': anything }, call => remove(call, 8, [call.number('site_id')])),
  'POST /applet/personal/edit_site_remark': takes({ id: int, remark: words }, (call) => {
    accountWith(call, 8, call.number('id')).remark = call.text('remark')
  }),
  'POST /v1/site/update': takes({ label: text, site_info_id: text }, (call) => {
    // The sent list replaces the old labels as a whole. The ids come as text and must become
    // numbers, or `labelsOf` would not find them.
    notesOf(call, accountWith(call, 8, call.number('site_info_id'))).labels = call.list('label').map(Number)
  }),
  'GET /v1/site/update_dy_info': takes({ id }, () => Response.json({ code: 1000, showMsg: '更新成功，稍后可见', data: null })),
  'POST /api/v1/jingXuan/update_collection_data': takes({ start_time: day, end_time: day, type: 'pay_time', status: 0, site_id: idOrNone, get_status: 1, radio: 1 }, () => Response.json({ code: 1000, showMsg: '订单正在采集中，请稍后查看', data: null })),
  'POST /zevo/account/v1/update_user': takes({ effect_type: [1, 2], date: '', site_id: id, 'user_id?': idOrNone, platform: 8 }, call => hand(call, accountWith(call, call.number('platform') as PlatformId, call.number('site_id')))),
  'POST /zevo/account/v1/jingxuan/update_account': takes({ site_info_id: text, douyin_coop_code: words }, (call) => {
    notesOf(call, accountWith(call, 8, call.number('site_info_id'))).coopCode = call.text('douyin_coop_code')
  }),
  'POST /api/douyin_account/v1/auth/update_by_link': takes({ site_info_id: text, link: words }, (call) => {
    notesOf(call, accountWith(call, 8, call.number('site_info_id'))).isComplete = true
  }),
  'POST /api/store/v1/store/get_replace_author_detail': takes({ open_id: text }, (call) => {
    // Undoes the `open-` prefix that `douyinRecord` adds: `open-70001` gives 70001.
    const account = accountWith(call, 8, Number(call.text('open_id').slice(5)))
    const [better] = betterOf(call, account)
    // Without a better offer the first product of the showcase is shown, and `is_can_replace` is
    // then false.
    const product = better ?? showcaseNow(call.world, account)[0]
    const { total_product, commission_diff_display_amount_micros, estimate_rebate } = douyinRecord(call, account)
    // An expired account gets an empty object even if its showcase has products, and so does one
    // without any product.
    return isValid(account) && product
      ? {
          product: { product_id: product.id, title: product.title, cover: product.cover, price: product.price, activity_goods_id: product.activityGoodsId },
          cos_ratio: rateOf(call.world, account, product),
          is_can_replace: !!better,
          commission_rate: product.bestRate,
          ad_commission_rate: product.adRate,
          total_product,
          commission_diff_display_amount_micros,
          estimate_rebate,
        }
      : {}
  }),
} satisfies Answers

// --- Kuaishou ---------------------------------------------------------------------------------

const idsOf = (call: Call) => call.list('ids').map(Number)

/**
 * `expires_in` repeats the state, 1 or 2, and is not a time. The list's filter of the same name
 * compares with these values, whereas `auth_expire` uses the name for a time in seconds.
 */
const kuaishouRecord = (call: Call, account: Account) => ({
  id: String(account.id),
  kuaishou_uid: account.uid,
  kuaishou_nickname: account.nickname,
  remark: account.remark,
  avatar_url: avatarOf(account.nickname),
  follower_count: account.followers,
  auth_status: state(account),
  auth_status_msg: isValid(account) ? '授权成功' : '授权异常',
  expires_in: state(account),
  user_id: account.operator,
  user_name: operatorOf(call, account)?.nickname ?? '',
  label: labelsOf(call, account),
})

const kuaishou = {
  'GET /api/kuaishou_account/v1/account/all_total': call => ({ total: accountsOf(call, 1).length }),
  'POST /api/kuaishou_account/v1/account/list': takes({ 'page?': int, 'cursor?': text, page_method: [1, 2], page_size: int, 'expires_in?': text, group_id: -1, 'label?': idOrNone, 'user_id?': idOrNone, 'word_q?': words, 'order_key?': text, 'order_value?': 'desc', 'order_by?': '' }, call => call.page(asked(call, 1, { word: 'word_q', operator: 'user_id' })
    .filter(isInState(call.number('expires_in')))
    .map(account => kuaishouRecord(call, account)))),
  'GET /api/kuaishou_account/v1/account/auth_expire': (call) => {
    // Expired accounts have no days left, so the times below lie at or before the present.
    const expired = accountsOf(call, 1).filter(account => !isValid(account))
    return { expire_num: expired.length, expire_list: expired.map(({ nickname, validDays }) => ({ nick_name: nickname, expires_in: Math.floor((Date.now() + validDays * DAY) / 1000) })) }
  },
  'GET /api/kuaishou_account/v1/account/detail': takes({ id }, call => kuaishouRecord(call, accountWith(call, 1, call.number('id')))),
  'POST /api/kuaishou_account/v1/account/update_remark': takes({ id, remark: words }, (call) => {
    accountWith(call, 1, call.number('id')).remark = call.text('remark')
  }),
  'POST /api/kuaishou_account/v1/account/update_label': takes({ label_ids: listOf(id), ids: listOf(text), word_type: 'label' }, (call) => {
    // Each account gets its own array of numbers in place of its former labels, so a later change
    // to one doesn't touch the others.
    for (const id of idsOf(call))
      notesOf(call, accountWith(call, 1, id)).labels = call.list('label_ids').map(Number)
  }),
  'POST /api/kuaishou_account/v1/account/update_user': takes({ effect_type: [1, 2], ids: listOf(int), 'user_id?': idOrNone }, call => idsOf(call).forEach(id => hand(call, accountWith(call, 1, id)))),
  'POST /api/kuaishou_account/v1/account/update_account_info': takes({ ids: listOf(id) }, () => null),
  'POST /api/kuaishou_account/v1/account/update_account_order': takes({ 'ids?': listOf(id), 'id?': id, start_time: int, end_time: int }, () => null),
  'POST /api/kuaishou_account/v1/account/delete_account': takes({ ids: listOf(id) }, call => remove(call, 1, idsOf(call))),
} satisfies Answers

// --- WeChat talents ---------------------------------------------------------------------------

/** The account may also fill its showcase, not only report its orders. */
const hasWindow = (account: Account) => account.followers > 10_000

/**
 * Accounts above level 3 have a proper app id and a `carrying_goods_id`; the rest get a `TEMP_` id
 * and an empty text. `user_info` is missing altogether if there is no operator, as spreading
 * undefined adds nothing.
 */
const weixinRecord = (call: Call, account: Account) => ({
  id: account.id,
  account_id: account.id,
  talent_appid: account.level > 3 ? `wx${account.uid}` : `TEMP_${account.id}`,
  nickname: account.nickname,
  avatar: avatarOf(account.nickname),
  remark: account.remark,
  auth_status: state(account),
  window_auth_status: hasWindow(account) ? 1 : 2,
  carrying_goods_id: account.level > 3 ? `sph${account.uid}` : '',
  ...operatorOf(call, account) && { user_info: { user_id: account.operator, user_name: operatorOf(call, account)!.nickname } },
  label: labelsOf(call, account),
})

const weixin = {
  'GET /api/weixin_talent_saas/v1/account/all_total': call => ({ total: accountsOf(call, 10).length }),
  'POST /api/weixin_talent_saas/v1/account/list': takes({ page_method: [1, 2], page_size: int, 'page?': int, 'cursor?': text, 'word_type?': '', 'word_q?': words, 'account_company_id?': id, 'auth_status?': [1, 2], 'window_auth_status?': [1, 2], 'user_id?': id, 'label?': id }, (call) => {
    // The records use the account's own id as company id, so this picks out a single account; 0
    // keeps them all.
    const one = call.number('account_company_id')
    // The window state is worked out in the record, so that filter has to follow the mapping. It
    // still precedes `call.page`, so that pages are cut from the final list.
    return call.page(asked(call, 10, { word: 'word_q', operator: 'user_id' })
      .filter(account => (!one || account.id === one) && isInState(call.number('auth_status'))(account))
      .map(account => weixinRecord(call, account))
      .filter(row => !call.number('window_auth_status') || row.window_auth_status === call.number('window_auth_status')))
  }),
  'GET /api/weixin_talent_saas/v1/account/auth_expire': (call) => {
    const accounts = accountsOf(call, 10)
    const expired = accounts.filter(account => !isValid(account))
    // `expire_num` also counts valid accounts without window rights, so it can exceed the length
    // of `expire_list`. Of three accounts, one expired and one valid with 8,000 followers, it
    // gives 2 while the list has one entry.
    return {
      total_num: accounts.length,
      expire_num: accounts.filter(account => !isValid(account) || !hasWindow(account)).length,
      expire_list: expired.map(({ nickname, validDays }) => ({
        nickname,
        avatar: avatarOf(nickname),
        expires_in: Math.floor((Date.now() + validDays * DAY) / 1000),
      })),
    }
  },
  'POST /api/weixin_talent_saas/v1/account/update_user': takes({ effect_type: [1, 2], ids: listOf(id), user_id: text }, call => idsOf(call).forEach(id => hand(call, accountWith(call, 10, id)))),
  'POST /api/weixin_talent_saas/v1/account/update_label': takes({ ids: listOf(id), label_ids: listOf(id) }, (call) => {
    for (const id of idsOf(call))
      notesOf(call, accountWith(call, 10, id)).labels = call.list('label_ids').map(Number)
  }),
  'POST /api/weixin_talent_saas/v1/account/update_remark': takes({ id, remark: words }, (call) => {
    accountWith(call, 10, call.number('id')).remark = call.text('remark')
  }),
  'POST /api/weixin_talent_saas/v1/account/update_account_info': takes({ id }, () => null),
  'POST /api/weixin_talent_saas/v1/order/pull_historical_orders': takes({ account_company_id: id, time: listOf(int) }, () => null),
  'POST /api/weixin_talent_saas/v1/account/delete': takes({ ids: listOf(id) }, call => remove(call, 10, idsOf(call))),
} satisfies Answers

const sharedAnswers = {
  'GET /zevo/api/common/index_filter_list': ({ world, user }) => {
    // The user's own company without deleted people; the user is part of the list too.
    const staff = world.people
      .filter(person => person.company_id === user.company_id && !person.is_delete)
      .map(({ id, nickname }) => ({ id, nickname, avatar_url: avatarOf(nickname) }))
    // Both keys get the same list, so people who left the company don't appear under
    // `user_left_list`.
    return { all_user_list: staff, user_left_list: staff }
  },
  'GET /v1/attribute/label': takes({ pid: 8 }, () => labels),
  'GET /zevo/attribute/v1/label_list': takes({ pid: 8 }, () => labels),
  'GET /zevo/account/v1/get_today_extract_num': takes({ platform: [1, 8, 10], ids: text }, (call) => {
    // Despite its plural name, `ids` is read as one number here.
    const account = accountWith(call, call.number('platform') as PlatformId, call.number('ids'))
    // A refused change raises the count as well, so it can reach 3 and the difference -1;
    // `Math.max` keeps the answer at 0.
    return Math.max(SAME_DAY_CHANGES - notesOf(call, account).changesToday, 0)
  }),
} satisfies Answers

/**
 * If two groups held the same path, the later one would silently win, so the paths must stay
 * distinct.
 */
export default { ...douyin, ...kuaishou, ...weixin, ...sharedAnswers } satisfies Answers
