/*
 * Lists the orders that came from live stream clips and adds them up. Both endpoints go through
 * `rowsOf`, which picks the orders, shapes them for the client and applies the filters of the
 * request, so a total follows the same rules as the list. The totals then split the rows into
 * refunded and valid ones.
 */
import type { Answers, Call } from '../../answers'
import { takes } from '../../answers'
import { id, int, text } from '../../takes'
import { accounts } from '../../world/accounts'
import { ordersOf } from '../../world/sales'

/**
 * Turns an order's own status into the name used in answers; the filter by `flow_point` compares
 * with these names.
 */
const states = { paid: 'pay_succ', received: 'confirm', settled: 'settle', refunded: 'refund' }
const seconds = (time: number) => Math.floor(time / 1000)

/** The sales of live stream clips on Douyin. */
function rowsOf(call: Call) {
  const { text, number } = call
  // Bounds are in seconds and inclusive, and a bound of 0 is open. An order without a time must
  // fail an end bound, hence the extra check: its 0 would otherwise lie before every end, and
  // unsettled orders would show up in a search by settlement date.
  const within = (time: number, name: string) => (!number(`${name}_start`) || seconds(time) >= number(`${name}_start`)) && (!number(`${name}_end`) || (!!time && seconds(time) <= number(`${name}_end`)))
  const rows = ordersOf(call).filter(order => order.platform === 8 && order.source === '直播').map((order) => {
    // Every order's account has to be in the list, as its id and nickname are read below without a
    // check.
    const account = accounts.find(({ id }) => id === order.account)!
    // `user` and `times` serve the filters only and are removed at the end. Paid and received
    // orders share the entry status 3, and the entered amount stays 0 until the order is settled:
    // a commission of 500 with a fee of 50 is estimated at 450 from the start but entered only
    // then.
    return {
      user: order.user,
      times: [order.paidAt, order.settledAt, order.settledAt] as const,
      id: order.id,
      order_id: order.id,
      enter_status: { paid: 3, received: 3, settled: 1, refunded: 2 }[order.status],
      flow_point: states[order.status],
      product_img: order.goods.cover,
      product_name: order.goods.title,
      pay_goods_amount: order.amount,
      estimated_all_amount: order.commission - order.fee,
      enter_account_amount: order.status === 'settled' ? order.commission - order.fee : 0,
      pay_success_time: seconds(order.paidAt),
      settle_time: String(seconds(order.settledAt)),
      enter_account_at: String(seconds(order.settledAt)),
      koc_author_info: { author_id: account.uid, unique_id: `dy${account.uid}`, nickname: account.nickname },
      ip_author_info: { unique_id: 'ip-kitchen', nickname: '深夜厨房直播间' },
    }
  })
  // An empty or zero filter lets every row pass, and the filters that are set must all hold.
  return rows.filter(row => (!text('flow_point') || row.flow_point === text('flow_point'))
    && (!number('enter_status') || row.enter_status === number('enter_status'))
    && (!text('koc_author_id') || row.koc_author_info.author_id === text('koc_author_id'))
    && (!number('author_uid') || row.user === number('author_uid'))
    && within(row.times[0], 'pay_success_time') && within(row.times[1], 'settle_time') && within(row.times[2], 'enter_account_at'))
    .map(({ user, times, ...row }) => row)
}

type Row = ReturnType<typeof rowsOf>[number]

export default {
  'GET /api/slice/v1/order/list': takes({ page: int, pageSize: int, cursor: '', order_value: 'desc', order_key: 'pay_success_time', 'koc_author_id?': id, 'author_uid?': id, 'flow_point?': text, 'enter_status?': text, 'pay_success_time_start?': int, 'pay_success_time_end?': int, 'settle_time_start?': int, 'settle_time_end?': int, 'enter_account_at_start?': int, 'enter_account_at_end?': int }, call => call.page(rowsOf(call))),
  'GET /api/slice/v1/order/list_total': takes({ pay_success_time_start: ['', int], pay_success_time_end: ['', int] }, (call) => {
    const rows = rowsOf(call)
    const refunded = rows.filter(({ flow_point }) => flow_point === 'refund')
    // The refunded rows are the same objects as in `rows`, so `includes` finds them by identity;
    // copies would leave refunds among the valid orders.
    const valid = rows.filter(row => !refunded.includes(row))
    const sum = (some: Row[], name: 'pay_goods_amount' | 'estimated_all_amount' | 'enter_account_amount') => some.reduce((total, row) => total + row[name], 0)
    // The plain sums include refunds, the valid ones don't. The refund rate is a percentage with
    // one decimal: 1 refund in 3 orders gives 333 after rounding and then 33.3. Without orders it
    // is 0, which avoids dividing by zero.
    return {
      pay_goods_amount: sum(rows, 'pay_goods_amount'),
      all_order_num: rows.length,
      estimated_all_amount: sum(rows, 'estimated_all_amount'),
      valid_pay_goods_amount: sum(valid, 'pay_goods_amount'),
      valid_order_num: valid.length,
      valid_estimated_all_amount: sum(valid, 'estimated_all_amount'),
      refund_order_num: refunded.length,
      refund_rate: rows.length ? Math.round(refunded.length / rows.length * 1000) / 10 : 0,
      refund_pay_goods_amount: sum(refunded, 'pay_goods_amount'),
      real_all_amount: sum(valid, 'enter_account_amount'),
      enter_account_amount: sum(valid, 'enter_account_amount'),
    }
  }),
} satisfies Answers
