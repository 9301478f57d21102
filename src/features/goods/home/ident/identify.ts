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
  /** The product itself was not found: this one is like it. */
  is_recommend: flag,
  /** The link was a video's. */
  is_video: flag,
  product_info: optional(patchOf({ product_id: text, activity_goods_id: text, cover: text, title: text, price: text, sales_30d: text, commission_rate: text, fee: text })),
  /** Goes on to the page of the video's material as it came. */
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

/** The link that was asked for last: it may stay in the clipboard for days. */
const ASKED = 'goods-ident-asked-link'

/** Phones tell their owner of every look into the clipboard: one for each time that the app is opened. */
let mayLook = true
appEvents.on('shopwindow-opportunity-app-entry', () => { mayLook = true })

/** The product behind a Douyin link that was copied elsewhere; nothing for most visits. */
export async function identifyCopiedGoods(): Promise<Identified | undefined> {
  if (!mayLook || !LoginTokenStore.getLoginStatus())
    return
  mayLook = false
  if (!(await fetchPushSettingInfo()).goods_identify_open)
    return
  // What else was copied is nobody's business.
  const link = douyinLinkIn(await readText())
  if (!link || link === storage.get(ASKED))
    return
  const answer = await identifyUrl(link)
  storage.set(ASKED, link)
  return isAccepted(answer) && (answer.data?.product_info || answer.data?.video_info) ? answer.data : undefined
}
