/*
 * Describes Weixin's order list and its four rankings to the shared list code, which pages through
 * them by cursor. The first order request also starts loading the names of channels and order
 * states into `options`, which all orders share. Orders are shown without waiting for it:
 * toOrder() builds getters that read `options` when they are used, so the names appear once they
 * have arrived. Ranking rows take another path, through rank(), where each tab reads its own
 * nested record and the figures come from plainFigures().
 */
import type { RankPlatform, RankTab } from './rank-list'
import type { Figure, OrderView, RankView } from './views'
import { shallowRef } from 'vue'
import { toHttpsUrl } from '@/core/addresses'
import { dayBounds, formatUnixSeconds } from '@/core/figures/dates'
import { shorten } from '@/core/figures/text'
import { fields, flag, number, patchOf, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { getWeixinFilterOptions } from '@/trade/orders/orders'
import { PlatformId } from '@/trade/platforms/platforms'
import { useOrderZsStore } from '../order-home-store'
import { plainFigures } from './kuaishou'
import { orDashes } from './views'

/**
 * Builds a tab's request from the last part of its address; calling it sends nothing yet, only the
 * returned function does.
 */
const send = (path: string): RankTab['send'] => (payload, onTask) =>
  requestV3({ url: `/api/weixin_talent_saas/v1/order/${path}`, method: 'POST', payload }, onTask)

// --- What the codes of an order mean ----------------------------------------------------------

type Options = Pick<Awaited<ReturnType<typeof getWeixinFilterOptions>>, 'channel' | 'order_status'>
/**
 * Undefined until the names have loaded, and nameIn() shows "--" that long. A shallowRef notices
 * only a new `value`, so the lists must be replaced as a whole and not changed in place.
 */
const options = shallowRef<Options>()
/**
 * True while the names are being loaded and after they have arrived; a failure sets it back.
 */
let isAsked = false
/** `other` is the text for codes without a name. */
const nameIn = (list: keyof Options, code: string | undefined, other: string) =>
  options.value ? options.value[list].find(({ value }) => String(value) === code)?.label ?? other : '--'

/** The orders don't wait for the names. */
const sendOrders: RankTab['send'] = (payload, onTask) => {
  if (!isAsked) {
    // Set before the request starts, so that order requests sent in the meantime, such as the next
    // page, don't ask for the names again.
    isAsked = true
    // The second handler takes the failure, so it neither spoils the order list nor ends as an
    // unhandled rejection. The next order request then tries again.
    getWeixinFilterOptions().then((answer) => { options.value = answer }, () => { isAsked = false })
  }
  return send('get_order_list')(payload, onTask)
}

// --- Orders -----------------------------------------------------------------------------------

const orderFields = patchOf({
  order_create_time: number,
  channel_type: text,
  order_status: text,
  commission_order_status: number,
  order_id: text,
  actual_payment: text,
  ratio: text,
  expect_settlement: text,
  actual_settlement: text,
  invalid_settlement: text,
  product_info: patchOf({ spu_id: text, title: text, cover: text }),
  account_info: patchOf({ account_id: text, avatar: text, nickname: text, is_deleted: flag }),
  user_info: patchOf({ user_name: text, avatar: text, is_deleted: flag }),
})

/**
 * By order_status, not by commission_order_status. Codes that aren't listed become grey in
 * toOrder().
 */
const tones: Record<string, OrderView['status']['tone']> = { 1: 'orange', 2: 'orange', 3: 'green', 4: 'blue', 5: 'red', 10: 'purple' }
const REFUNDED = '9'
/**
 * Unlike orDashes(), this shows "0" as "--", too. The comparison is with the exact text, so "0.00"
 * stays as it is.
 */
const commission = (label: string, value: string | undefined): Figure => ({ label, value: value && value !== '0' ? value : '--' })

function toOrder(value: unknown): OrderView {
  // Nested records that are missing become empty ones, so the reads below give undefined instead
  // of throwing. The local `goods` hides the reader of the same name further down.
  const { product_info: goods = {}, account_info: seller = {}, user_info: operator = {}, ...row } = orderFields(value)
  const state = row.commission_order_status ?? 0
  // Picks the commission lines. States 1 and 4 show the expected commission, 2 the actual one and
  // 3 the lost one. An open order that was refunded shows two: state 1 with order_status "9" gives
  // the expected and the lost commission. A missing state counts as 0 and adds no line beyond the
  // price and the ratio.
  const isOpen = state === 1 || state === 4
  return {
    goods: { name: goods.title ?? '', picture: goods.cover, link: { type: 'goods', id: goods.spu_id } },
    // A getter, because the names may load after the orders.
    get facts() {
      return [`${formatUnixSeconds(row.order_create_time, 'MM-DD HH:mm:ss')} 创建`, nameIn('channel', row.channel_type, '其他')]
    },
    // A getter for the same reason as `facts`. Copying an order by spreading it would read both
    // getters once and fix their texts, possibly at "--". The tone comes from the code alone and
    // is right before the names arrive; a code without a name then has an empty text.
    get status() {
      return { text: nameIn('order_status', row.order_status, ''), tone: tones[row.order_status ?? ''] ?? 'grey' }
    },
    orderId: row.order_id ?? '',
    figures: [
      { label: '实付金额', value: orDashes(row.actual_payment) },
      commission('佣金比', row.ratio),
      ...isOpen ? [commission('预估佣金', row.expect_settlement)] : [],
      ...state === 2 ? [commission('实际佣金', row.actual_settlement)] : [],
      ...state === 3 || (isOpen && row.order_status === REFUNDED) ? [commission('失效佣金', row.invalid_settlement)] : [],
    ],
    account: { name: seller.nickname || '--', picture: toHttpsUrl(seller.avatar), deleted: seller.is_deleted, link: { type: 'account', id: seller.account_id } },
    operator: operator.user_name ? { name: operator.user_name, picture: toHttpsUrl(operator.avatar), deleted: operator.is_deleted } : undefined,
  }
}

// --- What was sold of each --------------------------------------------------------------------

const rank = (view: (row: Record<string, unknown>) => Omit<RankView, 'figures'>): RankTab['row'] =>
  value => ({ ...fields(value), view: { ...view(fields(value)), figures: plainFigures(value) } })

/**
 * This reader and the three below take the nested record of a ranking row, such as product_info,
 * and not the row itself.
 */
const goods = patchOf({ spu_id: text, title: text, thumb_img: text })
const LONGEST_TITLE = 32
const account = patchOf({ account_id: text, head_img: text, remark: text, nick_name: text, user_nick_name: text, auth_status: number, is_delete: flag })
const person = patchOf({ user_id: text, user_nick_name: text, user_avatar_url: text, bind_account_num: text, is_delete: flag })
const shop = patchOf({ shop_id: text, shop_name: text, shop_image: text })

/**
 * The first page: an empty cursor and 20 rows. chosen() returns the `time` that belongs in place
 * of the empty list.
 */
const cursorPage = { page_method: 1, cursor: '', page_size: 20, time: [] }
/**
 * `order_value` stays "desc", because paging() returns only a new order_key and no direction.
 */
const sorted = { ...cursorPage, time_type: 'order_create_time', order_key: '', order_value: 'desc' }

export const weixinRanks: RankPlatform = {
  id: PlatformId.WEIXIN,
  byCursor: true,
  // The store holds one user_id, but the request takes a list: 7 becomes [7], and an empty choice
  // becomes []. user_id is taken out of the rest, so it isn't returned under its old name.
  chosen() {
    const { homeFilterDateRange, homeOrderFilterWXDHZS: { user_id, ...filter } } = useOrderZsStore()
    return { ...filter, user_ids: user_id ? [user_id] : [], time: dayBounds(homeFilterDateRange) }
  },
  paging: ({ cursor, sort }) => ({ cursor, order_key: sort }),
  orders: {
    send: sendOrders,
    keys: { ...cursorPage, account_ids: [], user_ids: [], order_status: [], commission_order_status: [], channel_type: undefined, order_id: '' },
    order: toOrder,
  },
  ranks: {
    shangpin: {
      title: '商品',
      send: send('get_product_list'),
      keys: { ...sorted, account_ids: [] },
      row: rank((row) => {
        const { spu_id, title, thumb_img } = goods(row.product_info)
        return { name: title || '--', shortName: shorten(title || '--', LONGEST_TITLE), picture: thumb_img, notes: [], link: { type: 'goods', id: spu_id } }
      }),
    },
    zhanghao: {
      title: '账号',
      send: send('get_account_list'),
      keys: { ...sorted, account_ids: [] },
      row: rank((row) => {
        // A remark goes before the nickname. The warning needs an account_id, so a row that
        // belongs to no account doesn't ask for a new authorisation; with an account, any
        // auth_status other than 1 brings it, a missing one included.
        const { account_id, head_img, remark, nick_name, user_nick_name, auth_status, is_delete } = account(row.account_info)
        return {
          name: remark || nick_name || '--',
          picture: head_img,
          deleted: is_delete,
          notes: [`当前运营人 ${user_nick_name || '--'}`],
          warning: account_id && auth_status !== 1 ? '授权异常请电脑端更新' : undefined,
          link: { type: 'account', id: account_id },
        }
      }),
    },
    yuangong: {
      title: '员工',
      send: send('get_user_list'),
      keys: { ...sorted, user_ids: [] },
      row: rank((row) => {
        // Number() turns "0" and an empty id into 0 and a missing one into NaN, so all three count
        // as nobody. The link has no `mayBeNobody`, so orderDetailUrl() returns no address for
        // them.
        const { user_id, user_nick_name, user_avatar_url, bind_account_num, is_delete } = person(row.user_info)
        return {
          name: Number(user_id) ? user_nick_name || '--' : '无运营人归属',
          picture: user_avatar_url,
          deleted: is_delete,
          notes: [`已绑微信号 ${bind_account_num || '0'}`],
          link: { type: 'user', id: user_id },
        }
      }),
    },
    dianpu: {
      title: '店铺',
      send: send('get_shop_list'),
      keys: sorted,
      row: rank((row) => {
        // The picture address is converted only when there is one. `isRangeUnnamed` keeps
        // rangeType out of the link; the start and end dates are still in it.
        const { shop_id, shop_name, shop_image } = shop(row.shop_info)
        return { name: shop_name || '--', picture: shop_image && toHttpsUrl(shop_image), notes: [], link: { type: 'shop', id: shop_id, isRangeUnnamed: true } }
      }),
    },
  },
}
