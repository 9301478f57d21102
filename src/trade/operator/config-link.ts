import { appEvents } from '@/core/events'
import { GOODS_TAB_PATH, HOME_PATH, TAB_PAGE_PATHS } from '@/core/login/login-token'
import { openForUser } from '@/core/login/require-login'
import { storage } from '@/phone/storage'
import { push, switchTab } from '@/runtime/navigation'
import { parseQuery, queryText } from '@/runtime/query'
import { selectionPlatforms } from '../platforms/selection-platform'
import { orderOptionsKey } from './link-keys'

/** The options that a link can set on the orders tab; other parameters are ignored. */
export type IndexPageLinkOptions = Partial<Record<typeof orderOptionNames[number], string>>

declare module '@/core/events' {
  interface AppEvents {
    /** The goods tab changes to this platform. */
    homeShowTab: string
    /** The orders tab was opened from a link with options. */
    indexPageOptionsFromConfigLink: IndexPageLinkOptions
  }
}

export const WEB_VIEW_PATH = '/subpackages/packageForspecial/web-view/main'
/** Pages that show nothing to guests. */
const forUsers = ['/subpackages/packageForSample/sample-manage/main']
const goodsPlatformKey = 'zevo-home-showTab'
const orderOptionNames = ['app_push', 'app_platform_id', 'order_date_start', 'order_date_end', 'show_float'] as const

/** Shows a web page inside the app. */
export function openWebPage(address: string) {
  storage.set('official', address.trim())
  return push(WEB_VIEW_PATH)
}

/** Opens a link from the back end's configuration: a web page, a tab with options, or any other page. */
export async function openConfigLink(given = ''): Promise<void> {
  const link = given.trim()
  if (!link)
    return
  if (/^https?:\/\//.test(link))
    return void await openWebPage(link)
  const address = link.startsWith('/') ? link : `/${link}`
  const route = address.split('?')[0]!
  if (forUsers.includes(route))
    return openForUser(address)
  if (!TAB_PAGE_PATHS.includes(route))
    return void await push(address)

  const query = parseQuery(queryText(address), { keep: 'first' })
  const platform = route === GOODS_TAB_PATH ? selectionPlatforms.find(({ key }) => key === query.tab)?.key : undefined
  const options: IndexPageLinkOptions = route === HOME_PATH
    ? Object.fromEntries(orderOptionNames.filter(name => query[name]).map(name => [name, query[name]]))
    : {}
  const hasOptions = Object.keys(options).length > 0
  // A tab that is created now reads the options from storage; an existing one receives the events.
  if (platform)
    storage.set(goodsPlatformKey, platform)
  if (hasOptions)
    storage.set(orderOptionsKey, options)
  if (!(await switchTab(route)).ok) {
    if (hasOptions)
      storage.remove(orderOptionsKey)
    return
  }
  setTimeout(() => {
    if (platform)
      appEvents.emit('homeShowTab', platform)
    if (hasOptions)
      appEvents.emit('indexPageOptionsFromConfigLink', options)
  })
}
