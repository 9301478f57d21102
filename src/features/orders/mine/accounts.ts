/*
 * Sets out for each platform how accounts are searched and how many may filter the orders. The
 * loaders bring the rows of two back ends into one shape, and the label sums up what was chosen.
 */
import { hasAuthor } from '@/features/people/shared/picker/account-row'
import { fetchSiteList } from '@/trade/accounts/accounts'
import { PlatformId } from '@/trade/platforms/platforms'
import { listKuaishouSimpleAccounts } from './api'

/** An account that the orders are filtered by. */
export interface FilterAccount { id: string, name: string }

interface AccountRow extends FilterAccount {
  picture?: string
  followers?: string
  isAuthorised: boolean
}

interface AccountChoice {
  placeholder: string
  /** How many may be chosen. */
  limit: number
  load: (page: number, word: string) => Promise<AccountRow[]>
}

const SCOPE = 'info_base,account_auth_status,info_other,account_base'

export const accountChoices: Record<number, AccountChoice> = {
  [PlatformId.DOUYIN]: {
    placeholder: '请输入账号昵称/抖音号搜索',
    limit: 10,
    // A row without a usable author gets an empty id. `douyinQuery` throws on such an id, so this
    // row can't serve as a filter.
    async load(page, keywords) {
      const { list } = await fetchSiteList({ page, page_method: 2, paginate: 10, keywords, scope: SCOPE })
      return list.map(account => ({
        // A limited account has the author "0".
        id: hasAuthor(account.author_id) ? account.author_id! : '',
        name: account.nickname || account.nick_name || '',
        picture: account.avatar_url,
        followers: account.format_follower_count,
        isAuthorised: account.auth_status === 1,
      }))
    },
  },
  [PlatformId.KUAISHOU]: {
    placeholder: '请输入账号昵称/快手号搜索',
    limit: 1,
    // A status that is missing or 0 counts as authorised; any other number but 1 doesn't.
    async load(page, word_q) {
      const { list } = await listKuaishouSimpleAccounts({ page, page_size: 10, word_q })
      return list.map(account => ({
        id: account.kuaishou_uid || account.kuaishou_uids || '',
        name: account.kuaishou_nickname || account.nickname || '',
        picture: account.avatar_url,
        followers: account.format_follower_count || account.follower_count,
        isAuthorised: (account.auth_status || 1) === 1,
      }))
    },
  },
}

/** The filter's label for the chosen accounts. */
export function accountsLabel(accounts: readonly FilterAccount[]): string {
  // No account gives 账号, and a single one its name. A single one without a name gives 已选1个账号, just
  // as two give 已选2个账号.
  const [only] = accounts
  return !only ? '账号' : accounts.length === 1 && only.name ? only.name : `已选${accounts.length}个账号`
}
