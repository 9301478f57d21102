/*
 * Prepares the card with which the product is shared, and tells the sharer what visitors do. When
 * a product arrives, a watcher starts the timer for the visit and requests a picture for the card.
 * Other code reports later actions through `tellSharer`, which uses the same path builder as the
 * card.
 */
import type { ShallowRef } from 'vue'
import type { GoodsDetail } from './api'
import type { Arrival } from './arrival'
import { computed, onScopeDispose, shallowRef, watch } from 'vue'
import { fixedYuan } from '@/core/figures/money'
import { displayPrice, inUnits } from '@/features/goods/shared/product-rules'
import { onShareAppMessage } from '@/runtime/page'
import { buildQuery } from '@/runtime/query'
import { posterViewBaseUrl } from '@/settings'
import { useGoodsShareReportStore } from '@/trade/goods/goods-share-report'
import { requestScreenshot } from '@/trade/operator/posters'
import { useInvitationStore } from '@/trade/people/invitation'
import { ownInviteCode } from '@/trade/people/invite-path'
import { useUserStore } from '@/trade/people/user'
import { detailSharePath } from './arrival'

/** The back end's event ids for actions of visitors who came through a user's share. */
const visitorEvents = {
  visited: '427962172',
  linkCopied: '3006245837',
  addedToShowcase: '3506413303',
  sampleAskedFor: '358129785',
}
/**
 * Milliseconds for which a product must stay before the visit is reported.
 */
const VISIT = 2000

const cardAddress = (goods: GoodsDetail) => `${posterViewBaseUrl}/appShareCard?${buildQuery({
  type: 1,
  cover: goods.pic_url,
  price: inUnits(displayPrice(goods)),
  commission_rate: inUnits(goods.commission_rate),
  commission_amount: fixedYuan(goods.commission_amount),
  sale24h_count: goods.order_num_24h,
  talent_count: goods.talent_count,
})}`

/** The product's card for sharing, and the reports to the sharer about visitors. */
export function useSharing(arrival: Arrival, goods: Readonly<ShallowRef<GoodsDetail | undefined>>, onBeforeShare: () => void) {
  const reports = useGoodsShareReportStore()
  const picture = shallowRef('')
  // The card passes the user's own share code, while a report passes the code with which the
  // visitor came.
  const pathWith = (sharecode: string) => detailSharePath({
    activityGoodsId: arrival.activityGoodsId,
    productId: goods.value?.product_id,
    invitationCode: useInvitationStore().codeRes.code,
    sharecode,
  })
  const card = computed(() => ({ title: goods.value?.title ?? '', path: pathWith(reports.userShareCode), imageUrl: picture.value }))
  onShareAppMessage(async () => {
    onBeforeShare()
    await ownInviteCode()
    // The card is read after the wait, so its path takes the invitation code that the store holds
    // by then.
    return card.value
  })

  /** Reports only visitors who came through a share. The JSON is written by hand: authors' ids are too long for a number. */
  function tellSharer(event: keyof typeof visitorEvents, { author_ids }: { author_ids?: string[] } = {}) {
    const productId = goods.value?.product_id
    // Ids "12" and "34" become {"author_ids":[12,34]}, digits without quotes; without ids there is
    // no payload.
    if (arrival.isShare && arrival.otherSharecode && useUserStore().id && productId)
      void reports.reportEvent({ eventId: visitorEvents[event], productId: String(productId), pageUrl: pathWith(arrival.otherSharecode), stackPayload: author_ids && `{"author_ids":[${author_ids.join()}]}` })
  }

  let timer: ReturnType<typeof setTimeout> | undefined
  watch(goods, async (shown) => {
    clearTimeout(timer)
    if (!shown)
      return
    // Another product or a reload within the 2000 ms clears this timer and starts a new one, so
    // quick changes lead to one report.
    timer = setTimeout(tellSharer, VISIT, 'visited')
    const url = await requestScreenshot({ url: cardAddress(shown), device: 'mobile_553_457', ignoreDefaultErrorToast: true }).catch(() => '')
    // The screenshot may arrive after the product was replaced, and then it must not become the
    // new card's picture. A failed one gives an empty address.
    if (shown === goods.value)
      picture.value = url
  })
  // Without this, a visitor who leaves early would still be reported.
  onScopeDispose(() => clearTimeout(timer))

  return { tellSharer }
}
