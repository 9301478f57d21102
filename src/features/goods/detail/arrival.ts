import type { Query } from '@/runtime/types'
import { buildQuery, decodeText } from '@/runtime/query'
import { normalizeGoodsListType } from '@/trade/analytics/goods'

export const DETAIL_ROUTE = 'subpackages/packageForRank/selection-detail/main'

/** How somebody came to a product's page; what is not known is empty. */
export interface Arrival {
  activityGoodsId: string
  productId: string
  /** A partner's share that led here. */
  shareId: string
  channel: string
  /** Whoever shared it. */
  userId: string
  /** Through another user's share, with that user's code. */
  isShare: boolean
  otherSharecode: string
  /** The topic that the product stood under. */
  productFocusId: string
  sourceListType: string
  /** By a QR code of a partner's share, which may have ended. */
  isScanned: boolean
  /** To see how the product sells. */
  openPromotionTrend: boolean
  /** What to do for the user right away. */
  addsToShowcase: boolean
  /** To be in the selection cart, or out of it. */
  inCart?: boolean
}

/** Products from the cart name the share 0 when they came through none. */
export const hasShare = ({ shareId }: Pick<Arrival, 'shareId'>): boolean => shareId !== '' && shareId !== '0'

export function arrivalOf(query: Query): Arrival {
  const openPromotionTrend = query.promotion_trend === '1'
  if (query.scene) {
    const [, shareId = '', activityGoodsId = '', channel = '', userId = ''] = decodeText(query.scene).split(';')
    return {
      activityGoodsId,
      shareId,
      channel,
      userId,
      openPromotionTrend,
      isScanned: true,
      productId: '',
      isShare: false,
      otherSharecode: '',
      productFocusId: '',
      sourceListType: '',
      addsToShowcase: false,
    }
  }
  return {
    activityGoodsId: query.activity_goods_id ?? '',
    productId: query.product_id ?? '',
    shareId: query.share_id ?? '',
    channel: query.channel ?? '',
    userId: query.userId ?? '',
    isShare: !!query.share,
    otherSharecode: query.sharecode ?? '',
    productFocusId: query.product_focus_id ?? '',
    sourceListType: normalizeGoodsListType(query.source_list_type),
    openPromotionTrend,
    isScanned: false,
    addsToShowcase: !!query.openShowcaseDrawer,
    inCart: { 1: false, 2: true }[query.addCar ?? ''],
  }
}

interface Shared { activityGoodsId: string, productId?: string | number, sharecode: string, invitationCode?: string }
/** The page's address for others; `sharecode` is that of whoever shares it. */
export const detailSharePath = ({ activityGoodsId, productId = '', sharecode, invitationCode }: Shared): string => `${DETAIL_ROUTE}?${buildQuery({
  share: true,
  code: invitationCode || undefined,
  activity_goods_id: activityGoodsId,
  product_id: productId,
  sharecode,
})}`
