import { listOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { storage } from '@/phone/storage'
import { appClientKey, battleReportEventId } from '@/settings'
import { reportTrackEvents } from '../operator/track-events'

/** The back end's number for each client from which links are picked. Other clients don't convert links. */
const pickSourceScenes: Record<string, number> = { 'app-velquarin': 12 }
const pickSourceScene = pickSourceScenes[appClientKey.trim().toLowerCase()] ?? 0

const askForLinks = (product_urls: string[]) => requestV3({
  url: '/api/douyin_product/v1/xpininstitutionactivitypromontion/convert_promotion_links',
  method: 'POST',
  payload: { product_urls, pick_source_scene: pickSourceScene },
  // Short, because the user waits for the copied link.
  timeout: 1500,
  ignoreDefaultErrorToast: true,
  read: record({ product_urls: listOf(text) }),
})

interface ConvertOptions {
  /** The goods were recommended by another person, who gets the commission. */
  hasPushAdmin?: boolean
}

/**
 * Converts the links so that their sales count for this app. Returns them in the same order, or unchanged after a
 * failure. Never rejects.
 */
export async function convertPromotionLinks(links: string[], { hasPushAdmin = false }: ConvertOptions = {}): Promise<string[]> {
  // When the user came through a shared link, the commission belongs to the person who shared it.
  if (!links.length || !pickSourceScene || hasPushAdmin || storage.get('shareUserId'))
    return [...links]
  const converted = (await askForLinks(links).catch(() => undefined))?.product_urls
  return links.map((link, index) => (converted?.length === links.length && converted[index]) || link)
}

export const convertPromotionLink = async (link: string, options?: ConvertOptions): Promise<string> =>
  link && (await convertPromotionLinks([link], options))[0]!

// --- Reports of earnings from upgrades --------------------------------------------------------

/** The pages to which such reports link, with the marks in their links. */
const battleReportPages = {
  shopwindowIncrease: { url: 'subpackages/packageForWorkBox/shopwindow-increase/main', scenes: ['s1', 's2o'] },
  inspection: { url: 'pages/inspection/main', scenes: ['s2n'] },
  shopwindowClearList: { url: 'subpackages/packageForWorkBox/shopwindow-clear-list/main', scenes: ['s3', 's4'] },
}

/** Reports that the page was opened from such a report, if `scene` says so. */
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
