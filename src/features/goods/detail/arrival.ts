import type { Query } from '@/runtime/types'
import { buildQuery, decodeText } from '@/runtime/query'
import { normalizeGoodsListType } from '@/trade/analytics/goods'

export const DETAIL_ROUTE = 'subpackages/packageForRank/selection-detail/main'

/** How the user came to a product's page; unknown fields are empty. */
export interface Arrival {
  activityGoodsId: string
  productId: string
  /** A partner's share that led here. */
  shareId: string
  channel: string
  /** The user who shared it. */
  userId: string
  /** The user came through another user's share; `otherSharecode` is that user's code. */
  isShare: boolean
  otherSharecode: string
  /** The topic in which the product was listed. */
  productFocusId: string
  sourceListType: string
  /** The user scanned the QR code of a partner's share, which may have ended. */
  isScanned: boolean
  /** Open the page at the sales trend. */
  openPromotionTrend: boolean
  /** Actions to start right away. */
  addsToShowcase: boolean
  /** True puts the product into the selection cart, false takes it out. */
  inCart?: boolean
}

/** Products from the cart have the share id 0 when they came without a share. */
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
/** The page's address for sharing; `sharecode` is the sharer's. */
export const detailSharePath = ({ activityGoodsId, productId = '', sharecode, invitationCode }: Shared): string => `${DETAIL_ROUTE}?${buildQuery({
  share: true,
  code: invitationCode || undefined,
  activity_goods_id: activityGoodsId,
  product_id: productId,
  sharecode,
})}`
