import { listOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { storage } from '@/phone/storage'
import { appClientKey, battleReportEventId } from '@/settings'
import { reportTrackEvents } from '../operator/track-events'

/** Which channel a link was picked from, as the back end numbers the clients; any other converts nothing. */
const pickSourceScenes: Record<string, number> = { 'app-velquarin': 12 }
const pickSourceScene = pickSourceScenes[appClientKey.trim().toLowerCase()] ?? 0

const askForLinks = (product_urls: string[]) => requestV3({
  url: '/api/douyin_product/v1/xpininstitutionactivitypromontion/convert_promotion_links',
  method: 'POST',
  payload: { product_urls, pick_source_scene: pickSourceScene },
  // It stands between the tap and the clipboard.
  timeout: 1500,
  ignoreDefaultErrorToast: true,
  read: record({ product_urls: listOf(text) }),
})

interface ConvertOptions {
  /** The goods came through somebody's recommendation: the sale is theirs. */
  hasPushAdmin?: boolean
}

/** The links that credit the sale to this app, in the same order; those given where that fails. Never rejects. */
export async function convertPromotionLinks(links: string[], { hasPushAdmin = false }: ConvertOptions = {}): Promise<string[]> {
  // Who came through a share sells for the one who shared.
  if (!links.length || !pickSourceScene || hasPushAdmin || storage.get('shareUserId'))
    return [...links]
  const converted = (await askForLinks(links).catch(() => undefined))?.product_urls
  return links.map((link, index) => (converted?.length === links.length && converted[index]) || link)
}

export const convertPromotionLink = async (link: string, options?: ConvertOptions): Promise<string> =>
  link && (await convertPromotionLinks([link], options))[0]!

// --- Reports of what upgrades have earned -----------------------------------------------------

/** Where their links lead, and how they mark themselves. */
const battleReportPages = {
  shopwindowIncrease: { url: 'subpackages/packageForWorkBox/shopwindow-increase/main', scenes: ['s1', 's2o'] },
  inspection: { url: 'pages/inspection/main', scenes: ['s2n'] },
  shopwindowClearList: { url: 'subpackages/packageForWorkBox/shopwindow-clear-list/main', scenes: ['s3', 's4'] },
}

/** The page was opened from such a report, if `scene` says so. */
export function reportBattleReportClick(pageKey: keyof typeof battleReportPages, scene = ''): void {
  const { url, scenes } = battleReportPages[pageKey]
  if (!scenes.includes(scene))
    return
  reportTrackEvents([{
    event_id: battleReportEventId,
    event_time: Math.floor(Date.now() / 1000),
    data_id: '',
    url,
    stack_paylode: JSON.stringify({ event_key: 'commission_upgrade_battle_report_click', scene, channel: 'app' }),
  }]).catch(() => {})
}
