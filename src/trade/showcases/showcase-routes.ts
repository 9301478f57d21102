/*
 * Opens showcase management for a platform, from a direct call or from a link, and tells the
 * caller whether it could. Links are first reduced to a path and a query; the path must be in the
 * table of showcase pages, and old paths lead to the one management page. All ways end in
 * `openShowcaseManagement`, which stores the chosen platform and then either navigates or, if the
 * page is already open, sends it an event with the new options.
 */
import type { SelectionPlatform } from '../platforms/selection-platform'
import type { Query } from '@/runtime/types'
import { appEvents } from '@/core/events'
import { LoginTokenStore } from '@/core/login/login-token'
import { normalizePath } from '@/core/pages/tab-bar'
import { push, redirect, relaunch } from '@/runtime/navigation'
import { buildQuery, parseQuery, queryText } from '@/runtime/query'
import { showcaseTabPath } from '@/settings'
import { findSelectionPlatform, platformFromQuery, useSelectionPlatformStore } from '../platforms/selection-platform'

declare module '@/core/events' {
  interface AppEvents {
    /** The open page of showcase management must show something else. */
    showcaseManagementRouteOptionsChanged: { routePath: string, routeOptions: Query }
  }
}

const MANAGEMENT_PATH = '/subpackages/packageForWorkBox/shopwindow-increase/main'
/** Older links use a separate page for each platform. */
const showcasePathPlatforms: Record<string, SelectionPlatform['key']> = {
  [MANAGEMENT_PATH]: 'douyin',
  '/subpackages/packageForWorkBox/kuaishou-shelf-management/main': 'kuaishou',
  '/subpackages/packageForWxZevo/showcase-page/main': 'weixin',
  ...showcaseTabPath && { [normalizePath(showcaseTabPath)]: 'douyin' as const },
}
const CLEANUP_TAB = 4

type Options = Record<string, string | number | undefined | null>
const openers = { navigateTo: push, redirectTo: redirect, reLaunch: relaunch }
interface Opening { navigationType?: keyof typeof openers }

export const parseUrl = (url = '') => ({ path: normalizePath(url), query: parseQuery(queryText(url)) })

/**
 * Null becomes undefined before `buildQuery` gets the values; 0 and empty texts pass unchanged.
 */
export const buildQueryString = (record: Options): string =>
  buildQuery(Object.fromEntries(Object.entries(record).map(([name, value]) => [name, value ?? undefined])))

/** Returns false when the platform has no showcase in this app. */
export function openShowcaseManagement({ platform = 'douyin', query = {}, navigationType = 'navigateTo' }: Opening & { platform?: string, query?: Options }): boolean {
  const key = findSelectionPlatform(platform, 'key')?.key
  if (!key)
    return false
  // Set before the page opens or hears the event, so that the store already holds the new platform
  // by then.
  useSelectionPlatformStore().setPlatform(key)
  // `platform` comes last to override one in `query`, so the page's options agree with the store.
  const options = buildQueryString({ ...query, platform: key })
  // With the page already in front, its options change in place and `navigationType` has no
  // effect. Parsing the built query gives the listener the same text form that a link would.
  if (normalizePath(LoginTokenStore.getCurrentFullPath()) === MANAGEMENT_PATH)
    appEvents.emit('showcaseManagementRouteOptionsChanged', { routePath: MANAGEMENT_PATH, routeOptions: parseQuery(options) })
  else
    void openers[navigationType](`${MANAGEMENT_PATH}?${options}`)
  return true
}

export function openShowcaseManagementByUrl(url: string, opening: Opening = {}): boolean {
  const { path, query } = parseUrl(url)
  const own = showcasePathPlatforms[path]
  // A platform named in the query wins over the one of the path: the old Kuaishou page without one
  // opens `kuaishou`. Unknown paths return false and change nothing.
  return !!own && openShowcaseManagement({ platform: platformFromQuery(query) ?? own, query, ...opening })
}

export const openShowcaseCleanup = ({ source = 'page', scene }: { source?: string, scene?: string } = {}): boolean =>
  openShowcaseManagement({ query: { tab: CLEANUP_TAB, source, scene } })
