/*
 * Loads Douyin's ranked products or accounts and shapes them for cards and tables, and converts
 * the saved field settings to a look and back. loadRank fetches one page and sends each item
 * through rankRow, which formats the figures. Field lists follow the order of cooperationMetrics
 * in both directions, whatever order the settings have.
 */
import type { DouyinRankQuery, FieldConfig } from './api'
import type { CooperationFilters, CooperationView, EmptyReason } from './cooperation'
import type { RankRow } from '@/features/orders/home/lists/views'
import type { PageAnswer } from '@/ui/lists/paged-list'
import { fetchDouyinOrders, fetchDouyinRank } from './api'
import { douyinQuery, emptyWhenForbidden, readEmptyReason } from './douyin'
import { cooperationMetrics, hundredthsText, metricTexts, withCurrency } from './metrics'

export type RankedView = Exclude<CooperationView, 'orders'>

/** What differs between ranked products and ranked accounts. */
export const rankedViews: Record<RankedView, { subject: string, configTitle: string }> = {
  products: { subject: '商品', configTitle: '商品字段设置' },
  authors: { subject: '账号', configTitle: '账号字段设置' },
}

/** The figures that fit on a card. */
export const cardMetrics = cooperationMetrics.slice(0, 3)
/** The back end can't sort by rates. */
export const isSortable = ({ kind }: typeof cooperationMetrics[number]): boolean => kind !== 'ratio'

// --- Which figures, and how they stand ----------------------------------------------------------

export interface RankLook { fields: string[], isCard: boolean }

const allFields = cooperationMetrics.map(({ key }) => key)
export const defaultLook: RankLook = { fields: allFields, isCard: true }

/** Unknown figures are left out; when none remains, the default look is used. */
export function readLook({ show_fields, data_show_style }: FieldConfig): RankLook {
  // Filtering allFields rather than show_fields fixes the order and removes duplicates.
  const fields = allFields.filter(key => show_fields.includes(key))
  return fields.length ? { fields, isCard: data_show_style !== 'list' } : defaultLook
}
/**
 * Reverses readLook, with one exception: a look without fields is saved as an empty list and read
 * back as the default look.
 */
export const writeLook = ({ fields, isCard }: RankLook): FieldConfig =>
  ({ show_fields: allFields.filter(key => fields.includes(key)), data_show_style: isCard ? 'card' : 'list' })

// --- Rows ---------------------------------------------------------------------------------------

/** 15600 → "1.6万" */
export function followersText(count: string | undefined): string {
  // Number('') would be 0, so an empty or absent count is turned into NaN to be shown as "--".
  const followers = Number(count || Number.NaN)
  // Written as a negation because NaN fails every comparison; `followers < 0` would let it
  // through.
  if (!(followers >= 0))
    return '--'
  // 15600 gives "1.6"; the outer Number turns "1.0" into 1, so 10000 reads "1万".
  return followers < 10_000 ? String(followers) : `${Number((followers / 10_000).toFixed(1))}万`
}

type Item = Awaited<ReturnType<typeof fetchDouyinRank>>['items'][number]

export interface CooperationRankRow extends RankRow { key?: string }

/**
 * The formatted figures lie at the top level under their metric keys, while `view` holds the name,
 * picture and the three card figures. A price that is absent or 0 is shown as "--".
 */
export function rankRow({ group_id, metrics, product, author }: Item, view: RankedView): CooperationRankRow {
  const texts = metricTexts(metrics)
  const price = product?.price ? hundredthsText(product.price) : '--'
  const isProduct = view === 'products'
  return {
    ...texts,
    key: group_id || product?.product_id || author?.author_account_id,
    price,
    view: {
      name: (isProduct ? product?.title : author?.nickname) || '--',
      picture: isProduct ? product?.cover : author?.avatar,
      link: { type: isProduct ? 'goods' : 'account', id: undefined },
      price: isProduct ? withCurrency(price) : undefined,
      notes: isProduct ? [] : [`粉丝：${followersText(author?.follower_count)}`],
      figures: cardMetrics.map(({ key, name, kind }) => ({ label: name, value: kind === 'money' ? withCurrency(texts[key]!) : texts[key]! })),
    },
  }
}

export interface RankPage extends PageAnswer<CooperationRankRow> { emptyReason: EmptyReason }

export async function loadRank(filters: CooperationFilters, view: RankedView, sort: Pick<DouyinRankQuery, 'page' | 'sort_key' | 'sort_direction'>): Promise<RankPage> {
  try {
    const { items, total } = await fetchDouyinRank({ ...douyinQuery(filters, view), ...sort })
    // Only the request for orders says why the list is empty.
    const isEmpty = sort.page === 1 && !items.length
    // Costs a second request only when page 1 is empty; an empty later page merely means that the
    // ranking has ended.
    const reason = isEmpty ? (await fetchDouyinOrders(douyinQuery(filters, 'orders'), '')).empty_reason : ''
    return { list: items.map(item => rankRow(item, view)), total, emptyReason: readEmptyReason(reason) }
  }
  catch (failure) {
    // Failures of either request end up here, and so does the error that douyinQuery throws for an
    // invalid account id.
    return { list: [], total: 0, emptyReason: emptyWhenForbidden(failure) }
  }
}
