import { TAB_PAGE_PATHS } from '@/core/login/login-token'
import { copyAndSay } from '@/core/sharing/copy'
import { showToast } from '@/runtime/feedback'
import { push, switchTab } from '@/runtime/navigation'
import { openWebPage } from '@/trade/operator/config-link'

/** Opens a link in a section's text, in the app or as a web page. A link that can't be opened is copied. */
export async function openSectionLink(href: string): Promise<void> {
  if (/^\/?(?:pages|subpackages)\//.test(href)) {
    const address = href.startsWith('/') ? href : `/${href}`
    const route = address.split('?')[0]!
    const { ok } = await (TAB_PAGE_PATHS.includes(route) ? switchTab(route) : push(address))
    if (!ok)
      showToast('页面暂不可访问')
  }
  else if (!/^https?:\/\//i.test(href) || !(await openWebPage(href)).ok) {
    await copyAndSay(href, '链接已复制', 'success')
  }
}
