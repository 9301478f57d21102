import type { PublishedWork } from '../../keyword-sources'
import type { LooseRecord } from '../../web-records'
import type { SelectedPromotionAccount } from '../pickers/selected-account'
import type { Read } from '@/core/requests/answer'
import dayjs from 'dayjs'
import { key, listOf, number, optional, orNone, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { followerCount } from '../../accounts/platform-accounts'
import { PromotionPlatform } from '../../codes'
import { promotionPlatformIcon } from '../../settings'
import { formatTimestamp } from '../../times'

/** Published works that are reported for a keyword. */

const PROMOTE = '/api/monetize_traffic/v1/promote/'

// --- Kinds of material ------------------------------------------------------------------------

const materialType = record({ material_type_id: key, material_type: text, work_type: number })
export type MaterialType = Read<typeof materialType>

export async function getProjectMaterialTypeOptions(vqr_project_id: string): Promise<MaterialType[]> {
  const { list } = await requestV3({
    url: `${PROMOTE}get_project_material_type_options`,
    payload: { vqr_project_id },
    ignoreDefaultErrorToast: true,
    read: record({ list: listOf(materialType) }),
  })
  return list.filter(({ material_type_id, material_type }) => material_type_id && material_type)
}

// --- Works ------------------------------------------------------------------------------------

type Platform = PublishedWork['platform']
type Account = PublishedWork['account']

export interface BackfillWork {
  id: number
  /** The link, or a text that a platform shares with the link in it. */
  link: string
  platform?: Platform
  account?: Account
  /** As the back end sends it, or a day; empty: unknown. */
  publishTime: string
  material?: MaterialType
}

/** The works of one tab. */
export interface ReportedWorks {
  /** Complete works. */
  works: BackfillWork[]
  /** Works that were started but aren't complete; sending without them would lose the input. */
  gaps: BackfillWork[]
}

/** The web address in a text that another app shares; empty without one. */
export const addressIn = (text: string): string => /https?:\/\/[\w.~:/?#[\]@!$&'()*+,;=%-]+/i.exec(text)?.[0] ?? ''

/** When a link finds too few details, users often enter the same work by hand: only that entry is kept. */
export function withoutDescribed({ works, gaps }: ReportedWorks, described: ReportedWorks): ReportedWorks {
  const addresses = new Set([...described.works, ...described.gaps].map(({ link }) => addressIn(link)).filter(Boolean))
  const isLeft = ({ link }: BackfillWork) => !addresses.has(addressIn(link))
  return { works: works.filter(isLeft), gaps: gaps.filter(isLeft) }
}

let lastId = 0
export const createWork = (): BackfillWork => ({ id: ++lastId, link: '', publishTime: '' })

export const platformOf = (platform_id: PromotionPlatform, platform_name: string, icon = ''): Platform =>
  ({ platform_id, platform_name, icon: icon || promotionPlatformIcon(platform_id) })

export const accountOf = ({ account_id, nick_name, avatar, fans_count, douyin_uid, sec_uid, unique_id }: SelectedPromotionAccount): Account =>
  ({ account_id, account_name: nick_name, avatar, follower_count: fans_count, douyin_uid, sec_uid, unique_id })

export const unknownAccount: Account = { account_id: '', account_name: '', avatar: '', follower_count: 0, douyin_uid: '', sec_uid: '', unique_id: '' }

const smartInfo = record({
  platform: optional(record({ icon: text, platform_name: text, platform_id: number })),
  account: optional(record({ account_id: orNone(text), account_name: text, avatar: text, follower_count: followerCount, douyin_uid: orNone(text), sec_uid: text, unique_id: text })),
  push_time: orNone(text),
})

/** The details that the back end finds by a link. */
export type SmartRefillInfo = Pick<BackfillWork, 'platform' | 'account' | 'publishTime'>
export async function getSmartRefillInfo(refill_link: string): Promise<SmartRefillInfo> {
  const { platform, account, push_time } = await requestV3({
    url: `${PROMOTE}get_smart_refill_info`,
    method: 'POST',
    payload: { refill_link },
    ignoreDefaultErrorToast: true,
    read: smartInfo,
  })
  return {
    platform: platform && platformOf(platform.platform_id || PromotionPlatform.DOUYIN, platform.platform_name, platform.icon),
    account,
    publishTime: push_time,
  }
}

// --- Sending them -----------------------------------------------------------------------------

/** Seconds or ms as the back end sent it; a day by its beginning; 0: unknown. */
const timeOf = (given: string) => /^\d+$/.test(given) ? Number(given) : dayjs(given).unix() || 0

export const publishedWork = ({ link, platform, account, publishTime, material }: BackfillWork): PublishedWork => ({
  refill_link: link,
  platform: platform ?? platformOf(PromotionPlatform.DOUYIN, ''),
  push_time: timeOf(publishTime),
  account: account ?? unknownAccount,
  material_type_id: material?.material_type_id,
})

const workTypes: Readonly<Record<number, string>> = { 1: '图文', 2: '视频' }

/** A work in the format of web platforms with books. */
export const webWork = ({ link, platform, account, publishTime, material }: BackfillWork) => ({
  workType: (material && (workTypes[material.work_type] ?? Object.values(workTypes).find(type => type === material.material_type.trim()))) ?? '',
  workUrl: link,
  publishPlatform: platform?.platform_name ?? '',
  accountId: account?.account_id.trim() ?? '',
  accountNickname: account?.account_name ?? '',
  playCount: 0,
  publishDate: timeOf(publishTime) ? formatTimestamp(timeOf(publishTime)) : publishTime,
  material_type_id: material?.material_type_id,
  material_type: material?.material_type.trim(),
} satisfies LooseRecord)
