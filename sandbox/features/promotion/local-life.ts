/*
 * Serves takeaway deals, share links, earlier searches and orders from generated data. Cities,
 * skus and materials are built once when the module loads, while orders are worked out from the
 * clock on each call and stored nowhere. Order lists and summaries both draw on ordersIn with the
 * same keys, so a change there shows in both. What users can change is the earlier searches, kept
 * per world under platform and type.
 */
import type { Answers, Call } from '../../answers'
import { open, takes } from '../../answers'
import { id, idOrNone, int, listOf, text, words } from '../../takes'
import { goods } from '../../world/goods'
import { randomOf } from '../../world/random'
import { dateOf, DAY, midnightOf } from '../../world/time'
import { perWorld } from '../../world/world'

/** Takeaway of two delivery platforms. There is a city for each letter that a Chinese one begins with. */
const names = ['杭州市', '宁波市', '温州市', '嘉兴市', '绍兴市', '北京市', '上海市', '广州市', '深圳市', '佛山市', '成都市', '重庆市', '武汉市', '长沙市', '西安市', '南京市', '苏州市', '无锡市', '厦门市', '福州市', '青岛市', '济南市', '天津市', '郑州市', '合肥市', '昆明市', '南宁市', '海口市', '沈阳市', '大连市', '哈尔滨市', '乌鲁木齐市', '鞍山市', '鄂尔多斯市', '洛阳市', '绵阳市', '莆田市', '日照市']
/**
 * Ids and the hot cities go by position in names, so a new city belongs at the end: inserted at
 * the front it would shift every id from 100 on and make other cities hot. The last entry stands
 * apart because its name has no 市 to cut off for the alias.
 */
const cities = [
  ...names.map((name, index) => ({ city_id: 100 + index, name, alias: name.replace('市', '') })),
  { city_id: 222_400, name: '延边朝鲜族自治州', alias: '延边' },
]

const shops = ['小满砂锅', '南门米线', '橙子轻食沙拉铺', '深夜烧烤', '老街馄饨', '禾木咖啡']
const dishes = ['双人套餐', '招牌拌饭', '鲜虾云吞', '冰美式两杯', '羊肉串十串', '番茄牛腩面']
const food = goods.filter(({ category }) => category.name === '食品').map(({ cover }) => cover)
/**
 * Dishes run forwards and shops backwards through their six entries, since 5 steps in a ring of 6
 * are one step back: sku 1 pairs dish 1 with shop 5, sku 2 dish 2 with shop 4. After six skus the
 * pairs repeat.
 */
const skus = Array.from({ length: 46 }, (_, index) => {
  const random = randomOf(`waimai ${index}`)
  // Prices are in hundredths and end in 90: a draw of 9 gives 890. Every fourth sku has an
  // original_price of 0 instead of one above the selling price.
  const sell_price = random.between(9, 89) * 100 - 10
  return {
    sku_view_id: `sku-${index}`,
    name: dishes[index % dishes.length]!,
    brand_name: shops[(index * 5) % shops.length]!,
    brand_logo_url: '',
    head_url: food[index % food.length]!,
    sell_price,
    original_price: index % 4 ? sell_price + random.between(3, 20) * 100 : 0,
    profit: Math.round(sell_price * 0.06),
    sale_volume: `月售${random.between(1, 90) * 100}+`,
    sales: random.between(100, 9000),
  }
})
const orders: Record<string, (sku: typeof skus[number]) => number> = { sales: ({ sales }) => sales, commission: ({ profit }) => profit, sell_price: ({ sell_price }) => sell_price }

/**
 * An unknown order_key sorts by sales, and any order_value but asc sorts downwards. A max_price of
 * 0 means no upper limit. The filter hands sort a new array, so the shared skus keep their order.
 */
const goodsPage = open(({ text, number, page }) => {
  const valueOf = orders[text('order_key')] ?? orders.sales!
  const direction = text('order_value') === 'asc' ? 1 : -1
  const { list, next_cursor } = page(skus
    .filter(({ name, brand_name, sell_price }) => (name + brand_name).includes(text('q')) && sell_price >= number('min_price') && (!number('max_price') || sell_price <= number('max_price')))
    .sort((a, b) => (valueOf(a) - valueOf(b)) * direction))
  return { List: list, next_cursor }
})

/**
 * Ids are given before the search filters, so a material keeps its id whatever was searched for.
 * Position 2 gets at most two of the matches; otherwise the undefined end lets slice keep them
 * all.
 */
const activities = (platform: string, titles: string[]) => open(({ text }) => ({
  List: titles.map((material_name, index) => ({ material_id: index + 1, material_name, material_desc: '领券下单更划算', list_pic: `/images/banner/${platform}-${index}.png`, poster_tpl: '/images/poster/waimai.png' }))
    .filter(({ material_name }) => material_name.includes(text('q')))
    .slice(0, text('position') === '2' ? 2 : undefined),
}))
const meituan = activities('meituan', ['美团外卖天天神券', '周末大额红包', '咖啡专场', '夜宵节'])
const ele = activities('ele', ['饿了么红包天天领', '超市满减日'])

