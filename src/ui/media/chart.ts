import type { BarSeriesOption, LineSeriesOption, PieSeriesOption } from 'echarts/charts'
import type { GridComponentOption, LegendComponentOption, TitleComponentOption, TooltipComponentOption } from 'echarts/components'
import type { ComposeOption, EChartsType } from 'echarts/core'

/** What a chart may consist of; a further kind has to be registered in `echarts.ts`. */
export type ChartOptions = ComposeOption<
  | BarSeriesOption
  | LineSeriesOption
  | PieSeriesOption
  | GridComponentOption
  | LegendComponentOption
  | TitleComponentOption
  | TooltipComponentOption
>

export type Chart = EChartsType

/** A colour for a chart's areas: between two points of the area's box, each from 0 to 1. */
export const linearGradient = (x: number, y: number, x2: number, y2: number, colorStops: { offset: number, color: string }[]) =>
  ({ type: 'linear' as const, x, y, x2, y2, colorStops })
