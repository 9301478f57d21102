import { back, frontPage, getPages, push } from '@/runtime/navigation'
import { normalizePath } from './tab-bar'

/** Of the page in front, with a leading slash. */
export const getCurrentRoute = (): string => `/${frontPage()?.route ?? ''}`

/** Back to the page when it is open further down, else opens it, or does what `fallback` does. */
export async function navigateBackToOrOpen(route: string, fallback?: () => unknown): Promise<void> {
  const path = normalizePath(route)
  if (!path)
    return
  const pages = getPages()
  const depth = pages.findIndex(page => `/${page.route}` === path)
  const above = pages.length - 1 - depth
  if (depth < 0)
    await (fallback ? fallback() : push(route))
  else if (above)
    await back(above)
}