/** The earlier searches of each user. */
const searched = perWorld(() => new Map<string, string[]>([['0 1', ['咖啡', '轻食', '米线']], ['0 3', ['红包']], ['1 2', ['宁波']]]))
/**
 * The key "1 2" is the one that add_search is limited to, and history_city_list reads it directly;
 * change the three together. The history comes out in the order of cities, not of the searches.
 */
const keyOf = ({ text }: Pick<Call, 'text'>) => `${text('platform')} ${text('type')}`

/** Hours of the day at which somebody orders. */
const HOURS = [0, 8.2, 11.9, 12.4, 18.1, 20.7]
/** The orders of a period, the newest first. */
function ordersIn(platform: number, period: string) {
  const now = Date.now()
  const today = midnightOf(now)
  // On the 17th this goes back 16 days, to the first of the month.
  const month = midnightOf(today - (Number(dateOf(now).slice(8)) - 1) * DAY)
  // The date of the day before the first is the length of last month: from 1 May it reads 30 April
  // and goes back 30 days.
  const before = month - Number(dateOf(month - DAY).slice(8)) * DAY
  // Any other period, an empty one included, means today.
  const [start, end] = { yesterday: [today - DAY, today], month: [month, now], last_month: [before, month] }[period] ?? [today, now]
  // A day that has only begun counts as a whole one, so at 15:00 on the 17th the month has 17
  // days; the filter below then drops the hours still to come.
  const days = Array.from({ length: Math.ceil((end! - start!) / DAY) }, (_, index) => start! + index * DAY)
  // Days and hours both rise, so reversing the list is enough to put the newest order first.
  return days.flatMap(day => HOURS.map(hour => day + hour * DAY / 24)).filter(time => time <= now).reverse().map((time) => {
    const random = randomOf(`order ${platform} ${time}`)
    const place = random.between(0, 41)
    const pay_price = random.between(12, 120) * 100
    const pay_time = Math.floor(time / 1000)
    const age = now - time
    // The first match wins. Places that divide by 7 are 104 at any age; then come 2 within the
    // first hour, 3 up to three days, 107 if paid before this month, and 6 for the rest. An order
    // two days old is thus still 3 on the first of a month, though it was paid in the last one.
    const status = place % 7 === 0 ? 104 : age < DAY / 24 ? 2 : age < 3 * DAY ? 3 : time < month ? 107 : 6
    // The times fit the status: finish_time, an hour after payment, is only set once that hour is
    // over, and settle_time, two days after payment, only from the third day on. explain_end_time
    // is held back to now for orders younger than half an hour.
    return {
      order_id: `${platform}0${pay_time}`,
      product_name: `${shops[place % shops.length]} ${dishes[place % dishes.length]}`,
      product_image: food[place % food.length]!,
      pay_price,
      profit: Math.round(pay_price * 0.06),
      status,
      order_item_status: status === 104 ? 3 : 0,
      pay_time,
      finish_time: status === 2 || status === 104 ? 0 : pay_time + 3600,
      settle_time: status === 6 || status === 107 ? pay_time + 2 * 86_400 : 0,
      explain_status: [1, 99, 2, 3][place % 4],
      refund_amount: pay_price,
      refund_expense: Math.round(pay_price * 0.06),
      explain_end_time: place % 4 ? Math.min(pay_time + 1800, Math.floor(now / 1000)) : 0,
    }
  })
}
/**
 * Page through one platform's orders; an empty status lets all of them through.
 */
const ordersOf = (platform: number) => ({ text, page }: Call) => {
  const { list, next_cursor } = page(ordersIn(platform, text('date')).filter(({ status }) => !text('status') || String(status) === text('status')))
  return { list, next_cursor }
}
const summaryOf = (platform: number) => ({ text }: Call) => {
  const all = ordersIn(platform, text('date'))
  const valid = all.filter(({ status }) => status !== 104)
  const profitOf = (orders: typeof all) => orders.reduce((sum, { profit }) => sum + profit, 0)
  // The settled profit has to start from valid, because 104 also passes the test for 6 and above,
  // which is meant to catch 6 and 107.
  return { order_count: all.length, valid_order_count: valid.length, valid_profit: profitOf(valid), settle_profit: profitOf(valid.filter(({ status }) => status >= 6)) }
}

// --- What they take --------------------------------------------------------------------------
const skuQuery = { city_id: idOrNone, 'sub_tab?': text, order_key: text, order_value: text, min_price: text, max_price: text, cursor: text, q: words }
const materialQuery = { 'position?': [1, 2], 'q?': words }
const orderQuery = { date: text, status: text, cursor: text }

