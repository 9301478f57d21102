/*
 * Builds the addresses of the community pages and opens them. communityPages holds the paths,
 * communityAddress adds a query, and the result is pushed as a new page. A profile is opened
 * through its own function, which first checks the front page and the ids.
 */
import type { CommunityUser } from './records'
import { showToast } from '@/runtime/feedback'
import { frontPage, push } from '@/runtime/navigation'
import { buildQuery } from '@/runtime/query'

const page = (name: string) => `/subpackages/packageForCommunity/${name}/main`

export const communityPages = {
  home: page('home'),
  search: page('search'),
  circleList: page('circle-list'),
  circleDetail: page('circle-detail'),
  profile: page('profile'),
  followList: page('follow-list'),
  fansList: page('fans-list'),
  topicTop: page('topic-top'),
  topicDetail: page('topic-detail'),
  postDetail: page('post-detail'),
  postEdit: page('post-edit'),
  report: page('report'),
}

/** Empty values are left out. */
export function communityAddress(name: keyof typeof communityPages, query: Record<string, string | number | undefined> = {}): string {
  // Just an empty text becomes undefined here; the number 0 is passed on as it is. If the built
  // query is empty, the address gets no question mark.
  const search = buildQuery(Object.fromEntries(Object.entries(query).map(([key, value]) => [key, value === '' ? undefined : value])))
  return communityPages[name] + (search && `?${search}`)
}

export const openCommunityPage = (...page: Parameters<typeof communityAddress>) => push(communityAddress(...page))

export function openCommunityProfile({ userId, companyId }: CommunityUser): void {
  // A profile doesn't open another profile.
  if (frontPage()?.fullPath.startsWith(communityPages.profile))
    return
  if (userId && companyId)
    void openCommunityPage('profile', { user_id: userId, company_id: companyId })
  else
    showToast('用户信息缺失')
}
