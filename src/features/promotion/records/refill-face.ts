/*
 * Brings reported works from differently shaped answers into one card shape, `RefillFace`.
 * `myRefillFace` converts records that were already read, while the works of one voucher go
 * through a `RefillSource`, which bundles path, filter names, tabs and reader. `refillSource`
 * picks that bundle by the project's source, and `listVoucherRefills` posts the filter and runs
 * the bundle's reader on each entry. The label tables in `refillStates` feed both the tabs and the
 * states on the cards.
 */
import type { State } from '../codes'
import type { MyRefill } from '../vouchers'
import type { LooseRecord } from '../web-records'
import type { Reader } from '@/core/requests/answer'
import type { PageAnswer } from '@/ui/lists/paged-list'
import { fields, listOf, number, orNone, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { getPromotionPlatformName, ProjectSource, refillStates } from '../codes'
import { getRefillBlockReason } from '../fanqie'
import { formatTimestamp } from '../times'
import { formatDouyinAccountText, isDouyinAccountRecord } from '../web-records'

/** The data on the card of a reported work. */
export interface RefillFace {
  id: string
  title: string
  /**
   * Left out by `myRefillFace`; the readers for one voucher's works set it.
   */
  kind?: string
  state: State
  project?: { name: string, icon: string }
  platform: string
  account: string
  time: string
  link: string
  /** Why its 番茄 account doesn't allow changes; empty when it does. */
  blocked: string
  /** Why it was refused. */
  remark: string
}

const stateIn = (states: Readonly<Record<number, State>>, status: number): State => states[status] ?? { text: '--' }

/**
 * The source is put before the record id so that equal ids from two sources stay apart: source
 * 'fq' with id 5 gives 'fq-5'. The state is looked up in the `zhihu` table whatever the source.
 */
export const myRefillFace = (refill: MyRefill): RefillFace => ({
  id: `${refill.record_source || 'unknown'}-${refill.record_id}`,
  title: refill.apply_code,
  state: stateIn(refillStates.zhihu, refill.status),
  project: refill.project,
  platform: refill.platform.platform_name,
  account: refill.account.account_name,
  time: formatTimestamp(refill.refill_at),
  link: refill.refill_link,
  blocked: getRefillBlockReason(refill),
  remark: '',
})

/** What an empty list says. The works may stand under another state. */
export const noRefills = ({ label, value }: { label: string, value: number }): string => `暂无${value ? `${label}的` : ''}回填记录~`

// --- The works of one voucher, as each source lists them --------------------------------------

const common = record({ record_id: orNone(text), id: orNone(text), qr_code: text, keyword: text, status: number, submit_status: number, account_name: text, created_at: text, refill_url: text, remark: text })
/**
 * Null, arrays and plain values become an empty object, so reading a property of the result can't
 * throw.
 */
const part = (value: unknown): LooseRecord => typeof value === 'object' && value && !Array.isArray(value) ? value as LooseRecord : {}
const first = (value: unknown): unknown => Array.isArray(value) ? value[0] as unknown : undefined

/**
 * Takes the first truthy candidate, so the order of the list is the order of preference. Digits
 * are looked up as a platform number and other text is shown as it stands: [undefined, 0, '12']
 * looks up '12'.
 */
function platformName(candidates: unknown[]): string {
  const platform = String(candidates.find(Boolean) ?? '').trim()
  return /^\d+$/.test(platform) ? getPromotionPlatformName(platform) : platform
}

/**
 * The platform is taken from the raw value, because `common` doesn't read the nested `account`.
 * Without either id, the link serves as the id.
 */
const codeFace: Reader<RefillFace> = (value) => {
  const refill = common(value)
  return {
    id: refill.record_id || refill.id || refill.refill_url,
    title: refill.qr_code,
    kind: '推广码',
    state: stateIn(refillStates.code, refill.status),
    platform: platformName([part(fields(value).account).platform]),
    account: refill.account_name,
    time: formatTimestamp(refill.created_at),
    link: refill.refill_url,
    blocked: '',
    remark: refill.remark,
  }
}

/**
 * Reads the same entry twice: `common` gives the shared fields in fixed types, and `whole` keeps
 * the loose record that the account and block checks need.
 */
const keywordFace = (source: ProjectSource): Reader<RefillFace> => (value) => {
  const refill = common(value)
  const whole = fields(value)
  const account = part(whole.account)
  const isZhihu = source === ProjectSource.ZHIHU
  const isAccount = isDouyinAccountRecord(whole)
  // The platform may come as a list under either spelling; only its first element is used, and
  // anything but a list counts as missing.
  const published = [first(whole.promote_platform), first(whole.promotePlatform)]
  // The two status fields are tried in opposite order: with status 2 and submit_status 3, Zhihu
  // shows state 2 and the others state 3. A 0 in the preferred field gives way to the other field.
  // The platform candidates differ too: published platforms lead for Zhihu, the account's platform
  // for the rest.
  return {
    id: refill.record_id || refill.id || refill.refill_url,
    title: isAccount ? formatDouyinAccountText(whole) : refill.keyword,
    kind: isZhihu && isAccount ? '账号' : '关键词',
    state: isZhihu ? stateIn(refillStates.zhihu, refill.status || refill.submit_status) : stateIn(refillStates.keyword, refill.submit_status || refill.status),
    platform: platformName(isZhihu
      ? [...published, whole.publish_platform, whole.publishPlatform, whole.platform, account.platform]
      : [account.platform, ...published, whole.platform]),
    account: formatDouyinAccountText(whole) || text(account.account_name) || refill.account_name,
    time: formatTimestamp(refill.created_at),
    link: refill.refill_url,
    blocked: getRefillBlockReason(whole, source),
    remark: refill.remark,
  }
}

interface RefillSource {
  path: string
  /** The filters under this source's parameter names. */
  query: (filter: { project: string, status: number, word: string }) => object
  /** In the order of the tabs. */
  tabs: readonly { label: string, value: number }[]
  read: Reader<RefillFace>
}

/**
 * The value 0 is also what makes `noRefills` leave the state's label out of its text.
 */
const all = { label: '全部', value: 0 }
/**
 * Labels come from the state table, so a tab and the cards under it use the same words. Each
 * number must exist in the table; a missing one would throw while the module loads.
 */
const tabsOf = (states: Readonly<Record<number, State>>, ...numbers: number[]) => numbers.map(value => ({ label: states[value]!.text, value }))

/** Sources without a list of their own use the list of the codes, with fewer states. */
const otherTabs = [all, ...tabsOf(refillStates.keyword, 2, 3)]
const codes: RefillSource = {
  path: 'rentuibang/get_refill_list',
  query: ({ project, status, word }) => ({ vqr_pid: project, status, qr_code: word }),
  tabs: [all, ...tabsOf(refillStates.code, 1, 2, 3)],
  read: codeFace,
}
/**
 * The readers and tabs are built once, when the module loads. 番茄 has no tab for all states, so its
 * lowest filter value is 2.
 */
const sources: Partial<Record<number, RefillSource>> = {
  [ProjectSource.RENTOUBAN]: codes,
  [ProjectSource.FANQIE]: {
    path: 'fanqie/get_fanqie_refill_list',
    query: ({ project, status, word }) => ({ f_time_type: 'created_at', f_vqr_pid: project, f_status: status, keyword: word }),
    tabs: tabsOf(refillStates.keyword, 2, 3),
    read: keywordFace(ProjectSource.FANQIE),
  },
  [ProjectSource.ZHIHU]: {
    path: 'qingfengyun/get_refill_list',
    query: ({ project, status, word }) => ({ q_vqr_pid: project, f_status: status, keyword: word }),
    tabs: [all, ...tabsOf(refillStates.zhihu, 1, 2, 3)],
    read: keywordFace(ProjectSource.ZHIHU),
  },
  [ProjectSource.QIMAO]: {
    path: 'qimao/get_refill_list',
    query: ({ project, status, word }) => ({ vqr_pid: project, status, keyword: word }),
    tabs: otherTabs,
    read: keywordFace(ProjectSource.QIMAO),
  },
}
/**
 * An unlisted source keeps the path and parameter names of `codes`, so its search word is sent as
 * `qr_code`, though its entries are read as keywords.
 */
export const refillSource = (source: number): RefillSource =>
  sources[source] ?? { ...codes, tabs: otherTabs, read: keywordFace(ProjectSource.OTHER) }

/**
 * The source's filter is spread last, so a parameter it shared with the paging values would
 * replace them.
 */
export const listVoucherRefills = ({ path, query, read }: RefillSource, filter: Parameters<RefillSource['query']>[0], cursor: string): Promise<PageAnswer<RefillFace>> => requestV3({
  url: `/api/monetize_traffic/v1/${path}`,
  method: 'POST',
  payload: { page_method: 1, page_size: 20, cursor, ...query(filter) },
  read: record({ list: listOf(read), next_cursor: text }),
})
