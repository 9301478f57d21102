import type { AccountChange } from './operations'
import { PromotionPlatform } from '../codes'
import { isUint64Text } from '../ids'
import { isLocalAccountPlatform } from './platform-accounts'

/** The fields of an account that the user fills in. */
export interface AccountForm {
  unique_id: string
  nick_name: string
  avatar_url: string
  follower_count: string
}

/** Platforms whose accounts are found by the link of their homepage. */
export const parseService: Partial<Record<PromotionPlatform, 'xiaohongshu' | 'bilibili'>> = {
  [PromotionPlatform.XIAOHONGSHU]: 'xiaohongshu',
  [PromotionPlatform.BILIBILI]: 'bilibili',
}

/** The labels of the fields. */
export function fieldNames(platform: PromotionPlatform, name: string) {
  const isLocal = isLocalAccountPlatform(platform)
  return { id: isLocal ? `${name}账号` : '账号ID', name: isLocal ? `${name}昵称` : '账号名称' }
}

/**
 * Why it can't be saved; empty when it can. `before`: the data of an account that exists. Its id can't be changed, and
 * like its name it may be unknown: a new picture can be saved all the same.
 */
export function accountProblem(platform: PromotionPlatform, name: string, { unique_id, nick_name, follower_count }: AccountForm, before?: AccountForm): string {
  const isLocal = isLocalAccountPlatform(platform)
  const names = fieldNames(platform, name)
  const lacksId = !before && !unique_id.trim()
  if (lacksId || (!nick_name.trim() && (isLocal || before?.nick_name !== '')))
    return isLocal || before ? `请填写${lacksId ? names.id : names.name}` : '请填写账号ID和账号名称'
  if (!before && platform === PromotionPlatform.QQ && !/^\d+$/.test(unique_id.trim()))
    return 'QQ账号仅支持数字'
  const isCount = isLocal ? isUint64Text(follower_count) : /^\d+$/.test(follower_count)
  return follower_count && !isCount ? `${isLocal ? '微博粉丝数量' : ''}请输入非负整数` : ''
}

/** The count in the back end's format; one that needs 64 bits stays a text. */
function followerCount(platform: PromotionPlatform, typed: string): string | number {
  if (platform === PromotionPlatform.QQ)
    return '0'
  return isLocalAccountPlatform(platform) ? typed || '0' : Number(typed)
}

export const baseDataOf = (platform: PromotionPlatform, form: AccountForm) =>
  ({ nick_name: form.nick_name.trim(), avatar_url: form.avatar_url, follower_count: followerCount(platform, form.follower_count) })

/** The changes of an account; base data are left out when they are the same. */
export function updateOf(platform: PromotionPlatform, account_id: string, snap: string, form: AccountForm, before: AccountForm): AccountChange {
  const [now, then] = [baseDataOf(platform, form), baseDataOf(platform, before)]
  const isLinked = platform === PromotionPlatform.DOUYIN || platform === PromotionPlatform.KUAISHOU
  const isSame = JSON.stringify(now) === JSON.stringify(then)
  const { follower_count, ...names } = now
  return {
    platform,
    account_id,
    snap,
    ...!isLinked && !isSame && names,
    ...!isLinked && !isSame && platform !== PromotionPlatform.QQ && { follower_count },
  }
}
