/*
 * Turns a product's daily figures into options for a line chart. A metric names the field to plot
 * and how its total and single days read. `trendChart` takes that field from each day and passes
 * dates, values and a tooltip function to `trendLine`, which adds the axes and colours. Nothing
 * here keeps state.
 */
import type { getSelectionDataOverview } from '@/trade/goods/selection'
import type { ChartOptions } from '@/ui/media/chart'
import { formatWanShort } from '@/core/figures/numbers'
import { linearGradient } from '@/ui/media/chart'

type Overview = Awaited<ReturnType<typeof getSelectionDataOverview>>
type Day = Overview['list'][number]

interface Metric {
  field: 'order_num' | 'view_num' | 'kol_num' | 'video_count' | 'issue_rate'
  title: string
  total: (of: Overview) => string | number
  /** The text for a day's value when the plain number isn't enough. */
  text?: (of: Day) => string
  /**
   * Goes onto the axis labels only; the tooltip doesn't append it.
   */
  unit?: string
}

export const metrics: Metric[] = [
  { field: 'order_num', title: '销量', total: of => of.total_sale_num_format || 0, text: day => day.order_num_format },
  { field: 'view_num', title: '浏览量', total: of => formatWanShort(of.total_view_num || 0) },
  { field: 'kol_num', title: '关联达人数', total: of => formatWanShort(of.total_kol_num || 0) },
  { field: 'video_count', title: '发布视频数', total: of => formatWanShort(of.total_video_num || 0) },
  { field: 'issue_rate', title: '出单率', total: of => of.total_issue_rate || 0, text: day => day.issue_rate_format, unit: '%' },
]

/** True when nobody has promoted the product. */
export const isUnknown = (of: Overview): boolean =>
  [of.total_view_num, of.total_sale_num, of.total_video_num, of.total_kol_num, of.total_issue_rate].every(value => !value || value === '0')

/** 15000 → "1.5w", 1500 → "1.5k". */
export function axisText(value: number): string {
  // `Number` drops a trailing zero: 20000 / 10000 gives "2.0" and then "2w". The unit is chosen
  // before rounding, so 9999 becomes "10k". Values below 1000 stay as they are.
  const [size, unit] = value >= 10_000 ? [10_000, 'w'] : value >= 1000 ? [1000, 'k'] : [1, '']
  return size === 1 ? String(value) : `${Number((value / size).toFixed(1))}${unit}`
}

const BLUE = '#2361ff'

interface TrendLine {
  days: string[]
  values: number[]
  /** The tooltip's text for a day, without its date. */
  tip: (day: number) => string
  unit?: string
}

export const trendLine = ({ days, values, tip, unit = '' }: TrendLine): ChartOptions => ({
  grid: { top: 24, right: 24, bottom: 8, left: 4, containLabel: true },
  tooltip: {
    trigger: 'axis',
    confine: true,
    formatter(points) {
      // `points` may be one point or an array, and `flat` makes both a list. Without a point the
      // first day is used; an index without a date gives an empty tooltip.
      const day = [points].flat()[0]?.dataIndex ?? 0
      return days[day] ? `${days[day]}<br>${tip(day)}` : ''
    },
  },
  xAxis: { type: 'category', boundaryGap: false, data: days, axisTick: { show: false }, axisLine: { lineStyle: { color: '#eceef2' } }, axisLabel: { color: '#6a6f78' } },
  yAxis: { type: 'value', axisLabel: { color: '#6a6f78', formatter: (value: number) => axisText(value) + unit }, splitLine: { lineStyle: { color: '#eceef2' } } },
  series: [{
    type: 'line',
    smooth: true,
    symbol: 'circle',
    data: values,
    lineStyle: { color: BLUE },
    itemStyle: { color: BLUE },
    areaStyle: { color: linearGradient(0, 0, 0, 1, [{ offset: 0, color: 'rgba(35, 97, 255, 0.25)' }, { offset: 1, color: 'rgba(35, 97, 255, 0)' }]) },
  }],
})

export const trendChart = (days: readonly Day[], { field, title, text, unit }: Metric): ChartOptions => trendLine({
  days: days.map(({ statistics_time }) => statistics_time),
  values: days.map(day => day[field]),
  // `||` also replaces an empty text with the plain number. The index is valid because `trendLine`
  // calls `tip` only for a day that has a date.
  tip: index => `${title} ${text?.(days[index]!) || days[index]![field]}`,
  unit,
})
