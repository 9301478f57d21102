/*
 * Adapts Douyin's hot goods ranking to the shape that `useHotBoard` works with. A question (board,
 * period, category, filters) goes out through `load`, and `row` turns the returned goods into
 * display rows for that same question. The talents' board differs from the others in its label,
 * its second figure and its missing trend.
 */
import type { BoardCategory, BoardPlatform } from './boards'
import type { Category, SelectionGoods } from '@/trade/goods/selection'
import { HOME_PATH } from '@/core/login/login-token'
import { rankPeriods, TALENT_BOARD } from '@/features/goods/shared/home-product-rank'
import { salesByDay } from '@/features/goods/shared/sales-trend'
import { push } from '@/runtime/navigation'
import { adCommissionRateText, toFiniteNumber } from '@/trade/goods/goods-record'
import { getCategoryTree, getHotRankList } from '@/trade/goods/selection'

const spans: Record<string, string> = { '1d': '昨日', '7d': '近7日', '30d': '近30日' }

function figureLabel(period: string, type: number): string {
  // Only the part after the last underscore counts: `order_num_30d` gives `30d` and so '近30日销量',
  // or '近30日推广达人' on the talents' board. A period without a known ending falls back to '总销量'.
  const span = spans[period.split('_').at(-1)!]
  return span ? `${span}${type === TALENT_BOARD ? '推广达人' : '销量'}` : '总销量'
}

/** The back end formats the counts itself, e.g. "1.2w". */
function countText(goods: SelectionGoods, name: string): string {
  // The field's name is put together at run time, so the goods are copied into a record that any
  // string may index. A missing count shows as "0".
  const counts: Record<string, unknown> = { ...goods }
  return String(counts[`${name}_format`] ?? 0)
}

const boardCategory = ({ givenId, text, child }: Category): BoardCategory => ({ id: givenId, text, child: child.map(boardCategory) })

export const douyinBoards: BoardPlatform<SelectionGoods> = {
  key: 'douyin',
  title: '爆品榜单',
  path: '/subpackages/packageForRank/business/main',
  prePage: HOME_PATH,
  addText: '批量添加橱窗',
  end: '',
  trendColor: '#9a87f9',
  keepsDraft: true,
  reloadsByCategory: false,
  periods: rankPeriods,
  categories: async () => (await getCategoryTree({ level: 2 })).list.map(boardCategory),
  // The period's key serves twice: as the sort field here and, with `_format` added, as the field
  // whose count `row` shows. Paging goes by page number, so the cursor is not taken.
  load: ({ type, period, category, subcategory, price, rate }, page) => getHotRankList({
    page,
    paginate: 10,
    type,
    order_key: period,
    order_value: 'desc',
    cat_id: category,
    first_cid: subcategory,
    cus_filter: { price, commission_rate: rate },
    order_num_format_short: 1,
  }),
  keyOf: ({ activity_goods_id }) => activity_goods_id,
  row: (goods, { type, period }) => ({
    title: goods.title ?? '',
    cover: goods.cover ?? '',
    mark: goods.has_douin_goods_tag ? '抖in' : '',
    price: goods.price ?? 0,
    rate: goods.commission_rate_all,
    adRate: adCommissionRateText(goods),
    earnedLabel: '佣金',
    earned: toFiniteNumber(goods.commission_amount),
    coins: toFiniteNumber(goods.estimate_rebate),
    figures: [
      { label: figureLabel(period, type), value: countText(goods, period) },
      ...type === TALENT_BOARD ? [{ label: '月销', value: countText(goods, 'order_num_30d') }] : [],
    ],
    trend: type === TALENT_BOARD ? [] : salesByDay(goods.goods_trend ?? []),
  }),
  open: ({ activity_goods_id }) => void push(`/subpackages/packageForRank/selection-detail/main?activity_goods_id=${activity_goods_id}`),
  exposeId: () => '',
}
