import type { Read } from '@/core/requests/answer'
import { appEvents } from '@/core/events'
import { LoginTokenStore } from '@/core/login/login-token'
import { fields, flag, optional, patchOf, text } from '@/core/requests/answer'
import { isAccepted } from '@/core/requests/refusal'
import { requestV2 } from '@/core/requests/request'
import { readText } from '@/phone/clipboard'
import { storage } from '@/phone/storage'
import { fetchPushSettingInfo } from '@/trade/people/notifications'

const identified = patchOf({
  /** The product itself was not found; this one is similar. */
  is_recommend: flag,
  /** The link led to a video. */
  is_video: flag,
  product_info: optional(patchOf({ product_id: text, activity_goods_id: text, cover: text, title: text, price: text, sales_30d: text, commission_rate: text, fee: text })),
  /** Handed unchanged to the page of the video's material. */
  video_info: optional(fields),
})
export type Identified = Read<typeof identified>

const identifyUrl = (q: string) => requestV2({
  url: '/zevo/premium_center/v1/goods_identify/url',
  method: 'POST',
  payload: { q },
  ignoreDefaultErrorToast: true,
  read: identified,
})

const douyinLinkIn = (text: string): string | undefined =>
  text.match(/https?:\/\/[\w\-@:%.+~#?&/=]+/g)?.find(address => address.includes('douyin'))

/** Storage key of the last link, because it may stay in the clipboard for days. */
const ASKED = 'goods-ident-asked-link'

/** Only a link whose product was shown is done with: until then, the next start of the app looks it up again. */
export const rememberLink = (link: string): void => storage.set(ASKED, link)

/** Phones show a notice whenever an app reads the clipboard, so it is read only once each time the app is opened. */
let mayLook = true
appEvents.on('shopwindow-opportunity-app-entry', () => { mayLook = true })

/** Finds the product behind a Douyin link in the clipboard; usually there is none. */
export async function identifyCopiedGoods(): Promise<{ link: string, goods: Identified } | undefined> {
  if (!mayLook || !LoginTokenStore.getLoginStatus())
    return
  mayLook = false
  if (!(await fetchPushSettingInfo()).goods_identify_open)
    return
  // Other clipboard texts are private: ignore them.
  const link = douyinLinkIn(await readText())
  if (link && link === storage.get(ASKED))
    return
  // Something else was copied since: if the old link is copied again, it is wanted again.
  storage.remove(ASKED)
  if (!link)
    return
  const answer = await identifyUrl(link)
  if (isAccepted(answer) && (answer.data?.product_info || answer.data?.video_info))
    return { link, goods: answer.data }
  rememberLink(link)
}
