import type { DateRange } from '@/core/figures/dates'
import { orderHomePageData } from '../order-home-data'
import { useOrderZsStore } from '../order-home-store'

/** The common form of all platforms' rows; each platform converts its own rows to it. */

export interface Figure {
  label: string
  value: string | number
  /** Not known yet. */
  muted?: boolean
}

type DetailType = 'goods' | 'account' | 'shop' | 'user' | 'group'

/** The default pictures. */
export const standIns: Record<DetailType, 'logo' | 'person' | 'shop'> = { goods: 'logo', account: 'person', shop: 'shop', user: 'person', group: 'logo' }

/** The subject of a row, named as the detail page expects it. */
export interface DetailLink {
  type: DetailType
  /** The name of the id in the link; by default it follows from the type. */
  key?: string
  id: string | number | undefined
  /** The id 0 stands for orders that belong to nobody; they have a detail page, too. */
  mayBeNobody?: true
  /** The detail page highlights no date chip. */
  isRangeUnnamed?: true
}

interface Named {
  name: string
  /** The text shown while the name is hidden; by default the card's own text. */
  hidden?: string
  picture?: string
  deleted?: boolean
}

/** A possible upgrade to a higher commission. */
export interface Upgrade {
  productId?: string
  authorId?: string
  siteInfoId?: string
  /** The commission that the product could earn, and the one that it earns now, in hundredths of a percent. */
  rate?: number
  presentRate?: number
  /** For accounts: the number of such products, and the possible gain in millionths of a yuan. */
  products?: number
  micros?: number
  coins?: number
  /** The account must be authorised again first. */
  isExpired?: boolean
}

export interface OrderView {
  upgrade?: Upgrade
  goods: Named & { link: DetailLink, hasMark?: boolean }
  /** The time and the channel of the sale. */
  facts: string[]
  status: { text: string, tone: 'grey' | 'orange' | 'green' | 'blue' | 'red' | 'purple' }
  orderId: string
  figures: Figure[]
  account: Named & { link: DetailLink }
  /** Whose order it is. An empty `picture` shows the default one, a missing `picture` none. */
  operator?: Named
}

export interface RankView extends Named {
  /** Replaces a long name on cards; tables show the whole name. */
  shortName?: string
  /** Its first letter stands in for a missing picture in tables. */
  initial?: string
  /** The default picture; by default that of the link's type. */
  kind?: 'logo' | 'person' | 'shop'
  upgrade?: Upgrade
  link: DetailLink
  hasMark?: boolean
  /** The row is a group inside another group. */
  isChild?: boolean
  price?: string
  /** Below the name. */
  notes: string[]
  warning?: string
  figures: Figure[]
}

/** A row of a ranking: its view as a card, and its metrics for the table, by their fields. */
export interface RankRow extends Record<string, unknown> { view: RankView }

/** "--" for what is missing; 0 is a value. */
export const orDashes = (value: string | number | undefined): string | number => value === undefined || value === '' ? '--' : value

const PAGE = '/subpackages/packageForAsyncForDIZE/order-detail/main'
/** Only characters that would break the address are encoded. */
const escape = (value: string | number) => String(value).replace(/[%&=#?+]/g, encodeURIComponent)

/** The days of the orders tab. */
const homeRange = (): DateRange => ({ ...useOrderZsStore().homeFilterDateRange, rangeType: orderHomePageData.pageRangeType })

/** Undefined for a row without an id. */
export function orderDetailUrl(platformId: number, { type, key = `${type}_id`, id, mayBeNobody, isRangeUnnamed }: DetailLink, range = homeRange()): string | undefined {
  if (id === undefined || id === '' || (String(id) === '0' && !mayBeNobody))
    return undefined
  const { startDate, endDate, rangeType } = range
  const query = { platform_id: platformId, detail_type: type, [key]: id, start_date: startDate, end_date: endDate, ...!isRangeUnnamed && { rangeType } }
  return `${PAGE}?${Object.entries(query).map(([name, value]) => `${name}=${escape(value)}`).join('&')}`
}
