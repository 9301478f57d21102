/*
 * Provides what the seller can do with the loaded product: put it into the selection cart or take
 * it out, copy its promotion link, ask for a sample and add it to showcases. The actions share one
 * wrapper that handles guests and the missing product, and they read the sharer and channel from
 * the page's arrival. Results leave through the callbacks in `Outlets`, through analytics and
 * through an app event. The cart's state is also looked up in the background, and a counter keeps
 * late answers from overwriting newer ones.
 */
import type { ShallowRef } from 'vue'
import type { GoodsDetail } from './api'
import type { Arrival } from './arrival'
import type { useSharing } from './use-sharing'
import type { SelectionGoods } from '@/trade/goods/selection'
import { shallowRef, watch } from 'vue'
import { appEvents } from '@/core/events'
import { LoginTokenStore } from '@/core/login/login-token'
import { guarded } from '@/core/requests/guarded'
import { isAccepted } from '@/core/requests/refusal'
import { SERVER_TROUBLE } from '@/core/requests/request'
import { tellFailure } from '@/core/requests/tell-failure'
import { entryText } from '@/features/goods/shared/add/goods-entries'
import { applyForSample } from '@/features/goods/shared/ask-for-samples'
import { copyText } from '@/phone/clipboard'
import { storage } from '@/phone/storage'
import { showToast } from '@/runtime/feedback'
import { frontPage } from '@/runtime/navigation'
import { onShow } from '@/runtime/page'
import { buildQuery } from '@/runtime/query'
import { GOODS_ENTRY_DETAIL, GoodsListType, trackAddCartClick, trackAddShowcaseClick, trackCopyGoodsLink } from '@/trade/analytics/goods'
import { convertPromotionLink } from '@/trade/goods/promotion-links'
import { convertProductUrl } from '@/trade/orders/orders'
import { addToZevoCar, isInZevoCar, removeFromZevoCar } from '../cart/selection-cart'
import { addLinkCopy } from './api'

/**
 * This merges a key into the shared interface, which lets the compiler check the name in `emit`.
 */
declare module '@/core/events' {
  interface AppEvents {
    /** A product entered or left the selection cart for Douyin. */
    'douyin-zevo-car-list-change': void
  }
}

/** The back end's number for the place from which goods were added. */
const FROM_GOODS = 4
const FROM_SHARE = 35

interface Outlets {
  tellSharer: ReturnType<typeof useSharing>['tellSharer']
  /** Opens the sheet of accounts; `ids` are made by `entryText`. */
  pickAccounts: (ids: string[], position: number) => void
  /** Called when the link is on the clipboard. */
  linkCopied: () => void
}

