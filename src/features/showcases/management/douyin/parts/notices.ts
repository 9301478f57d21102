import type { Risk } from '../products/product'
import type { ShowcaseItem } from '@/trade/showcases/showcase-goods'
import dayjs from 'dayjs'
import { getCommissionCut } from '../api'
import { idOf, rateText } from '../products/product'

/** A notice about a product, shown with the QR code of a contact. */
export interface Notice {
  /** The back end's number of the customer service contact. */
  position: number
  title: string
  lines: string[]
  /** More lines, which are loaded later. */
  details?: Promise<{ lines: string[], /** there are more such products */ hasMore: boolean }>
  /** Below the QR code. */
  caption?: string
  /** The notice isn't shown without a QR code. */
  needsCode?: boolean
  /** The text of a button that closes the notice; without it, only the close mark does. */
  button?: string
}

const cutReasons: Record<number, string> = { 1: '团长计划变公开计划', 2: '商家降佣', 3: '变更团长计划' }

/** Accepts seconds, milliseconds or a text that begins with the date; "--" when unknown. */
export function cutDate(time: string): string {
  const moment = Number(time)
  if (!time || moment === 0)
    return '--'
  return moment > 0 ? dayjs(/^\d{13}$/.test(time) ? moment : moment * 1000).format('YYYY-MM-DD') : time.slice(0, 10)
}

/** Hundredths of a percent with both decimals. */
export function cutRate(rate: string): string {
  return !rate ? '--' : Number.isNaN(Number(rate)) ? rate : `${(Number(rate) / 100).toFixed(2)}%`
}

const cutLines = (date = '--', rates = '-----') => [`生效时间：${date}`, `降佣情况：${rates}`, '我们会持续为您监控佣金变动！']

async function cutDetails(item: ShowcaseItem) {
  const cut = await getCommissionCut(idOf(item)).catch(() => undefined)
  return {
    lines: cut ? cutLines(cutDate(cut.effect_time), `${cutRate(cut.cur_commission_rate)}-${cutRate(cut.apply_commission_rate)}`) : cutLines(),
    hasMore: (cut?.commission_reduce_goods ?? 0) > 1,
  }
}

export const riskNotices: Record<Risk, (item: ShowcaseItem) => Notice> = {
  expire: () => ({
    position: 261,
    title: '商品计划即将到期',
    lines: ['此商品计划将在7日内到期，为避免佣金损失，请根据升级提示升级商品或联系客服提供帮助'],
    button: '知道了',
  }),
  reduced: ({ last_reduced_ratio, reduced_type = 0 }) => ({
    position: 262,
    title: '商品降佣提示弹窗',
    lines: [`原佣金率：${rateText(last_reduced_ratio)}`, `降佣场景：${cutReasons[reduced_type] ?? ''}`, '请根据提示升级商品或联系客服提供帮助'],
    button: '知道了',
  }),
  willReduce: item => ({ position: 262, title: '商品即将降佣', lines: cutLines(), caption: '联系客服提供更多帮助', details: cutDetails(item) }),
}

export const applicationNotice: Notice = {
  position: 435,
  title: '联系顾问申请高佣',
  lines: ['该商品暂不支持升佣，扫码联系顾问提交信息，我们将尽快申请该商品的高佣链接'],
  needsCode: true,
}
