import type { ToolCatalogueEntry } from '../catalogue'
import type { Page, ShareContent } from '@/runtime/page'
import { shallowRef } from 'vue'
import { LoginTokenStore } from '@/core/login/login-token'
import { record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { onShareAppMessage, usePage } from '@/runtime/page'
import { buildQuery, decodeText } from '@/runtime/query'
import { imageBaseUrl, posterViewBaseUrl, shareImage, wechatAppId } from '@/settings'
import { requestScreenshot } from '@/trade/operator/posters'
import { findToolByKey, findToolByRoute, toolPagePath } from '../catalogue'
import { clearPendingToolUsage, takePendingToolUsage } from '../tool-usage'

const trimmed = (value: unknown) => text(value).trim()
const getToolShareConfig = (tool_key: string) => requestV3({
  url: '/api/creative_assistant/v1/tool_share_config/detail',
  payload: { tool_key },
  ignoreDefaultErrorToast: true,
  read: record({ share_title: trimmed, share_card_url: trimmed, share_poster_url: trimmed }),
})

/** Several tools may use one page: the link or the tapped entry says which one was meant. */
function toolOf({ route, options }: Page): ToolCatalogueEntry | undefined {
  const pending = takePendingToolUsage(route)
  const meant = findToolByKey(decodeText(options.scene ?? '').trim() || pending)
  const tool = meant?.shareToolKey && toolPagePath(meant.url) === route ? meant : findToolByRoute(route)
  if (tool?.shareToolKey && pending)
    clearPendingToolUsage()
  return tool?.shareToolKey ? tool : undefined
}

/** Shares a tool's page by a card and a poster; the back end may set another title and picture for the card. */
export function useToolShare(card: ShareContent) {
  const page = usePage()
  const tool = toolOf(page)
  const config = shallowRef<Partial<Awaited<ReturnType<typeof getToolShareConfig>>>>({})
  // For guests the request would fail and open the login; card and poster work without it.
  const configured = tool && LoginTokenStore.getLoginStatus()
    ? getToolShareConfig(tool.shareToolKey!).then((answer) => { config.value = answer }, () => {})
    : undefined

  onShareAppMessage(() => ({
    imageUrl: shareImage,
    ...card,
    ...config.value.share_title && { title: config.value.share_title },
    ...config.value.share_card_url && { imageUrl: config.value.share_card_url },
  }))

  async function drawPoster(): Promise<string> {
    await configured
    const query = buildQuery({
      background_url: config.value.share_poster_url || `${imageBaseUrl}/share/tool-poster.png`,
      page: page.route,
      scene: tool!.key,
      app_id: wechatAppId,
      env_version: 'release',
    })
    return requestScreenshot({ url: `${posterViewBaseUrl}/toolSharePoster?${query}`, width: 375, height: 667 })
  }
  let poster: Promise<string> | undefined

  return {
    /** False when the page has no shareable tool. */
    isOffered: !!tool,
    /** The poster's address. It is drawn once; after a failure it is drawn again. */
    requestPoster(): Promise<string> {
      poster ??= drawPoster().catch((failure) => {
        poster = undefined
        throw failure
      })
      return poster
    },
  }
}

export type ToolShare = ReturnType<typeof useToolShare>
