import type { ChartOptions } from '@/ui/media/chart'
import { formatNumberWithSeparator } from '@/core/figures/numbers'
import { shorten } from '@/core/figures/text'

export interface Share {
  name: string
  value: number
  /** "35.2%" */
  ratio: string
}

export const CONSTITUTE_COLORS = ['#7188ff', '#74f1cc', '#a38ef4', '#76eef5', '#e892f6', '#4fa6f6', '#b4f68c', '#f28383', '#c6d2fd', '#f5c4a1']
/** The colour of all shares after the last colour of the list. */
const OTHERS = '#737e97'
export const colorOf = (place: number, colors: readonly string[] = CONSTITUTE_COLORS): string => colors[place] ?? OTHERS

/** "1,234.5" → 1234.5, "12%" → 12; 0 if it isn't a number. */
export const parseNumericText = (text: string | number): number => Number(String(text).replace(/[,%]/g, '')) || 0

interface SentShare { title: string, ratio: string, value: string }
export const toShare = ({ title, ratio, value }: SentShare): Share => ({ name: title, value: parseNumericText(value), ratio: ratio || '0%' })

/** Some services send a formatted text, which stays, and some a number. */
export const totalText = (total: string | number = 0, decimals = 2): string =>
  typeof total === 'string' && total ? total : formatNumberWithSeparator(total || 0, decimals)

const LONGEST = 8
export const shortName = (name: string): string => shorten(name, LONGEST)

/** A ring that leaves its middle to the total, or to the share that was tapped. */
export const ringOptions = (shares: readonly Share[], colors?: readonly string[]): ChartOptions => ({
  series: [{
    type: 'pie',
    name: '成交构成',
    radius: ['74%', '94%'],
    label: { show: false },
    emphasis: { label: { show: false }, scaleSize: 3 },
    itemStyle: { borderColor: '#fff', borderWidth: 1, borderRadius: 2 },
    data: shares.map(({ name, value }, place) => ({ name, value, itemStyle: { color: colorOf(place, colors) } })),
  }],
})
