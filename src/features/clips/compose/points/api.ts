/*
 * Reads the user's points from the back end: the balance, the packages for sale and the past
 * changes.
 */
import { listOf, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

const root = '/api/slice/v1/points'

export const getPointsBalance = async (): Promise<number> =>
  (await requestV3({ url: `${root}/account`, read: record({ balance: number }) })).balance

/**
 * A price of 990 is 9.90 yuan, so it has to be divided by 100 for display.
 */
const rechargeOption = record({ package_id: number, points: number, /** cents */ amount_fen: number, display_name: text })
export const listRechargeOptions = () =>
  requestV3({ url: `${root}/recharge_options`, read: record({ options: listOf(rechargeOption) }) })

/**
 * With a `total` of 45, three pages hold the whole list.
 */
export const listPointsTransactions = (page: number) => requestV3({
  url: `${root}/transaction_list`,
  payload: { page, page_size: 20 },
  read: record({
    list: listOf(record({ transaction_no: text, change_type_desc: text, remark: text, amount: number, created_at: number })),
    total: number,
  }),
})
