import { LoginTokenStore, offerLogin } from '@/core/login/login-token'
import { getPages, push, redirect } from '@/runtime/navigation'
import { buildQuery } from '@/runtime/query'
import { useUserStore } from '@/trade/people/user'

const PROFILE = 'subpackages/packageForfunct/experts-detail/main'
const TALENT = 'subpackages/packageForfunct/talent-page/main'

/** Profiles link to further profiles. If too many of them or too many pages are open, the next one replaces the current page. */
function openFurther(route: string, query: Record<string, string | number | undefined>) {
  const address = `/${route}?${buildQuery(query)}`
  const pages = getPages()
  const isDeep = pages.length >= 10 || pages.filter(page => page.route === route).length > 3
  return isDeep ? redirect(address) : push(address)
}

export const openProfile = (companyId: string | number | undefined) => openFurther(PROFILE, { companyId })
export const openTalent = (companyId: string | number | undefined, siteId: string | number | undefined) => openFurther(TALENT, { companyId, siteId })
/** Rejects while the user is unknown; guests are offered the login. */
export async function ownCompanyId(): Promise<number> {
  const who = await useUserStore().whoIsHere()
  if (who)
    return who.company_id
  if (!LoginTokenStore.getLoginStatus())
    offerLogin()
  throw new Error('nobody knows whose company it is')
}

export const editProfile = () => push('/subpackages/packageFormine/edit-mine-info/main?page_type=edit-info')
