/*
 * Opens a tapped tool in its owner's mini-program or in this app. Addresses of this app are first
 * offered to the showcase management, and what it doesn't take is opened as a tab or pushed.
 */
import type { ToolCatalogueEntry } from './catalogue'
import { launchWechatMiniProgram } from '@/core/sharing/wechat'
import { push, switchTab } from '@/runtime/navigation'
import { textAppId, watermarkAppId } from '@/settings'
import { openShowcaseManagementByUrl } from '@/trade/showcases/showcase-routes'
import { recordPendingToolUsage } from './tool-usage'

const appIds = { text: textAppId, watermark: watermarkAppId }

export function openTool({ key, url, owner, isTabbar }: ToolCatalogueEntry): void {
  // Must come before the navigation, as the opened page reads this record.
  recordPendingToolUsage(key, url)
  if (owner !== 'app')
    void launchWechatMiniProgram({ appId: appIds[owner], path: url, extraData: { recent_tool_key: key } })
  else if (!openShowcaseManagementByUrl(url))
    void (isTabbar ? switchTab(url) : push(url))
}
