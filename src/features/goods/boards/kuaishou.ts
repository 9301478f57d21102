/*
 * Adapts Kuaishou's hot goods ranking to the same board shape as Douyin's. The `periods` table
 * holds it together: its keys are handed out as the board's periods, come back in the question, go
 * to the back end as numbers, and lead `figuresOf` to the matching label and count fields. Paging
 * follows the back end's cursor, not page numbers.
 */
import type { KsRankedGoods } from './api'
import type { BoardPlatform, BoardQuestion } from './boards'
import { formatIndistinctNumber } from '@/core/figures/numbers'
import { ksCommission } from '@/features/goods/kuaishou/kuaishou-goods'
import { TALENT_BOARD } from '@/features/goods/shared/home-product-rank'
import { inUnits } from '@/features/goods/shared/product-rules'
import { push } from '@/runtime/navigation'
import { buildQuery } from '@/runtime/query'
import { appendListTypeParam, GoodsListType, trackGoodsCardClick } from '@/trade/analytics/goods'
import { getKsCategoryList } from '@/trade/goods/kuaishou-goods'
import { getKsHotRankList } from './api'

/** 12345 → "1.2w+", 1234 → "1000+", 123 → "100+", below 50 → "50-". A formatted text stays as it is. */
export function formatPromoterNum(value: number | string | null = 0): string {
  // The default covers only undefined, but null and an empty text become 0 here as well and end as
  // "50-".
  const count = Number(value)
  if (Number.isNaN(count))
    return String(value)
  // `toFixed` rounds, so 15600 gives "1.6w+", while the steps below round down: 9999 gives
  // "9000+".
  if (count >= 10_000)
    return `${(count / 10_000).toFixed(1)}w+`
  // The larger step has to come first: with 100 in front, 1234 would give "1200+" instead of
  // "1000+".
  const step = [1000, 100].find(step => count >= step)
  return step ? `${Math.floor(count / step) * step}+` : count >= 50 ? '50+' : '50-'
}

/** Kuaishou numbers its periods; the talents' board has numbers of its own. */
const periods = [
  { sales: '1', talents: '5', name: '昨日榜', span: '昨日', sold: 'sold_count_1d', promoters: 'promoter_1d' },
  { sales: '2', talents: '6', name: '7日榜', span: '近7日', sold: 'sold_count_7d', promoters: 'promoter_7d' },
  { sales: '3', talents: '7', name: '30日榜', span: '近30日', sold: 'sold_count_30d', promoters: 'promoter_30d' },
] as const

function figuresOf(goods: KsRankedGoods, { type, period }: BoardQuestion) {
  // The sales and talents keys don't overlap, so either kind finds exactly one entry. The period
  // must come from `periods`; an unknown key would find nothing and the destructuring would throw.
  const { span, sold, promoters } = periods.find(({ sales, talents }) => [sales, talents].includes(period as never))!
  if (type !== TALENT_BOARD)
    return [{ label: `${span}销量`, value: formatIndistinctNumber(goods[sold]) }]
  // An absent count is caught before formatting, because `formatPromoterNum` would take undefined
  // as 0 and show "50-".
  const count = goods[promoters]
  return [
    { label: `${span}推广达人`, value: count === undefined ? '' : formatPromoterNum(count) },
    { label: '月销', value: formatIndistinctNumber(goods.sold_count_30d) },
  ]
}

export const kuaishouBoards: BoardPlatform<KsRankedGoods> = {
  key: 'kuaishou',
  title: '快手-爆品榜单',
  path: '/subpackages/packageForKsZevo/hot-selling-list/main',
  prePage: '/pages/inspection/main?platform_id=1&tab=kuaishou',
  addText: '批量添加货架',
  end: '没有更多了~',
  trendColor: '#2361ff',
  keepsDraft: false,
  reloadsByCategory: true,
  // The same span has another key on the talents' board ('5' instead of '1' for yesterday), so a
  // key can't be carried over when the board changes.
  periods: type => periods.map(({ sales, talents, name }) => ({ key: type === TALENT_BOARD ? talents : sales, name })),
  categories: async () => (await getKsCategoryList({ level: 0 })).list.map(({ channel_id, channel_name }) => ({ id: channel_id, text: channel_name, child: [] })),
  // An empty category or rate is left out of the request altogether, since spreading `false` adds
  // no field. An empty price is sent as an empty list instead.
  async load({ type, period, category, price, rate }, _page, cursor) {
    const answer = await getKsHotRankList({
      rank_type: type,
      ...category !== '' && { category_id: category },
      order_key: Number(period),
      cursor,
      page_size: 10,
      price_range: price || [],
      ...rate !== '' && { commission_rate: rate },
    })
    // `useHotBoard` ends its list by `has_more`, so that is derived here: an empty `next_cursor`
    // marks the last page.
    return { ...answer, has_more: answer.next_cursor !== '' }
  },
  // Rows are told apart by activity and product together, so one product in two activities makes
  // two rows.
  keyOf: ({ activity_id, product_id }) => `${activity_id}-${product_id}`,
  row: (goods, question) => ({
    title: goods.title ?? '',
    cover: goods.cover ?? '',
    mark: '快手',
    price: goods.price ?? 0,
    rate: inUnits(goods.commission_rate),
    adRate: '',
    earnedLabel: '赚',
    earned: ksCommission(goods),
    coins: 0,
    figures: figuresOf(goods, question),
    trend: question.type === TALENT_BOARD ? [] : goods.promotion_info?.map(({ order_num }) => order_num) ?? [],
  }),
  // The click is tracked before the navigation begins, and the list type goes along in the link as
  // well as in the tracking.
  open(goods, { type }, position) {
    trackGoodsCardClick(goods, { listType: GoodsListType.rank, listId: String(type), position, targetPlatform: 'kuaishou' })
    const { activity_id, product_id, pre_activity_id } = goods
    const query = buildQuery({ activity_id, product_id, pre_activity_id })
    void push(appendListTypeParam(`/subpackages/packageForKsZevo/zevo-goods-detail/main?${query}`, GoodsListType.rank))
  },
  exposeId: ({ goods_id, product_id }) => goods_id || product_id || '',
}
