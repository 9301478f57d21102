import type { WebPlatformField } from '../../form-rows'
import type { LooseRecord } from '../../web-records'
import type { Query } from '@/runtime/types'
import dayjs from 'dayjs'
import { ProjectSource, PromotionPlatform, promotionPlatformOptions } from '../../codes'
import { checkFanqieRegistered, FANQIE_BINDING_CHANGED_TEXT, FanqieBindingStatus } from '../../fanqie'
import { canonicalFieldKey } from '../../form-rows'
import { toPositiveIdString } from '../../ids'
import { formatTimestamp } from '../../times'
import { extractRecordFields, formatDouyinAccountText, isBlank } from '../../web-records'

/** The voucher that works are reported for, read from the page's address. */
export interface ReportedVoucher {
  projectId: string
  source: number
  /** The keyword, or the id of the record at a web platform. */
  keyword: string
  /** Where works may be published. */
  platforms: typeof promotionPlatformOptions
  /** The earliest date of a work, in ms. */
  firstDay: number
  /** For web platforms: the platform's id, the id of the record there, and the record's values under our names. */
  webPlatformId: string
  keywordRecordId: string
  context: LooseRecord
  fanqie: { fanqie_keyword_id: string, fanqie_binding_version: string }
}

function parsed(json: string): unknown {
  try {
    return JSON.parse(json)
  }
  catch {
    return undefined
  }
}

/** "[1,2]" or "1,2"; Douyin when there are none. */
function platformsOf(given: string): ReportedVoucher['platforms'] {
  const list = parsed(given)
  const ids = (Array.isArray(list) ? list : given.split(',')).map(Number)
  const allowed = promotionPlatformOptions.filter(({ id }) => ids.includes(id))
  return allowed.length ? allowed : promotionPlatformOptions.filter(({ id }) => id === PromotionPlatform.DOUYIN)
}

export function readReportedVoucher(options: Query): ReportedVoucher {
  const { id = '', keywordName = '', keyWordReviewAt, promotePlatform = '', pFrom, qfyWebApplyContext = '' } = options
  const reviewed = dayjs(formatTimestamp(keyWordReviewAt))
  const context = parsed(qfyWebApplyContext)
  return {
    projectId: id,
    source: Number(pFrom) || ProjectSource.FANQIE,
    keyword: keywordName,
    platforms: platformsOf(promotePlatform),
    firstDay: (reviewed.isValid() ? reviewed : dayjs().subtract(1, 'year')).valueOf(),
    webPlatformId: options.qfyWebPlatformId || options.qfy_web_platform_id || '',
    keywordRecordId: options.keywordRecordId || options.keyword_record_id || '',
    context: extractRecordFields(typeof context === 'object' && context && !Array.isArray(context) ? context as LooseRecord : {}),
    fanqie: { fanqie_keyword_id: toPositiveIdString(options.fanqieKeywordId), fanqie_binding_version: toPositiveIdString(options.fanqieBindingVersion) },
  }
}

/** Why no work can be reported for this voucher; empty when it can. */
export const voucherProblem = ({ source, fanqie }: ReportedVoucher): string =>
  source === ProjectSource.FANQIE && !Object.values(fanqie).every(Boolean) ? '记录关联信息不完整，请从推广记录重新进入回填' : ''

/** 番茄 accepts works only from the account that applied for the keyword; empty while that account is still bound. */
export async function fanqieProblem({ fanqie }: ReportedVoucher): Promise<string> {
  const { registered, binding_status, binding_version } = await checkFanqieRegistered()
  if (!registered || binding_status !== FanqieBindingStatus.ACTIVE)
    return '番茄账号绑定无效，请返回项目详情重新绑定'
  return toPositiveIdString(binding_version) === fanqie.fanqie_binding_version ? '' : FANQIE_BINDING_CHANGED_TEXT
}

/** The name that users know it by. */
export function voucherCaption({ context, keyword }: ReportedVoucher, isAccount: boolean): [label: string, value: string] {
  if (!isAccount)
    return ['关键词', keyword]
  const { douyinNickname, accountNickname, douyinUniqueId, douyinUid } = context
  const label = douyinNickname || accountNickname ? '账号昵称' : douyinUniqueId ? '抖音号' : douyinUid ? '抖音UID' : '账号信息'
  return [label, formatDouyinAccountText(context) || keyword]
}

/** The voucher's answer to a question about a work. */
export function knownAnswer({ context, keyword }: ReportedVoucher, field: Pick<WebPlatformField, 'key'>): unknown {
  // Elsewhere `accountNickname` means the name on Douyin; a record has both names.
  const name = /^account_?nickname$/i.test(field.key.trim()) ? 'accountNickname' : canonicalFieldKey(field)
  if (!isBlank(context[name]))
    return context[name]
  if (name === 'douyinUid')
    return context.credential || keyword
  return name === 'credential' || name === 'keyword' ? keyword : undefined
}
