import { back, getPages, push } from '@/runtime/navigation'
import { normalizePath } from './tab-bar'

/** Goes back to the page if it is already open. Otherwise opens it, or calls `fallback` if given. */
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
