import type { Upgrade } from './views'
import { getJingxuanAccountDetail } from '@/core/api/accounts'

/** The account's author id when it is authorised, false when it has to be anew; nothing when nobody knows. */
export async function authorisedAuthor({ siteInfoId = '' }: Upgrade): Promise<string | false | undefined> {
  const answer = await getJingxuanAccountDetail(siteInfoId).catch(() => undefined)
  return answer && (answer.data?.auth_status === 1 ? answer.data.author_id ?? '' : false)
}
