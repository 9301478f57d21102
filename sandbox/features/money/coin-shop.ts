/*
 * Sells goods for coins and shows what a user has exchanged. The goods belong to the world, so
 * stock and popularity are shared by its users, while the exchanges sit in each user's account. An
 * exchange checks stock and balance before it changes anything; afterwards rowOf turns the stored
 * record into the reply for both the list and the single view, and the receiver's details can be
 * added once.
 */
import type { Answers, Call } from '../../answers'
import type { Exchange, ShopGoods, ShoppingKind } from '../../world/coins'
import { open, refuse, takes } from '../../answers'
import { id, int, text, words } from '../../takes'
import { balanceOf, coinsOf, exchangeGoods, shopOf } from '../../world/coins'

/**
 * A name that is not listed gives undefined, which the list takes as no limit on the kind.
 */
const kinds: Record<string, ShoppingKind> = { SHOPPING_TYPE_PHYSICAL: 1, SHOPPING_TYPE_VIRTUAL: 2, SHOPPING_TYPE_MONEY: 3, SHOPPING_TYPE_COURSE: 4 }
const orders: Record<string, (a: ShopGoods, b: ShopGoods) => number> = {
  API_SHOPPING_SORT_TYPE_HOT_ASC: (a, b) => a.redeemed - b.redeemed,
  API_SHOPPING_SORT_TYPE_HOT_DESC: (a, b) => b.redeemed - a.redeemed,
  API_SHOPPING_SORT_TYPE_POINT_ASC: (a, b) => a.point - b.point,
  API_SHOPPING_SORT_TYPE_POINT_DESC: (a, b) => b.point - a.point,
}
const seconds = (time: number) => Math.floor(time / 1000)

/**
 * The delivery time decides the status: 1 while it is 0, then 2. Only then do the fields for the
 * kind fill in: logistics for kind 1, a code for kind 2, a course link for kind 4. The double
 * backslash in two of the texts sends a backslash and an n, not a line break.
 */
function rowOf({ id, goods, time, deliveredAt, submittedAt, receiver }: Exchange) {
  const isVirtual = goods.kind === 2
  return {
    id,
    order_no: `JB${id}${seconds(time)}`,
    shopping_type: goods.kind,
    shopping_title: goods.title,
    shopping_image: goods.image,
    point: goods.point,
    status: deliveredAt ? 2 : 1,
    created_at: seconds(time),
    distribution_time: seconds(deliveredAt),
    logistics_company: goods.kind === 1 && deliveredAt ? '顺丰速运' : '',
    logistics_number: goods.kind === 1 && deliveredAt ? `SF10${id}8812345` : '',
    distribution_desc: isVirtual && deliveredAt ? '会员已发放\\n请在 30 天内兑换' : '',
    shopping_exchange_content: isVirtual && deliveredAt ? `兑换码：VQ-${id}-7KD2\\n兑换地址：https://vip.velquarin.example/redeem` : '',
    has_receive_info: !!receiver,
    customer_service_id: 234,
    course_link_snapshot: goods.kind === 4 && deliveredAt ? `https://course.velquarin.example/c/${goods.id}` : '',
    receive_info: receiver ?? null,
    receive_info_submitted_at: seconds(submittedAt),
  }
}

/**
 * The field name is a parameter because the two routes call it differently. Only the caller's
 * exchanges are searched, so another user's id is refused like an unknown one.
 */
const exchangeAsked = (call: Call, name: string) => coinsOf(call).exchanges.find(({ id }) => id === call.number(name)) ?? refuse(5811, '兑换记录不存在')

export default {
  'GET /api/user_point/v1/shopping/list': takes({ page_method: 2, page_size: int, page: int, 'type?': text, 'sort_type?': text, 'point?': int, 'order_value?': 'asc' }, open((call) => {
    const kind = kinds[call.text('type')]
    // A missing or zero point means no upper limit.
    const budget = call.number('point') || Infinity
    // filter returns a new array, which matters because the sort below works in place and would
    // otherwise reorder the shop itself.
    const goods = shopOf(call.world).filter(goods => (!kind || goods.kind === kind) && goods.point <= budget)
    const order = orders[call.text('sort_type')]
    // Without a known sort_type the goods stay in the shop's order.
    return call.page((order ? goods.sort(order) : goods).map(({ id, title, image, point, inventory, redeemed, detail }) =>
      ({ id, title, image, point, inventory, redemption_count: redeemed, has_detail: !!detail })))
  })),
  'GET /api/user_point/v1/shopping/detail': takes({ id }, open((call) => {
    const goods = shopOf(call.world).find(({ id }) => id === call.number('id')) ?? refuse(5812, '商品已下架')
    // The second picture is found by name: "coin-3.png" becomes "coin-detail-3.png".
    return { detail_images: [goods.image, goods.image.replace('coin-', 'coin-detail-')], detail_text: goods.detail }
  })),
  'POST /api/user_point/v1/shopping/exchange': takes({ id }, (call) => {
    const goods = shopOf(call.world).find(({ id }) => id === call.number('id')) ?? refuse(5812, '商品已下架')
    if (!goods.inventory)
      refuse(5813, '商品已兑完')
    // Having exactly the price is enough. Both refusals come before the stock changes, so a failed
    // exchange costs no stock.
    if (balanceOf(call) < goods.point)
      refuse(5814, '金币不足')
    // Written to the goods object found in the shop's own list, which is how other users get to
    // see the lower stock.
    goods.inventory--
    goods.redeemed++
    exchangeGoods(coinsOf(call), goods)
    return { exchange_status: 1 }
  }),

  'GET /api/user_point/v1/user_point/exchange_record': takes({ page_method: 2, page_size: int, page: int, 'status?': ['', 1, 2] }, call =>
    call.page(coinsOf(call).exchanges.map(rowOf).filter(({ status }) => !call.number('status') || status === call.number('status')))),
  'GET /api/user_point/v1/user_point/exchange_record_detail': takes({ id }, call => rowOf(exchangeAsked(call, 'id'))),
  'POST /api/user_point/v1/user_point/exchange_receive_info_submit': takes({ exchange_record_id: text, receive_info: { receiver_name: words, receiver_phone: text, receiver_address: words } }, (call) => {
    const exchange = exchangeAsked(call, 'exchange_record_id')
    // The single nested object is read as a list of records; the first is undefined when none was
    // sent, which the next check covers.
    const given = call.records('receive_info')[0]
    // A receiver can be set only once, and the message tells a repeated submission from a missing
    // address. The given! below relies on refuse not returning.
    if (exchange.receiver || !given?.text('receiver_address'))
      refuse(5815, exchange.receiver ? '收件信息已提交' : '请选择收货地址')
    exchange.receiver = { receiver_name: given!.text('receiver_name'), receiver_phone: given!.text('receiver_phone'), receiver_address: given!.text('receiver_address') }
    exchange.submittedAt = Date.now()
  }),
} satisfies Answers
