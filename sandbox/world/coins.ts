/*
 * Runs the coin shop and the coin accounts of a world's users. coinsOf finds or creates an
 * account, and callers change the returned object in place. Spending goes through exchangeGoods,
 * which records the exchange and hands the matching movement to move. No balance is stored:
 * balanceOf adds it up from settled orders and the movements whenever it is asked.
 */
import type { Person } from './people'
import type { World } from './world'
import { ordersUntilNow } from './orders'
import { DAY, midnightOf } from './time'
import { perWorld } from './world'

/** A change of a user's coins. Tasks, exchanges and prizes all use the same balance. */
interface Movement {
  /** 1: received, 2: spent. */
  type: 1 | 2
  /**
   * Positive for both types; balanceOf takes the sign from `type`.
   */
  point: number
  description: string
  time: number
}

/** 1 physical, 2 virtual, 3 cash, 4 course. */
export type ShoppingKind = 1 | 2 | 3 | 4

export interface ShopGoods {
  id: number
  title: string
  image: string
  kind: ShoppingKind
  /**
   * The price in coins for one exchange.
   */
  point: number
  inventory: number
  redeemed: number
  /**
   * Filled for physical goods only; the other kinds get an empty text.
   */
  detail: string
}

export interface Exchange {
  id: number
  /**
   * The shop's own object, not a copy, so a later change to the goods shows in old exchanges too.
   */
  goods: ShopGoods
  time: number
  /** 0 until it is delivered. */
  deliveredAt: number
  /**
   * Missing until an address is given; submittedAt is 0 for as long.
   */
  receiver?: Record<'receiver_name' | 'receiver_phone' | 'receiver_address', string>
  submittedAt: number
}

export interface Prize { id: number, name: string, intro: string, type: 1 | 2 | 3 | 4, image: string }
interface Win { id: number, prize: Prize, cost: number, time: number }

interface CoinAccount {
  /** The newest first, like the two below. */
  movements: Movement[]
  exchanges: Exchange[]
  wins: Win[]
  /** Task → how often it was done. */
  done: Map<string, number>
  /** Tasks and sections whose coins the user has claimed. */
  claimed: Set<string>
  /** Midnights. */
  signedOn: number[]
  isReminded: boolean
}

// --- The shop ---------------------------------------------------------------------------------

const shelf: [title: string, kind: ShoppingKind, picture: string, point: number, inventory: number][] = [
  ['手机支架 可伸缩桌面款', 1, 'digital', 1990, 126],
  ['直播补光灯 10 英寸三色温可调，附赠手机夹与加高落地支架一套', 1, 'digital', 6900, 18],
  ['无线领夹麦克风 一拖二', 1, 'digital', 12_900, 6],
  ['剪映 VIP 月卡', 2, 'daily', 1800, 999],
  ['5 元现金红包', 3, 'daily', 500, 300],
  ['20 元现金红包', 3, 'daily', 2000, 80],
  ['短视频带货入门课（12 讲）', 4, 'daily', 990, 500],
  ['直播间话术进阶课', 4, 'daily', 3990, 500],
  ['抖加 100 元投放券', 2, 'daily', 9000, 0],
  ['手工牛轧糖 250g', 1, 'food', 1600, 64],
  ['保温杯 316 不锈钢', 1, 'home', 4900, 31],
  ['拍摄背景布 1.5 × 2 米', 1, 'home', 2900, 45],
  ['视频会员周卡', 2, 'daily', 900, 400],
  ['100 元现金红包', 3, 'daily', 10_000, 10],
  ['帆布托特包', 1, 'clothes', 2600, 52],
  ['亲子拼图 200 片', 1, 'baby', 2200, 27],
  ['素颜霜小样礼盒', 1, 'beauty', 1500, 0],
  ['千川投放实战课', 4, 'daily', 8800, 500],
  ['运动水壶 1 升', 1, 'sport', 1900, 73],
  ['音乐会员月卡', 2, 'daily', 1500, 220],
  ['折叠收纳箱', 1, 'home', 3300, 38],
  ['桌面小风扇', 1, 'digital', 3600, 44],
  ['选品表格模板合集', 2, 'daily', 300, 999],
  ['投影仪 便携款', 1, 'digital', 89_900, 2],
]

/**
 * Builds new objects at every call, so a change to one shop's goods leaves `shelf` and other shops
 * alone. Ids follow the position on the shelf (the first is 501), so a new row belongs at the end:
 * further up, it would shift the later ids and the places that founders uses.
 */
