import type { BarSeriesOption, LineSeriesOption, PieSeriesOption } from 'echarts/charts'
import type { GridComponentOption, LegendComponentOption, TitleComponentOption, TooltipComponentOption } from 'echarts/components'
import type { ComposeOption, EChartsType } from 'echarts/core'

/** The parts that a chart can have. To use another one, register it in `echarts.ts`, too. */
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

/** A gradient for a chart's area, between two points of its box; coordinates are from 0 to 1. */
export const linearGradient = (x: number, y: number, x2: number, y2: number, colorStops: { offset: number, color: string }[]) =>
  ({ type: 'linear' as const, x, y, x2, y2, colorStops })
