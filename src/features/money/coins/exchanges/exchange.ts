/*
 * Turns an exchange record into what its pages show: type and status texts, the notes, and the
 * button at the foot. The kind of goods and the delivery state decide nearly everything. Unknown
 * codes lead to an empty text or no button instead of an error.
 */
import type { CoinExchangeRecord } from './api'

/**
 * The numbers are those of shopping_type in the record and count up from 1, so inserting or
 * reordering members changes their meaning.
 */
export enum Goods { Physical = 1, Virtual, Cash, Course }
export const DELIVERED = 2

/**
 * The index type is a plain number because the back end may send a kind that is not listed;
 * goodsTypeOf then returns an empty text.
 */
const goodsTypes: Record<number, string> = { [Goods.Physical]: '实物商品', [Goods.Virtual]: '虚拟商品', [Goods.Cash]: '兑换现金', [Goods.Course]: '课程商品' }
export const goodsTypeOf = ({ shopping_type }: CoinExchangeRecord): string => goodsTypes[shopping_type] ?? ''
export const statusTextOf = ({ status }: CoinExchangeRecord): string => ({ 1: '待发放', [DELIVERED]: '已发放' })[status] ?? ''

export const exchangeStatusTabs = [{ label: '全部', code: 0 }, { label: '待发放', code: 1 }, { label: '已发放', code: DELIVERED }]

/**
 * `does` tells the page which step to take, so it need not compare the button texts.
 */
interface FootAction { text: string, does: 'service' | 'course' | 'receiver' }

const service = (text: string): FootAction => ({ text, does: 'service' })
/** The next step, by kind of goods and delivery state. */
const actions: Record<number, { waiting: FootAction, delivered?: FootAction }> = {
  [Goods.Virtual]: { waiting: service('联系发放'), delivered: service('查看发放') },
  [Goods.Cash]: { waiting: service('联系发放') },
  [Goods.Course]: { waiting: service('联系发放'), delivered: { text: '领取课程', does: 'course' } },
}

/**
 * Undefined means that there is no button. Delivered cash ends there, since its entry has no
 * `delivered` step, and so does an unknown kind of goods.
 */
export function footActionOf({ shopping_type, status, has_receive_info }: CoinExchangeRecord): FootAction | undefined {
  // Physical goods are handled before the table because they also depend on the receiver: first
  // the address form, then the customer service, and nothing once delivered.
  if (shopping_type === Goods.Physical)
    return status === DELIVERED ? undefined : has_receive_info ? service('联系客服') : { text: '填写收件信息', does: 'receiver' }
  // Any status other than 2 counts as waiting, so an unknown status still offers the first step.
  return actions[shopping_type]?.[status === DELIVERED ? 'delivered' : 'waiting']
}

/** The notes of virtual goods, line by line, once they are delivered. */
export function notesOf({ shopping_type, status, distribution_desc, shopping_exchange_content }: CoinExchangeRecord): { title: string, text: string }[] {
  if (shopping_type !== Goods.Virtual || status !== DELIVERED)
    return []
  // Empty notes are dropped together with their titles. The text "a\nb" arrives with a backslash
  // and the letter n, and leaves as two lines.
  return [{ title: '备注', text: distribution_desc }, { title: '奖励兑换', text: shopping_exchange_content }]
    .filter(({ text }) => text)
    .map(({ title, text }) => ({ title, text: text.replaceAll('\\n', '\n') }))
}

/** The customer service of this record, or the general one for exchanges. */
export const servicePositionOf = ({ customer_service_id }: CoinExchangeRecord): number => customer_service_id > 0 ? customer_service_id : 234
