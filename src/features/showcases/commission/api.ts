import type { Read } from '@/core/requests/answer'
import { key, listOf, number, optional, patchOf, record, text } from '@/core/requests/answer'
import { askV2, requestV3 } from '@/core/requests/request'
import { goodsWith } from '@/trade/goods/goods-record'

const STORE = '/api/store/v1'

// --- Past upgrades ----------------------------------------------------------------------------

/** Rates in hundredths of a percent. All other fields are kept, because the rates of advertised sales are read from them. */
const upgradedGoods = goodsWith(patchOf({ cover: text, title: text, origin_commission_rate: number }))
const upgradeGroup = record({ product_id: key, link: text, list: listOf(upgradedGoods) })
const upgrade = record({
  author: patchOf({ avatar: text, nickname: text }),
  created_at: text,
  operator: patchOf({ nickname: text }),
  cnt: number,
  products: listOf(upgradeGroup),
})
/** One run for one account; the goods of a group share a link. */
export type UpgradeLogRecord = Read<typeof upgrade>
export type UpgradeLogGroup = Read<typeof upgradeGroup>

export const listUpgrades = (payload: { author_id: (string | number)[], cursor: string }) => requestV3({
  url: `${STORE}/task/handle_task_history_record`,
  method: 'POST',
  payload: { ...payload, past_days: 2, page_size: 10 },
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(upgrade), next_cursor: text }),
})

// --- Coming commission cuts -------------------------------------------------------------------

const reducedAccount = record({
  author_id: text,
  avatar: text,
  nickname: text,
  total_goods: number,
  /** How many of these sell well and will have a lower commission. */
  commission_reduce_goods: number,
  /** Unix seconds of the check. */
  clean_date: number,
})

export const listReducedAccounts = (page: number) => requestV3({
  url: `${STORE}/store/list_company_commission_reduce_accounts`,
  payload: { page, page_size: 10 },
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(reducedAccount), total: optional(number) }),
})

// --- The white list ---------------------------------------------------------------------------

/** `product_id` is the typed text with ids and links; the back end splits it. */
export const addToWhiteList = (payload: { author_id: (string | number)[], product_id: string }) => requestV3({
  url: `${STORE}/store/add_white_list_product`,
  method: 'POST',
  payload,
  read: record({ success_num: number, fail_num: number, fail_reason: value => Array.isArray(value) ? value.map(text).join('；') : text(value) }),
})

// --- The company's automatic upgrade ----------------------------------------------------------

/** 1 on, 2 off, 3 on for some accounts. */
export const getCompanyAutoUpgrade = () => requestV3({
  url: '/api/user/v1/company/my_auto_commission',
  ignoreDefaultErrorToast: true,
  read: record({ company_auto_commission: number }),
})

export const setCompanyAutoUpgrade = (payload: { company_auto_commission: 1 | 2 }) =>
  requestV3({ url: '/api/user/v1/company/set_my_auto_commission', method: 'POST', payload, ignoreDefaultErrorToast: true })

// --- The check --------------------------------------------------------------------------------

/** The back end sends records or only ids. */
export const countShowcaseAccounts = async (): Promise<number> =>
  (await askV2({ url: '/zevo/v1/shopcase/douyin_uid_list', read: listOf(account => account) })).length
