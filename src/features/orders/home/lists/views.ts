import type { DateRange } from '@/core/figures/dates'
import { orderHomePageData } from '../order-home-data'
import { useOrderZsStore } from '../order-home-store'

/** What the rows of all platforms look like; each platform brings its own into these forms. */

export interface Figure {
  label: string
  value: string | number
  /** Not known yet. */
  muted?: boolean
}

type DetailType = 'goods' | 'account' | 'shop' | 'user' | 'group'

/** What stands in for a missing picture. */
export const standIns: Record<DetailType, 'logo' | 'person' | 'shop'> = { goods: 'logo', account: 'person', shop: 'shop', user: 'person', group: 'logo' }

/** The subject of a row, named as the detail page expects it. */
export interface DetailLink {
  type: DetailType
  /** By default the type's own id. */
  key?: string
  id: string | number | undefined
  /** The id 0 stands for nobody, whose orders can be looked into as well. */
  mayBeNobody?: true
  /** The detail page lights no date chip. */
  isRangeUnnamed?: true
}

interface Named {
  name: string
  /** What stands in its place while it is hidden; by default the card's own. */
  hidden?: string
  picture?: string
  deleted?: boolean
}

/** Where a higher commission can be had, and for what. */
export interface Upgrade {
  productId?: string
  authorId?: string
  siteInfoId?: string
  /** Hundredths of a percent that the product could earn; what it earns in the showcase. */
  rate?: number
  presentRate?: number
  /** Of an account: how many products, and what they would bring in millionths of a yuan. */
  products?: number
  micros?: number
  coins?: number
  /** The account has to be authorised anew first. */
  isExpired?: boolean
}

export interface OrderView {
  upgrade?: Upgrade
  goods: Named & { link: DetailLink, hasMark?: boolean }
  /** When and through what it was sold. */
  facts: string[]
  status: { text: string, tone: 'grey' | 'orange' | 'green' | 'blue' | 'red' | 'purple' }
  orderId: string
  figures: Figure[]
  account: Named & { link: DetailLink }
  /** Whose order it is. */
  operator?: Named
}

export interface RankView extends Named {
  /** Its first letter stands in for a missing picture in tables. */
  initial?: string
  /** What else does; by default that of its type. */
  kind?: 'logo' | 'person' | 'shop'
  upgrade?: Upgrade
  link: DetailLink
  hasMark?: boolean
  /** Of a group that lies in another. */
  isChild?: boolean
  price?: string
  /** Below the name. */
  notes: string[]
  warning?: string
  figures: Figure[]
}

/** A rank row: how it looks as a card, beside its metrics for the table, by their fields. */
export interface RankRow extends Record<string, unknown> { view: RankView }

/** "--" for what is missing; 0 is a value. */
export const orDashes = (value: string | number | undefined): string | number => value === undefined || value === '' ? '--' : value

const PAGE = '/subpackages/packageForAsyncForDIZE/order-detail/main'
/** Only characters that would break the address are encoded. */
const escape = (value: string | number) => String(value).replace(/[%&=#?+]/g, encodeURIComponent)

/** The days of the orders tab. */
const homeRange = (): DateRange => ({ ...useOrderZsStore().homeFilterDateRange, rangeType: orderHomePageData.pageRangeType })

/** Nothing for a row without an id. */
export function orderDetailUrl(platformId: number, { type, key = `${type}_id`, id, mayBeNobody, isRangeUnnamed }: DetailLink, range = homeRange()): string | undefined {
  if (id === undefined || id === '' || (String(id) === '0' && !mayBeNobody))
    return undefined
  const { startDate, endDate, rangeType } = range
  const query = { platform_id: platformId, detail_type: type, [key]: id, start_date: startDate, end_date: endDate, ...!isRangeUnnamed && { rangeType } }
  return `${PAGE}?${Object.entries(query).map(([name, value]) => `${name}=${escape(value)}`).join('&')}`
}
