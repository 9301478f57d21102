import { customTabBarConfig } from '@/settings'

export interface TabBarItem {
  text: string
  pagePath: string
  iconPath: string
  selectedIconPath: string
  /** Hidden while the app is in review mode. */
  isChecking?: boolean
  hidden?: boolean
  /** Analytics uses this name instead of the label. */
  pageName?: string
}

export interface TabBarConfig { color: string, selectedColor: string, list: TabBarItem[] }

export function getTabBarConfig(description = customTabBarConfig): TabBarConfig {
  let given: Partial<TabBarConfig> | null = null
  try {
    given = JSON.parse(description) as Partial<TabBarConfig> | null
  }
  catch {}
  return {
    color: given?.color || '#7A7E83',
    selectedColor: given?.selectedColor || '#2361ff',
    list: Array.isArray(given?.list) ? given.list : [],
  }
}

/** The path without its query, with a leading slash. */
export function normalizePath(path = ''): string {
  const route = path.split('?')[0]!
  return !route || route.startsWith('/') ? route : `/${route}`
}

export const isTabPage = (path: string, config = getTabBarConfig()): boolean =>
  config.list.some(item => normalizePath(item.pagePath) === normalizePath(path))
