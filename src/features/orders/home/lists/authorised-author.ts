import type { Upgrade } from './views'
import { isAccepted } from '@/core/requests/refusal'
import { tellFailure } from '@/core/requests/tell-failure'
import { getJingxuanAccountDetail } from '@/trade/accounts/accounts'

/** The author id of an authorised account, or false when the authorisation has ended. Shows a message and returns undefined after a failure. */
export async function authorisedAuthor({ siteInfoId = '' }: Upgrade): Promise<string | false | undefined> {
  try {
    const answer = await getJingxuanAccountDetail(siteInfoId)
    if (!isAccepted(answer))
      throw answer
    return answer.data?.auth_status === 1 ? answer.data.author_id ?? '' : false
  }
  catch (failure) {
    tellFailure(failure, '账号信息加载失败，请重试')
  }
}