/**
 * The hot cities are picked by their index in cities. Handlers wrapped in takes name the fields
 * they accept, and those in open are the ones shared with guests, such as goodsPage behind both
 * sku lists.
 */
export default {
  'GET /api/local_service/v1/meituan_waimai/city_list': open(() => ({ all: cities, hot: cities.filter((_, index) => [0, 5, 6, 7, 8, 10].includes(index)) })),
  'GET /api/local_service/v1/meituan_waimai/history_city_list': ({ world }) => ({ List: cities.filter(({ alias }) => searched(world).get('1 2')?.includes(alias)) }),
  'GET /api/local_service/v1/meituan_waimai/sku_view_list': takes(skuQuery, goodsPage),
  'GET /api/local_service/v1/meituan_waimai/guest_sku_view_list': takes(skuQuery, goodsPage),
  'GET /api/local_service/v1/meituan_waimai/material_list': takes(materialQuery, meituan),
  'GET /api/local_service/v1/meituan_waimai/material_list_new': takes(materialQuery, meituan),
  'GET /api/local_service/v1/eleme_waimai/material_list': takes(materialQuery, ele),
  'GET /api/local_service/v1/eleme_waimai/material_list_new': takes(materialQuery, ele),
  'POST /api/local_service/v1/meituan_waimai/promote': takes({ id, promote_type: int, 'link_type?': int, 'link_type_list?': listOf(int) }, ({ text, list }) => {
    const link = `https://dpurl.example/${text('id')}`
    // Asking with a list of link types gets all three kinds back, whichever were asked for;
    // material 2 carries a message in place of its second link. Without the list there is one
    // result, a page path for link_type 4 and the link for any other.
    return list('link_type_list').length
      ? { list: [{ link_type: 1, result: `${link}?long=1` }, { link_type: 2, result: text('id') === '2' ? '当前物料不支持此链接类型' : link }, { link_type: 5, result: '8复制打开美团8' }] }
      : { result: text('link_type') === '4' ? `pages/coupon?id=${text('id')}` : link }
  }),
  'POST /api/local_service/v1/eleme_waimai/promote': takes({ id, promote_type: int }, ({ text }) => ({
    result: text('id') === '1' ? JSON.stringify({ wx_promotion: { h5_short_link: 'u.ele.example/abc', wx_app_id: 'wxe1e0000000000001', wx_path: 'pages/coupon' }, taobao_word: '8复制这段话8' }) : '',
  })),

  'GET /api/local_service/v1/waimai/search_list': takes({ platform: int, type: int }, call => ({ List: searched(call.world).get(keyOf(call)) ?? [] })),
  'POST /api/local_service/v1/waimai/clean_search': takes({ platform: int, type: int }, (call) => { searched(call.world).delete(keyOf(call)) }),
  'POST /api/local_service/v1/waimai/add_search': takes({ content: words, platform: 1, type: 2 }, (call) => {
    const known = searched(call.world).get(keyOf(call)) ?? []
    // The word moves to the front and its older entry goes, so the list holds no duplicates: 杭州
    // added to 宁波 gives 杭州, 宁波, and adding 宁波 again turns them round.
    searched(call.world).set(keyOf(call), [call.text('content'), ...known.filter(word => word !== call.text('content'))])
  }),
  'GET /api/local_service/v1/waimai/user_profit_rule': () => ({ profit_rule_id: 1, profit_time: 0, order_count_7d: 13 }),
  'GET /api/local_service/v1/waimai/profit_rule': () => ({ valid_order_count_7d: 30 }),
  'POST /api/local_service/v1/waimai/link_convert': takes({ text: words }, ({ text }) => {
    // A link reaches to the next whitespace. Without a match the result is null, hence the empty
    // list; such a text comes back unchanged with the success message.
    const links = text('text').match(/https?:\/\/\S+/g) ?? []
    // Ten links are still converted; with eleven the text comes back empty, beside the message.
    return links.length > 10 ? { msg: '最多支持10个链接', text: '' } : { msg: '转换成功', text: text('text').replace(/https?:\/\/\S+/g, link => `${link}?from=velquarin`) }
  }),

  'GET /api/local_service/v1/meituan_waimai/order_list': takes(orderQuery, ordersOf(1)),
  'GET /api/local_service/v1/eleme_waimai/order_list': takes(orderQuery, ordersOf(2)),
  'GET /api/local_service/v1/eleme_waimai/explain_order_list': takes({ date: text, cursor: text }, ordersOf(3)),
  'GET /api/local_service/v1/meituan_waimai/order_summary': takes(orderQuery, summaryOf(1)),
  'GET /api/local_service/v1/eleme_waimai/order_summary': takes(orderQuery, summaryOf(2)),
  'GET /api/geocoder': takes({ postStr: text, type: 'geocode', tk: text }, open(() => Response.json({ status: '0', result: { addressComponent: { city: '宁波市', county: '海曙区' } } }))),
} satisfies Answers
