/*
 * Turns a Douyin month report into the options of two charts: a line of valid orders per day and a
 * ring of media types. The line is built straight from the daily rows. The ring takes two steps:
 * the media entries first become a list of named, coloured genres with formatted sales, and that
 * list then becomes the pie's data. List and ring take their colours from the same palette in the
 * same order.
 */
import type { DouyinMonthReportInfo } from './api'
import type { ChartOptions } from '@/ui/media/chart'
import { linearGradient } from '@/ui/media/chart'
import { dayLabel, formatMonthReportCents } from './month-formats'

/**
 * Shared by both axes of the daily chart; the x axis spreads it to add fields of its own.
 */
const axisLabel = { color: '#6a6f78', fontSize: 10 }
const WEEK = 7

/** The axis names the first day, the last one, and one a week unless it is too close to the last. */
export const isDayNamed = (index: number, days: number): boolean =>
  index === 0 || index === days - 1 || (index % WEEK === 0 && index < days - 3)

/**
 * In a month of 31 days the x axis names indexes 0, 7, 14, 21 and 30; 28 drops out because 28 < 31
 * - 3 is false. With `minInterval` 1 the y axis has no fractions of an order.
 */
export const dailyTrendOptions = (days: DouyinMonthReportInfo['daily_trend']): ChartOptions => ({
  animation: false,
  grid: { left: 30, right: 16, top: 14, bottom: 24 },
  tooltip: { trigger: 'axis', valueFormatter: value => `${value}单` },
  xAxis: {
    type: 'category',
    boundaryGap: false,
    data: days.map(({ date }) => dayLabel(date)),
    axisLine: { show: false },
    axisTick: { show: false },
    axisLabel: { ...axisLabel, showMaxLabel: true, interval: index => isDayNamed(index, days.length) },
  },
  yAxis: { type: 'value', minInterval: 1, axisLabel, splitLine: { lineStyle: { color: '#F0F1F3' } } },
  series: [{
    type: 'line',
    smooth: true,
    symbol: 'none',
    data: days.map(day => day.valid_order_cnt),
    lineStyle: { width: 1, color: '#7387D7' },
    itemStyle: { color: '#7387D7' },
    areaStyle: { color: linearGradient(0, 0, 0, 1, [{ offset: 0, color: '#AABDF5' }, { offset: 1, color: '#F5F7FF' }]) },
  }],
})

const genreNames: Record<string, string> = { live: '直播', video: '视频', shop_list: '橱窗', others: '其他' }
/**
 * Used in turn: a fifth entry gets the first colour again.
 */
const genreColors = ['#7188FF', '#74F1CC', '#A38EF4', '#C6D2FD']

export interface Genre {
  name: string
  color: string
  /** "35.5%", or nothing. */
  ratio: string
  /**
   * Already formatted in yuan: 1234567 cents are "12,345.67" here.
   */
  sales: string
}

/** The kinds of media through which the goods were sold. */
export const genresOf = (media: DouyinMonthReportInfo['media_list']): Genre[] => media.map((entry, index) => ({
  name: genreNames[entry.media_type] ?? '其他',
  color: genreColors[index % genreColors.length]!,
  ratio: entry.ratio,
  sales: formatMonthReportCents(entry.valid_order_sales),
}))

/**
 * Looks at the text alone: one non-empty ratio is enough, and an empty list gives false.
 */
export const hasSales = (genres: Genre[]): boolean => genres.some(({ ratio }) => ratio)

/** On narrow phones the ring shrinks to leave space for the names. */
const narrow = { query: { maxWidth: 294 }, option: { series: [{ type: 'pie', width: 100, height: 100 }] } }

/**
 * Without any ratio the data stays empty, so the pie draws its grey empty circle. Otherwise the
 * slices are sized by the parsed ratio: "35.5%" gives 35.5, while an empty one gives NaN and so 0.
 */
export const genreOptions = (genres: Genre[]): ChartOptions => ({
  media: [narrow],
  animation: false,
  color: genreColors,
  tooltip: {
    trigger: 'item',
    triggerOn: 'click',
    renderMode: 'richText',
    confine: true,
    padding: [3, 2, 2, 6],
    textStyle: { color: '#555C6A', fontSize: 12, lineHeight: 12, textShadowBlur: 0 },
    // Reads back the fields that the series below puts into each data item beside `value`; the
    // chart's own type doesn't know them, hence the cast.
    formatter(shown) {
      const { ratio, sales, name } = (shown as unknown as { data: Genre }).data
      return `${name}:${ratio}(${sales}元)`
    },
  },
  series: [{
    type: 'pie',
    left: 0,
    top: 'middle',
    width: 120,
    height: 120,
    center: ['50%', '50%'],
    radius: ['72%', '90%'],
    label: { show: false },
    emphasis: { disabled: true },
    stillShowZeroSum: false,
    emptyCircleStyle: { color: '#F0F1F3' },
    itemStyle: { borderColor: '#fff', borderWidth: 1 },
    data: hasSales(genres) ? genres.map(({ name, ratio, sales }) => ({ name, ratio, sales, value: Number.parseFloat(ratio) || 0 })) : [],
  }],
})
