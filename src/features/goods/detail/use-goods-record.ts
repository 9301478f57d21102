/*
 * Loads the product of the page, keeps it with the reason of a failure, and reports each view. A
 * load starts at once; later ones come from a return to the page, a change of the rebate status,
 * the network's return or the caller. Each load takes a number, and answers to older numbers are
 * dropped.
 */
import type { GoodsDetail } from './api'
import type { Arrival } from './arrival'
import { shallowRef, watch } from 'vue'
import { appEvents } from '@/core/events'
import { LoginTokenStore } from '@/core/login/login-token'
import { refusalText } from '@/core/requests/refusal'
import { onShow, usePage } from '@/runtime/page'
import { GoodsListType, trackViewGoodsDetail } from '@/trade/analytics/goods'
import { useRebateDisplayStore } from '@/trade/commissions/rebate-display'
import { retryWhenBack } from '@/ui/loading/network-return'
import { addShareVisit, addViewHistory, addVisit, getGoodsDetail } from './api'
import { hasShare } from './arrival'

declare module '@/core/events' {
  interface AppEvents {
    /** A product's page came to the front: its lists of accounts reload. */
    pageOnShow: void
  }
}

/** The product of the page. It reloads when the company's rebate changes, because the commission depends on it. */
export function useGoodsRecord(arrival: Arrival) {
  const page = usePage()
  const rebate = useRebateDisplayStore()
  const goods = shallowRef<GoodsDetail>()
  /** The reason why there is no product. */
  const failure = shallowRef('')
  let question = 0
  // Rebate status at the latest request; `refresh` compares it to skip loads that would bring the
  // same commission.
  let askedWith: number | undefined

  async function load(): Promise<void> {
    const mine = ++question
    const status = rebate.rebate_status
    askedWith = status
    failure.value = ''
    try {
      const answer = await getGoodsDetail({ product_id: arrival.productId, activity_goods_id: arrival.activityGoodsId })
      if (mine !== question)
        return
      // The status can change while the page is hidden, when `refresh` does nothing and this
      // question stays the latest. The answer then holds an outdated commission and is asked for
      // again.
      if (status !== rebate.rebate_status)
        return load()
      goods.value = answer
      reportView(answer, arrival)
    }
    catch (reason) {
      // A failed reload keeps the product already on show; the error text is for a page that has
      // none.
      if (mine === question && !goods.value)
        failure.value = refusalText(reason) || '加载失败'
    }
  }

  function refresh() {
    // Hidden pages wait: their `onShow` calls this again when they come to the front.
    if (page.visible && arrival.productId && askedWith !== rebate.rebate_status)
      void load()
  }
  void load()
  onShow(refresh)
  onShow(() => appEvents.emit('pageOnShow'))
  watch(() => rebate.rebate_status, refresh)
  retryWhenBack(() => failure.value, load)
  return { goods, failure, load }
}

function reportView({ product_id, activity_goods_id, goods_id, ...goods }: GoodsDetail, arrival: Arrival) {
  const { isShare, sourceListType, shareId, channel } = arrival
  trackViewGoodsDetail({ ...goods, goods_id, product_id }, { sourceListType: isShare ? GoodsListType.share : sourceListType, targetPlatform: 'douyin' })
  if (!LoginTokenStore.getLoginStatus())
    return
  const reports = [
    addViewHistory({ product_id, activity_goods_id }),
    addVisit(activity_goods_id),
    ...hasShare(arrival) ? [addShareVisit({ share_id: shareId, channel, product_id: goods_id ?? '' })] : [],
  ]
  // These reports are independent of each other, and a failed one is ignored so that it can't
  // disturb the page.
  reports.forEach(report => report.catch(() => {}))
}