/** The seller's actions for the product; guests log in first. */
export function useActions(arrival: Arrival, goods: Readonly<ShallowRef<GoodsDetail | undefined>>, { tellSharer, pickAccounts, linkCopied }: Outlets) {
  const { shareId, channel, productFocusId, isShare } = arrival
  // Read from storage at the moment of use, so a sharer stored after the page was set up still
  // counts.
  const sharer = () => String(storage.get('shareUserId') ?? '')
  const loginQuery = buildQuery({ shareId, channel })

  /** Sends guests to the login, and does nothing until the product is loaded. */
  const asUser = <Args extends unknown[]>(action: (goods: GoodsDetail, ...args: Args) => unknown, query = () => loginQuery) => guarded(async (...args: Args) => {
    // The query is built when the guest taps, not when the action is defined; `copyLink` relies on
    // this to pass on the current sharer.
    if (!LoginTokenStore.getLoginStatus())
      LoginTokenStore.goLogin('', query())
    else if (goods.value)
      await action(goods.value, ...args)
  })

  // --- The selection cart ---------------------------------------------------------------------

  /** Undefined until the first answer. */
  const isInCart = shallowRef<boolean>()
  let lookup: Promise<void> = Promise.resolve()
  // Number of the latest lookup or completed change. A lookup may write its answer only while its
  // own number is still the latest.
  let changes = 0
  function lookIntoCart() {
    const { activity_goods_id = '', product_id = '' } = goods.value ?? {}
    if (!activity_goods_id || !LoginTokenStore.getLoginStatus())
      return
    const mine = ++changes
    // A failed lookup is swallowed and leaves `isInCart` as it was, so `lookup` never rejects and
    // `toggleCart` can await it without a catch.
    lookup = isInZevoCar({ activity_goods_id, product_id }).then((found) => {
      if (mine === changes)
        isInCart.value = found
    }, () => {})
  }
  watch(goods, lookIntoCart)
  onShow(lookIntoCart)

  /** Without `wanted` it switches between in and out. */
  const toggleCart = asUser(async (product, wanted?: boolean) => {
    const { activity_goods_id } = product
    // The running lookup has to finish first, or the switch below would work from an unknown or
    // old state.
    await lookup
    // If the state is still undefined because the lookup failed, this gives true, so a plain
    // switch adds the product.
    wanted ??= !isInCart.value
    if (wanted === isInCart.value)
      return
    try {
      await (wanted
        ? addToZevoCar({ id: activity_goods_id, channel: channel || undefined, share_id: shareId || undefined, product_focus_id: productFocusId || 0 })
        : removeFromZevoCar({ activity_goods_id }))
    }
    catch {
      // The request has shown the error.
      return
    }
    // Outdates lookups begun during the request. If one took number 2 meanwhile, the counter is
    // now 3, and its answer, perhaps from before the change, is dropped.
    changes++
    isInCart.value = wanted
    if (wanted)
      trackAddCartClick(product, { listType: isShare ? GoodsListType.share : arrival.sourceListType, targetPlatform: 'douyin' })
    showToast(wanted ? '添加成功' : '已从选品车移除', { icon: wanted ? 'success' : undefined })
    appEvents.emit('douyin-zevo-car-list-change')
  })

  // --- Its link -------------------------------------------------------------------------------

  /** `plan` is the same product under another commission plan. */
  const copyLink = asUser(async (product, plan?: SelectionGoods) => {
    // Reported without waiting, before the link is converted; a failure here must not stop the
    // copying.
    addLinkCopy({ activity_goods_id: product.activity_goods_id, goods_id: product.goods_id ?? '', channel: channel || 0, share_id: shareId || 0 }).catch(() => {})
    try {
      const answer = await convertProductUrl({
        url: plan?.url || product.url || '',
        terminal: 1,
        position: '商品详情页复制链接',
        product_id: String(plan?.product_id || product.product_id),
        user_id: sharer(),
      })
      // An accepted answer may still lack the link, and both cases end here, so the success
      // callback, the tracking and the report to the sharer follow a finished copy only.
      if (!isAccepted(answer) || !answer.data?.promotion_url)
        return tellFailure(answer, SERVER_TROUBLE)
      await copyText(await convertPromotionLink(answer.data.promotion_url))
    }
    catch (failure) {
      return tellFailure(failure, '复制失败，请重试')
    }
    linkCopied()
    trackCopyGoodsLink(plan ?? product, { targetPlatform: 'douyin' })
    tellSharer('linkCopied')
  }, () => buildQuery({ shareId, channel, userId: sharer() }))

  // --- Samples and showcases ------------------------------------------------------------------

  const askForSample = asUser(async (product) => {
    const here = frontPage()
    await applyForSample({ ...product, share_id: shareId, channel }, { shareId, channel })
    // If applying has opened another page, that page is now in front and its channel will tell of
    // success. If the front page is the same, there is nothing to listen to.
    const application = frontPage()
    if (application !== here)
      application?.channel.on('applySuccess', (applied: { author_ids: string[] }) => tellSharer('sampleAskedFor', applied))
  })

  const addToShowcase = asUser((product, plan?: SelectionGoods) => {
    const goods = plan ?? product
    trackAddShowcaseClick(goods, { entry: GOODS_ENTRY_DETAIL, targetPlatform: 'douyin' })
    // A plan without its own activity id falls back to the id of the page's product, and 0 fills
    // the place of a missing share, channel or focus id.
    const id = entryText(goods.activity_goods_id || product.activity_goods_id, shareId || 0, channel || 0, productFocusId || 0)
    pickAccounts([id], isShare ? FROM_SHARE : FROM_GOODS)
  })

  return { isInCart, loginQuery, toggleCart, copyLink, askForSample, addToShowcase }
}
