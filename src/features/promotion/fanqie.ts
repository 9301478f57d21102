import type { Read } from '@/core/requests/answer'
import { number, optional, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { showToast } from '@/runtime/feedback'
import { buildQuery } from '@/runtime/query'
import { ProjectSource } from './codes'
import { toPositiveIdString } from './ids'

/** Vouchers of 番茄 belong to the account that was bound when they were applied for. */

// --- Vouchers ---------------------------------------------------------------------------------

export const FANQIE_BINDING_CHANGED_TEXT = '番茄账号绑定已变更，该记录无法继续回填或更新状态'

interface FanqieFields {
  p_from?: unknown
  record_source?: unknown
  /** 1: of the account that is bound now, 2: of an earlier one. */
  fanqie_account_state?: unknown
  can_refill?: unknown
  fanqie_keyword_id?: unknown
  fanqie_binding_version?: unknown
}

export const isFanqieRecord = (record: FanqieFields, source: unknown = record.p_from): boolean =>
  Number(source) === ProjectSource.FANQIE || record.record_source === 'fq'

const idsOf = ({ fanqie_keyword_id, fanqie_binding_version }: FanqieFields) =>
  ({ fanqieKeywordId: toPositiveIdString(fanqie_keyword_id), fanqieBindingVersion: toPositiveIdString(fanqie_binding_version) })
const hasIds = (record: FanqieFields) => Object.values(idsOf(record)).every(Boolean)

/** Whether 番茄 allows works to be reported for it. */
export const canRefillRecord = (record: FanqieFields, source?: unknown): boolean =>
  !isFanqieRecord(record, source) || (Number(record.fanqie_account_state) === 1 && record.can_refill === true && hasIds(record))

/** Empty when no reason against reporting is known. */
export function getRefillBlockReason(record: FanqieFields, source?: unknown): string {
  const state = Number(record.fanqie_account_state)
  if (!isFanqieRecord(record, source) || state === 1)
    return ''
  return state === 2 ? `历史账号：${FANQIE_BINDING_CHANGED_TEXT}` : '暂未确认该记录属于当前番茄账号，无法回填，请核对账号及记录'
}

/** The fields that the reporting page needs, as a query. */
export const fanqieRefillQuery = (record: FanqieFields, source?: unknown): string =>
  isFanqieRecord(record, source) && hasIds(record) ? buildQuery(idsOf(record)) : ''

// --- The account ------------------------------------------------------------------------------

export enum FanqieBindingStatus {
  UNKNOWN = 0,
  UNBOUND = 1,
  MISMATCH = 2,
  PASSWORD_REQUIRED = 3,
  ACTIVE = 4,
  INVALID = 5,
}

const registration = record({
  registered: optional(value => value === true ? true : value === false ? false : undefined),
  binding_status: number,
  binding_version: text,
  phone: text,
})
export type FanqieRegistration = Read<typeof registration>

export const checkFanqieRegistered = (): Promise<FanqieRegistration> =>
  requestV3({ url: '/api/monetize_traffic/v1/fanqie/fq_check_registered', ignoreDefaultErrorToast: true, read: registration })

async function syncFanqieOfficialRecords(vqr_pids: readonly string[]): Promise<void> {
  const { registered } = await checkFanqieRegistered()
  if (registered === undefined)
    throw new Error('番茄账号信息获取失败，请稍后重试')
  if (registered)
    await requestV3({ url: '/api/monetize_traffic/v1/fanqie/sync_official_records', method: 'POST', payload: { vqr_pids }, ignoreDefaultErrorToast: true })
}

const running = new Map<string, Promise<void>>()

/** Synchronises what happened on 番茄's own pages, for all projects when none is named. Calls during a run wait for that run. Never rejects. */
export function syncOfficialRecordsOnce(projectIds: readonly string[] = []): Promise<void> {
  const key = projectIds.join()
  const run = running.get(key) ?? syncFanqieOfficialRecords(projectIds)
    .catch(() => showToast('部分数据同步失败，请稍后重试'))
    .finally(() => running.delete(key))
  running.set(key, run)
  return run
}
