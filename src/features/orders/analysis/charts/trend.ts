import type { ChartOptions } from '@/ui/media/chart'
import { formatWan } from '@/core/figures/numbers'
import { linearGradient } from '@/ui/media/chart'

/** `label`: an hour, "07:00", or a day. */
export interface TrendPoint { label: string, value: number }

export interface Trend {
  /** The name of the metric: "全部销售额". */
  metric: string
  points: readonly TrendPoint[]
  /** The points of an earlier period, for comparison. */
  compared?: readonly TrendPoint[]
  /** The names of both lines, when there are two. */
  names?: readonly [string, string]
  /** Labels of the axis. There are more than points while the day isn't over. */
  labels?: readonly string[]
}

export const TREND_COLORS = ['#9a87f9', '#2361ff'] as const

const axisValue = (value: number): string => value > 10_000 ? `${value / 10_000}w` : value > 1000 ? `${value / 1000}k` : String(value)

/** The text shown for a touched point. */
export function trendTip({ metric, points, compared = [], names = ['', ''], labels = points.map(point => point.label) }: Trend, place: number): string {
  const lines = [points, compared].map((line, index) => ({ name: names[index], value: line[place]?.value }))
  return [
    labels[place] ?? '',
    ...lines.flatMap(({ name, value }) => value === undefined ? [] : `${compared.length && name ? `${name}-` : ''}${metric}：${formatWan(value)}`),
  ].join('\n')
}

const axis = {
  axisLine: { show: true, lineStyle: { color: '#ccc' } },
  axisTick: { show: false },
  axisLabel: { color: '#5d6678' },
}

export function trendOptions(trend: Trend): ChartOptions {
  const { points, compared = [], labels = points.map(point => point.label) } = trend
  return {
    // Half of the last label stands right of its point.
    grid: { left: 4, right: 20, top: 24, bottom: 0, containLabel: true },
    tooltip: {
      trigger: 'axis',
      confine: true,
      renderMode: 'richText',
      axisPointer: { type: 'cross', label: { show: false } },
      textStyle: { color: '#555c6a', fontSize: 12 },
      formatter: at => trendTip(trend, (Array.isArray(at) ? at[0] : at)?.dataIndex ?? 0),
    },
    xAxis: { type: 'category', data: [...labels], ...axis },
    yAxis: { type: 'value', scale: true, splitNumber: 3, splitLine: { lineStyle: { color: '#f6f6f7' } }, ...axis, axisLabel: { ...axis.axisLabel, formatter: axisValue } },
    series: [points, compared].map((line, index) => ({
      type: 'line',
      smooth: true,
      symbol: 'circle',
      symbolSize: 3,
      color: TREND_COLORS[index],
      lineStyle: { width: 1 },
      areaStyle: { opacity: 0.7, color: linearGradient(0, 0, 0, 1, [{ offset: 0, color: TREND_COLORS[index]! }, { offset: 1, color: '#fff' }]) },
      data: line.map(point => point.value),
    })),
  }
}