const newShop = (): ShopGoods[] => shelf.map(([title, kind, picture, point, inventory], index) => ({
  id: 501 + index,
  title,
  image: `/images/goods/${picture}/coin-${index + 1}.png`,
  kind,
  point,
  inventory,
  redeemed: 40 + (index * 137) % 900,
  detail: kind === 1 ? `${title}\n全国包邮（港澳台除外），兑换后请尽快填写收件信息，48 小时内发货。` : '',
}))
export const shopOf = perWorld(newShop)

// --- The accounts -----------------------------------------------------------------------------

const noCoins = (): CoinAccount =>
  ({ movements: [], exchanges: [], wins: [], done: new Map(), claimed: new Set(), signedOn: [], isReminded: false })

/** The founder has used the shop before: one exchange of each kind and state. */
function founders(world: World): CoinAccount {
  // Must not come from coinsOf: this account isn't stored yet, so coinsOf would call founders
  // again without end.
  const account = noCoins()
  const history: [place: number, daysAgo: number, isDelivered: boolean, hasReceiver: boolean][] = [
    [1, 1, false, false],
    [9, 3, false, true],
    [4, 5, false, false],
    [3, 9, true, false],
    [6, 14, true, false],
    [0, 26, true, true],
  ]
  // Oldest first, because exchangeGoods puts each new exchange at the front. The one from 26 days
  // ago gets id 9001, yesterday's 9006. Together they cost 13,780 coins.
  for (const [place, daysAgo, isDelivered, hasReceiver] of history.reverse()) {
    const time = Date.now() - daysAgo * DAY
    const exchange = exchangeGoods(account, shopOf(world)[place]!, time)
    exchange.deliveredAt = isDelivered ? time + 1.5 * DAY : 0
    if (hasReceiver) {
      exchange.receiver = { receiver_name: '程橙', receiver_phone: '13800000001', receiver_address: '浙江省杭州市西湖区文三路 90 号 3 幢 502 室' }
      exchange.submittedAt = time + DAY / 24
    }
  }
  // Signed in yesterday and the day before, but not today, so today's sign-in is still open.
  const today = midnightOf(Date.now())
  for (const ago of [2, 1]) {
    account.signedOn.push(today - ago * DAY)
    move(account, { type: 1, point: 6, description: '每日签到', time: today - ago * DAY + 9 * DAY / 24 })
  }
  return account
}

const accounts = perWorld(() => new Map<number, CoinAccount>())

/**
 * Creates the account at the first request and returns the same object afterwards. User 1001
 * starts with the history from founders, others with nothing.
 */
export function coinsOf({ world, user }: { world: World, user: Person }): CoinAccount {
  const known = accounts(world).get(user.id) ?? (user.id === 1001 ? founders(world) : noCoins())
  accounts(world).set(user.id, known)
  return known
}

export function move(account: CoinAccount, movement: Movement): void {
  account.movements.unshift(movement)
}

/**
 * Takes the coins and records the exchange with the same time. Balance and stock are the caller's
 * business: nothing is checked here, and inventory and redeemed stay as they are. The id comes
 * from the length of the list, so it is unique only within the account, and only while no exchange
 * is removed.
 */
export function exchangeGoods(account: CoinAccount, goods: ShopGoods, time = Date.now()): Exchange {
  const exchange = { id: 9001 + account.exchanges.length, goods, time, deliveredAt: 0, submittedAt: 0 }
  account.exchanges.unshift(exchange)
  move(account, { type: 2, point: goods.point, description: `兑换：${goods.title}`, time })
  return exchange
}

/** Sales earn coins too; they are credited once the order is settled. */
export function ordersWithCoins({ id }: Person, isSettled: boolean) {
  // With isSettled false it returns the orders whose coins are still to come. Refunded orders and
  // goods without coins appear in neither case. Coins count per piece: 12 coins and a count of 3
  // make 36.
  return ordersUntilNow()
    .filter(({ user, goods, status }) => user === id && goods.coins && status !== 'refunded' && (status === 'settled') === isSettled)
    .map(order => ({ order, point: order.goods.coins * order.count }))
}

export const sumOf = (rows: { point: number }[]): number => rows.reduce((sum, { point }) => sum + point, 0)

/**
 * Settled orders count directly and have no movement; adding one for them would credit their coins
 * twice.
 */
export function balanceOf(call: { world: World, user: Person }): number {
  const { movements } = coinsOf(call)
  return sumOf(ordersWithCoins(call.user, true)) + sumOf(movements.filter(({ type }) => type === 1)) - sumOf(movements.filter(({ type }) => type === 2))
}
