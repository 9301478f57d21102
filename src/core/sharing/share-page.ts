import type { Page } from '@/runtime/page'
import { getShareContent } from '@/runtime/page'
import { shareMiniProgramToWechat } from './wechat'

/** Sends the page's card to a WeChat chat. There is no message when the user cancels. */
export async function sharePage(page: Page): Promise<void> {
  const card = await getShareContent(page)
  if (card)
    await shareMiniProgramToWechat(card).catch(() => {})
}
