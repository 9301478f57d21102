/*
 * Loads accounts from the services that keep them and brings the different answers into one shape.
 * A source for each platform loads a page and, where possible, creates, updates or removes an
 * account. The pages then get platform, scope and a reason why an account can't be used, and
 * `listAllAccounts` joins them. The scope is read before a request and checked after it, so a
 * change of user or company makes loading fail instead of mixing accounts.
 */
import type { Read, Reader } from '@/core/requests/answer'
import type { DouyinAccount, KuaishouAccount } from '@/trade/accounts/accounts'
import { formatWanShort } from '@/core/figures/numbers'
import { flag, key, listOf, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { deleteKuaishouAccount, fetchSiteList, listKuaishouAccounts } from '@/trade/accounts/accounts'
import { PromotionPlatform } from '../codes'
import { isPositiveId64 } from '../ids'
import { AccountProblem, assertScope, loadLumetraAccountOperationKey } from './scope'

/** An account on which a promoter publishes, wherever it is kept. */
export interface PromotionAccount {
  platform: PromotionPlatform
  /** The user and company it was loaded for, see `scope.ts`. */
  account_scope: string
  /** Its id for the traffic business; empty while that is missing. */
  account_id: string
  /** Douyin: the linked account's id. */
  site_info_id: string
  /** Its public id on the platform. */
  unique_id: string
  nick_name: string
  avatar: string
  /** 0: unknown. */
  fans_count: number
  fans_count_str: string
  /** Douyin: linked, but nothing is known of its homepage yet. */
  needs_profile_completion: boolean
  /** Why it can't be used; empty when it can. */
  identity_error: string
  douyin_uid: string
  sec_uid: string
  /** Douyin: 2 is no longer authorised. */
  auth_status: number
}
/**
 * What a source can tell by itself; the omitted fields are added when a page is put together.
 */
type SourceAccount = Omit<PromotionAccount, 'platform' | 'account_scope' | 'identity_error'> & { is_deleted: boolean }

/** As applications and reports send it; 0: unknown. */
export const followerCount: Reader<number> = value => number(value) || 0

/**
 * An id such as '0' becomes empty, so a missing id can be tested as a falsy text everywhere.
 */
const realId = (id: unknown) => isPositiveId64(id) ? String(id) : ''
/**
 * Spread first in each conversion, so that a source overrides only what it knows.
 */
const unknown = { site_info_id: '', needs_profile_completion: false, douyin_uid: '', sec_uid: '', auth_status: 0, is_deleted: false }

// --- Where they are kept ----------------------------------------------------------------------

const PAGE_SIZE = 20
/**
 * Without a total, the length of the page is used in its place.
 */
interface Answer { list: SourceAccount[], total?: number }
/**
 * A missing method has a meaning: `operations.ts` refuses to create or update where the source
 * can't.
 */
interface Source {
  load: (page: number, keyword: string) => Promise<Answer>
  /** Only for accounts that users enter by hand. */
  create?: (account: BaseData & { unique_id: string }) => Promise<unknown>
  update?: (account: BaseData & { account_id: string }) => Promise<unknown>
  /** Missing for Douyin, see `operations.ts`. */
  remove?: (account_id: string) => Promise<unknown>
}
/**
 * A missing field means no change. An empty `avatar_url` is still a value and counts as one.
 */
export interface BaseData { nick_name?: string, avatar_url?: string, follower_count?: number | string }

/**
 * Site 70 with author '0' gets an empty `account_id` and needs completion. If the author is
 * missing altogether, the id is empty too, but the account is only said to be not ready.
 */
export const fromDouyin = (account: DouyinAccount): SourceAccount => ({
  ...unknown,
  account_id: realId(account.author_id),
  site_info_id: realId(account.site_info_id),
  unique_id: account.douyin_unique_id ?? '',
  nick_name: account.nick_name ?? '',
  avatar: account.avatar_url ?? '',
  fans_count: followerCount(account.follower_count),
  fans_count_str: account.format_follower_count || String(followerCount(account.follower_count)),
  needs_profile_completion: isPositiveId64(account.site_info_id) && account.author_id === '0',
  douyin_uid: account.douyin_uid ?? '',
  sec_uid: account.sec_uid ?? '',
  auth_status: account.auth_status ?? 0,
})

/**
 * The count as a number is preferred for `fans_count`, while the text is shortened from the other
 * field.
 */
const fromKuaishou = (account: KuaishouAccount): SourceAccount => ({
  ...unknown,
  account_id: realId(account.id),
  unique_id: account.kuaishou_uid ?? '',
  nick_name: account.kuaishou_nickname ?? '',
  avatar: account.avatar_url ?? '',
  fans_count: followerCount(account.follower_count_int ?? account.follower_count),
  fans_count_str: String(formatWanShort(account.follower_count ?? 0)),
  auth_status: account.auth_status ?? 0,
})

/** Accounts that users entered by hand, for platforms that give no data. */
function talentService(service: string, uniqueKey: 'finder_id' | 'red_id' | 'mid'): Source {
  const ask = (action: string, payload: object) => requestV3({ url: `/api/${service}/${action}`, method: 'POST', payload })
  // The public id has a different name in each service, so its key is computed; `unique_id` is
  // read as well, as a fallback.
  const account = record({ id: key, [uniqueKey]: text, unique_id: text, nick_name: text, head_img: text, follower_count: text, format_follower_count: text })
  // The service calls the picture `head_img`.
  const baseData = ({ nick_name, avatar_url, follower_count }: BaseData) => ({ nick_name, head_img: avatar_url, follower_count })
  return {
    load: async (page, word_q) => {
      const { list, total } = await requestV3({
        url: `/api/${service}/list`,
        method: 'POST',
        payload: { page_method: 2, page, page_size: PAGE_SIZE, ...word_q && { word_q } },
        read: record({ list: listOf(account), total: number }),
      })
      // After the known fields are taken out, `ids` still holds the service's own key, from which
      // the public id is read.
      return {
        total,
        list: list.map(({ id, nick_name, head_img, follower_count, format_follower_count, unique_id, ...ids }) => ({
          ...unknown,
          account_id: realId(id),
          unique_id: String((ids as Record<string, unknown>)[uniqueKey] || unique_id),
          nick_name,
          avatar: head_img,
          fans_count: followerCount(follower_count),
          fans_count_str: format_follower_count || follower_count || '0',
        })),
      }
    },
    create: ({ unique_id, ...rest }) => ask('create', { [uniqueKey]: unique_id, ...baseData(rest) }),
    update: ({ account_id, ...rest }) => ask('update', { id: account_id, ...baseData(rest) }),
    remove: id => ask('delete', { id }),
  }
}

const ownAccount = record({ account_id: text, unique_id: text, nick_name: text, avatar: text, fans_count: text, fans_count_str: text, is_deleted: flag })
/** QQ and Weibo: the traffic business keeps these itself. */
const ownService = (platform: PromotionPlatform): Source => ({
  // An empty keyword spreads nothing, so `q` is left out of the request.
  load: async (page, keyword) => {
    const { list, total } = await requestV3({
      url: '/api/monetize_traffic/v1/promote/get_account_list',
      method: 'POST',
      payload: { page_method: 2, page, page_size: PAGE_SIZE, platform, ...keyword && { q: keyword.trim() } },
      read: record({ list: listOf(ownAccount), total: number }),
    })
    // `account_id` must follow the spread, or the raw id would replace the checked one. This is
    // the one source that passes on `is_deleted` from its answer.
    return {
      total,
      list: list.map(({ fans_count, fans_count_str, ...account }) => ({
        ...unknown,
        ...account,
        account_id: realId(account.account_id),
        fans_count: followerCount(fans_count),
        fans_count_str: fans_count_str || fans_count || '0',
      })),
    }
  },
})

const SECTIONS = 'info_base,account_auth_status,info_other,account_base,info_real'
/**
 * The `Record` type demands an entry for each platform, so a new platform doesn't compile until it
 * has a source.
 */
export const accountSources: Record<PromotionPlatform, Source> = {
  [PromotionPlatform.DOUYIN]: {
    load: async (page, keywords) => {
      const { list, total } = await fetchSiteList({ page_method: 2, page, paginate: PAGE_SIZE, scope: SECTIONS, ...keywords && { keywords } })
      return { list: list.map(fromDouyin), total }
    },
  },
  [PromotionPlatform.KUAISHOU]: {
    load: async (page, word_q) => {
      const { list, total } = await listKuaishouAccounts({ page_method: 2, page, page_size: PAGE_SIZE, expires_in: '', group_id: -1, label: -1, user_id: -1, ...word_q && { word_q } })
      return { list: list.map(fromKuaishou), total }
    },
    remove: id => deleteKuaishouAccount({ ids: [id] }),
  },
  [PromotionPlatform.WEIXINSHIPINHAO]: talentService('weixin_talent_saas/v1/weixin_channels_account', 'finder_id'),
  [PromotionPlatform.XIAOHONGSHU]: talentService('xiaohongshu_talent_saas/v1/account', 'red_id'),
  [PromotionPlatform.BILIBILI]: talentService('bilibili_talent_saas/v1/account', 'mid'),
  [PromotionPlatform.QQ]: ownService(PromotionPlatform.QQ),
  [PromotionPlatform.WEIBO]: ownService(PromotionPlatform.WEIBO),
}

/**
 * Decides in `changeAccount` whether a change takes a single request or first goes to another
 * service.
 */
export const isLocalAccountPlatform = (platform: PromotionPlatform): boolean =>
  platform === PromotionPlatform.QQ || platform === PromotionPlatform.WEIBO

// --- Lists ------------------------------------------------------------------------------------

function identityError({ account_id, needs_profile_completion }: SourceAccount, platform: PromotionPlatform, isDouble: boolean): string {
  // Doubles matter only for accounts with an id; several without one aren't reported as duplicates
  // of each other.
  if (account_id)
    return isDouble ? '账号主键重复，暂不可操作' : ''
  if (platform !== PromotionPlatform.DOUYIN)
    return '账号资料未完善，暂不可操作'
  // The first case can be solved by updating the information, the second only by loading again
  // later.
  return needs_profile_completion ? '信息待补，请更新信息' : '账号资料尚未就绪，请刷新后重试'
}

interface AccountPage { list: PromotionAccount[], scope: string, total: number, has_more: boolean }

/** A page of a platform's accounts. */
export async function getPlatformAccountPage(platform: PromotionPlatform, page = 1, keyword = ''): Promise<AccountPage> {
  const scope = await loadLumetraAccountOperationKey()
  const { list, total } = await accountSources[platform].load(page, keyword)
  assertScope(scope)
  // Counts within this page, deleted entries included; the same id on another page isn't noticed.
  const isDouble = (id: string) => list.filter(account => account.account_id === id).length > 1
  // `has_more` looks at the list before deleted accounts are taken out, otherwise a full page with
  // one deleted entry would seem to be the last. With a total of 45, Douyin has more after page 2
  // (40 < 45) but not after page 3 (60). Elsewhere a full page of 20 means more, so exactly 20
  // accounts cost a second, empty request.
  return {
    scope,
    total: total || list.length,
    has_more: platform === PromotionPlatform.DOUYIN && total ? page * PAGE_SIZE < total : list.length === PAGE_SIZE,
    list: list.filter(({ is_deleted }) => !is_deleted).map(({ is_deleted, ...account }) => ({
      ...account,
      platform,
      account_scope: scope,
      identity_error: identityError({ ...account, is_deleted }, platform, isDouble(account.account_id)),
    })),
  }
}

/**
 * With 20 to a page this reads at most 2,000 accounts.
 */
const MOST_PAGES = 100
/** All accounts of one scope. Fails when there are more than can be read. */
export async function listAllAccounts(platform: PromotionPlatform): Promise<PromotionAccount[]> {
  const scope = await loadLumetraAccountOperationKey()
  const all: PromotionAccount[] = []
  for (let page = 1; page <= MOST_PAGES; page++) {
    const { list, has_more } = await getPlatformAccountPage(platform, page)
    // Each page checks only its own scope. This compares it with the scope of the first, so pages
    // of two companies can't end up in one list.
    assertScope(scope)
    all.push(...list)
    if (!has_more)
      return all
  }
  // A partial list would be wrong to return: a create would take an account beyond it for missing
  // and make it twice, and `useLinking` would take old accounts for new.
  throw new AccountProblem('账号核对未完成，请稍后重试')
}

// --- One of them ------------------------------------------------------------------------------

const detail = record({
  account_id: text,
  platform: number,
  /** The company that owns it. */
  company_base: record({ company_id: text }),
  is_deleted: flag,
  nick_name: text,
  unique_id: text,
  avatar: text,
  snap: text,
  fans_count: text,
  fans_count_str: text,
})
type AccountDetail = Read<typeof detail>

/** The traffic business's data of it. Fails when it is deleted or the answer is about another account. */
export async function getPromotionAccountDetail(platform: PromotionPlatform, account_id: string): Promise<AccountDetail> {
  const found = await requestV3({
    url: '/api/monetize_traffic/v1/promote/get_account_detail',
    method: 'POST',
    payload: { platform, account_id },
    read: detail,
  })
  // The ids are compared as texts, so the caller has to pass the id exactly as the back end writes
  // it.
  if (found.account_id !== account_id || found.is_deleted)
    throw new Error('the account is gone')
  return found
}
