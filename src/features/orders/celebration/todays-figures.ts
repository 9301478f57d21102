import { todayText } from '@/core/figures/dates'
import { loadOrderOverview } from '@/features/orders/home/overview/api'

const COUNTS = ['全部单数', '全部订单数']

/** What the user has sold today, as the overview of the orders shows it. */
export async function loadTodaysFigures(): Promise<{ sales: string, orders: string }> {
  const today = todayText()
  const { listData } = await loadOrderOverview({ rangeType: 'today', startDate: today, endDate: today })
  const cells = listData.flat()
  const valueOf = (names: string[]) => String(cells.find(({ name }) => names.includes(name))?.value ?? '')
  return { sales: valueOf(['全部销售额']), orders: valueOf(COUNTS) }
}
