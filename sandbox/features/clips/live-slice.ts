/*
 * Answers the requests about a streamer's products, live streams and slices, adds products to
 * showcases, cuts clips and serves the videos. Products and streams come from the shared world
 * modules, and invented details are drawn from randomOf by a text that names the product, so
 * filters, sorting and rows agree about it. Each world keeps its downloads, its cuts and the time
 * of each user's last bulk addition. A cut is finished once the clock passes its stored time,
 * which clients find out by polling.
 */
import type { Answer, Answers, Call, Endpoint } from '../../answers'
import type { Goods } from '../../world/goods'
import type { LiveStream } from '../../world/live-streams'
import type { Streamer } from '../../world/slices'
import { open, refuse, takes } from '../../answers'
import { avatarOf, pictureOf } from '../../pictures'
import { flag, id, int, int64, listOf, text, words } from '../../takes'
import { clipAnswer } from '../../world/clips'
import { goods } from '../../world/goods'
import { anchorOf, liveStreamOf, liveStreamsOf, periodsOf, poolOf } from '../../world/live-streams'
import { randomOf } from '../../world/random'
import { startShowcaseTask } from '../../world/showcase-tasks'
import { addToShowcase } from '../../world/showcases'
import { boundStreamer, streamers } from '../../world/slices'
import { dateOf, dateTimeOf, DAY, midnightOf } from '../../world/time'
import { perWorld } from '../../world/world'
import { accountsOf } from '../people/accounts'

/**
 * Rounds down, so 1999 ms becomes 1. The app's fields are in seconds, while the world's times and
 * Date.now() are in milliseconds.
 */
const inSeconds = (time: number) => Math.floor(time / 1000)

/** Streamers whose live streams a company may cut: one is live, one has few goods, and one has left. */
const boundTo = ({ user }: Call): Streamer[] => user.company_id ? [boundStreamer, streamers[1]!, streamers[9]!] : []
/**
 * The place in the list of boundTo whose streamer gets coop_status 3. It has to change along with
 * the order there.
 */
const LEFT = 2
/**
 * An unknown or absent author_id falls back to the bound streamer, so callers always have one and
 * need no error case.
 */
const asked = ({ text }: Pick<Call, 'text'>) => streamers.find(({ id }) => id === text('author_id')) ?? boundStreamer

// --- The pool of products ---------------------------------------------------------------------

const soldIn = ({ id, sales }: Goods, days: number) => Math.round(sales * days / 120 * randomOf(`${days} days of ${id}`).between(50, 150) / 100)
/**
 * Both the sorting by status_time and the row's date use this, so the order matches the dates
 * shown.
 */
const daysListed = ({ id }: Goods) => randomOf(`listed ${id}`).between(1, 60)

/** By the ways of sorting that the app offers. */
const orders: Record<string, (product: Goods, lives: LiveStream[]) => number> = {
  // poolFor sorts from high to low, so the place of the first stream with the product is negated.
  // With four streams, a product in the first gets -1 and one in the third -3. A product in none
  // gives 0 from findIndex, which turns into 5 and so -5, behind the others.
  group_latest_live_time: (product, lives) => -(lives.findIndex(live => live.goods.includes(product)) + 1 || lives.length + 1),
  status_time: product => -daysListed(product),
  // The same figure as for one day, as in the rows.
  group_sales: product => soldIn(product, 1),
  group_order_num_total: product => product.sales,
  group_order_num_1d: product => soldIn(product, 1),
  group_order_num_7d: product => soldIn(product, 7),
  group_order_num_30d: product => soldIn(product, 30),
}

/**
 * Has a text of its own, apart from the amount, so the have_stock filter and the stock in a row
 * come to the same answer.
 */
const hasStock = (product: Goods) => randomOf(`stock ${product.id}`).chance(0.85)
/**
 * Gives 0 just for the products that hasStock turns down; the others get an amount of at least 3.
 */
const stockOf = (product: Goods) => hasStock(product) ? randomOf(product.id).between(3, 32_000) : 0
/**
 * Three of the five choices are 0, the value that the filter for presell_type 0 lets through.
 */
const presellOf = (product: Goods) => randomOf(`sale ${product.id}`).pick([0, 0, 0, 1, 2])
const hasMaterials = (product: Goods) => randomOf(`material ${product.id}`).chance(0.6)

/**
 * Starts from one live stream's products or the streamer's whole pool, filters, then sorts from
 * high to low. The list and the bulk addition both call this, so the same filters select the same
 * products. filter makes a new array, so sort leaves the shared pool in its order.
 */
function poolFor(call: Call): Goods[] {
  const { text } = call
  // An id that matches no stream leaves this undefined, and the streamer's pool is used instead.
  const session = text('api_live_id') ? liveStreamOf(text('api_live_id')) : undefined
  const lives = liveStreamsOf(asked(call))
  // An unknown order_key makes all products equal, and as sorting is stable they stay in the
  // pool's order.
  const order = orders[text('order_key')] ?? (() => 0)
  return (session?.goods ?? poolOf(asked(call)))
    .filter(product => `${product.title} ${product.id}`.includes(text('q').trim()))
    .filter(product => text('presell_type') !== '0' || presellOf(product) === 0)
    .filter(product => !text('have_stock') || hasStock(product))
    .filter(product => !text('group_have_material') || hasMaterials(product))
    .sort((a, b) => order(b, lives) - order(a, lives))
}

/**
 * Makes the row for one product. Values that filters or other answers also need come from the
 * helpers above; details that appear in the row alone are drawn here.
 */
function poolRow(streamer: Streamer, product: Goods) {
  // The draws below share this one source, so adding, removing or moving one may change the values
  // of those after it.
  const random = randomOf(`row ${product.id}`)
  // At most five streams, the first ones with this product. live_list, period_list and
  // have_live_period all follow from them, so they agree.
  const sessions = liveStreamsOf(streamer).filter(live => live.goods.includes(product)).slice(0, 5)
  // In milliseconds, like DAY; inSeconds converts it where the row uses it.
  const listed = Date.now() - daysListed(product) * DAY
  // Period times are in seconds and dateTimeOf takes milliseconds, hence the factor. slice(11)
  // drops the date and its separator: "2026-01-02 10:20:30" becomes "10:20:30".
  const periods = sessions.map(live => ({
    live_time: inSeconds(live.startedAt),
    explain_list: periodsOf(live, product).map(({ time_start, time_end }) => ({ start: dateTimeOf(time_start * 1000).slice(11), end: dateTimeOf(time_end * 1000).slice(11) })),
  }))
  // Splits the rows: a plain one has no special notes and may list materials, while the others may
  // have notes and list no materials.
  const isPlain = random.chance(0.3)
  return {
    product_id: product.id,
    author_id: streamer.id,
    product_info: { product_id: product.id, title: product.title, cover: product.cover, price: product.price, presell_type: presellOf(product), stock_num: stockOf(product) },
    need_bind_uid: random.chance(0.15) ? 1 : 0,
    status_time: inSeconds(listed),
    first_status_time: inSeconds(listed - 20 * DAY),
    group_product_cnt: random.chance(0.3) ? random.between(2, 9) : 0,
    user_rate: random.chance(0.08) ? 10086 : product.rate,
    group_sales: soldIn(product, 1),
    group_sales_amount: String(soldIn(product, 1) * Math.round(product.price / 100)),
    group_order_num_total: product.sales,
    group_order_num_1d: soldIn(product, 1),
    group_order_num_7d: soldIn(product, 7),
    group_order_num_30d: soldIn(product, 30),
    day_data_list: product.sales < 30 ? [] : Array.from({ length: 14 }, () => ({ order_number: random.between(0, 60) })),
    special_notes: isPlain ? '' : random.pick(['', '发布时请带上话题，标题不可出现“最低价”', '每单限购两件，售后统一由直播间客服处理；视频开头三秒请保留主播口播，字幕不得遮挡商品包装上的生产许可证编号，违规视频会被下架并暂停该账号的授权三天。']),
    live_list: sessions.map(({ id }) => id),
    period_list: periods,
    period_cnt: periods.reduce((sum, { explain_list }) => sum + explain_list.length, 0),
    material_list: hasMaterials(product) && isPlain ? [{ material_name: '主图与详情页', material_url: 'https://pan.velquarin.example/s/1a2b' }, { material_name: '达人试吃原片（无字幕、无水印、横竖两版）', material_url: 'https://pan.velquarin.example/s/3c4d' }] : [],
    have_live_period: sessions.length ? 1 : 0,
    promotion_url: random.chance(0.05) ? '' : `https://haohuo.jinritemai.example/views/product/item?id=${product.id}`,
    activity_goods_id: product.activityGoodsId,
    recommend_score: random.chance(0.4) ? random.between(3, 5) : 0,
  }
}

/**
 * Takes the page first and builds rows for its products alone. The other fields of the page pass
 * through unchanged.
 */
const poolPage = (call: Call) => {
  const { list, ...more } = call.page(poolFor(call))
  return { ...more, list: list.map(product => poolRow(asked(call), product)) }
}

function specsOf(id: string) {
  // An unknown product ends here with a 404, so the code below can count on having one.
  const product = goods.find(product => product.id === id) ?? refuse(404, '商品不存在')
  // About one product in five has no specifications, and the app gets empty collections instead of
  // missing fields.
  if (randomOf(`specs ${id}`).chance(0.2))
    return { specs: [], skus: {}, pictures: {} }
  // Food comes in flavours and everything else in colours.
  const [kind, kinds] = product.category.name === '食品' ? ['口味', ['原味', '海盐焦糖', '黑巧克力']] as const : ['颜色', ['米白', '雾蓝', '炭黑']] as const
  const sizes = ['单件', '两件装', '送礼装（含礼袋）']
  // The first kind doesn't exist in the first size.
  const made = kinds.flatMap((_, kind) => sizes.map((_, size) => ({ kind, size }))).filter(({ kind, size }) => kind + size > 0)
  // Three kinds in three sizes make nine pairs, less the one left out, so eight. Each key joins
  // the item ids in the order of specs, as in c1;s2, and must keep that order to match. The first
  // pair, c0;s1, is sold out; the other seven share the stock, so 700 gives 100 each, rounded down
  // if it doesn't divide. Each step in size adds 1200 to the price.
  return {
    specs: [
      { name: kind, spec_items: kinds.map((name, index) => ({ id: `c${index}`, name })) },
      { name: '规格', spec_items: sizes.map((name, index) => ({ id: `s${index}`, name })) },
    ],
    skus: Object.fromEntries(made.map(({ kind, size }, place) =>
      [`c${kind};s${size}`, { effective_price: product.price + size * 1200, stock_num: place ? Math.floor(stockOf(product) / (made.length - 1)) : 0 }])),
    pictures: Object.fromEntries(kinds.map((_, index) => [`c${index}`, { little_picture: product.cover }])),
  }
}

// --- The last bulk addition, one in an hour ----------------------------------------------------

const lastBulk = perWorld(() => new Map<number, number>())
/**
 * In milliseconds, since it is compared with a difference of Date.now() values.
 */
const HOUR = 60 * 60 * 1000

/**
 * Starts one task with an operation for each pair of account and product: two accounts and three
 * products make six. Each effect is handed over as a function, so calling this doesn't yet change
 * a showcase; the task decides when that happens.
 */
function addTo(call: Call, products: Goods[], accounts: number[]) {
  // Accounts are picked from those that accountsOf gives for this call, so an id outside that list
  // is dropped without an error.
  const wanted = accountsOf(call, 8).filter(({ id }) => accounts.includes(id))
  return startShowcaseTask(call.world, 1, wanted.flatMap(account => products.map(product =>
    ({ operation: 1, account, product, effect: () => addToShowcase(call.world, account, product) }))))
}

// --- Slices, and what was downloaded ----------------------------------------------------------

function groupOf(live: LiveStream, product?: Goods) {
  // Periods are listed only when a product is given. The stream's id settles the variations: a
  // cover only if it divides by 3, no video if it divides by 5. The video's address is built the
  // same way as the routes in videos, and the two must change together.
  const { id, streamer, name, startedAt, endedAt } = live
  return {
    author_id: streamer.id,
    avatar: avatarOf(streamer.nickname),
    nick_name: streamer.nickname,
    live_id: id,
    live_name: name,
    live_cover: Number(id) % 3 ? '' : live.goods[0]?.cover ?? '',
    live_time: inSeconds(startedAt),
    end_time: inSeconds(endedAt),
    live_status: endedAt ? 3 : 2,
    video_urls: Number(id) % 5 ? [{ video_url: `${goods[Number(id) % goods.length]!.cover.replace('.png', '')}-slice0.mp4` }] : [],
    list: product ? periodsOf(live, product) : [],
  }
}

function sessionsWith(call: Call) {
  // An unknown product isn't refused: it stays undefined, no stream passes the filter, and the
  // answers have empty lists.
  const product = goods.find(({ id }) => id === call.text('product_id'))
  const sessions = liveStreamsOf(asked(call)).filter(live => product && live.goods.includes(product))
  return { product, sessions }
}

interface Downloaded { id: number, name: string, video_url: string, video_size: number }
const downloads = perWorld(() => {
  // The history is filled from the bound streamer's first stream, which has to exist.
  const [live] = liveStreamsOf(boundStreamer)
  const rows = live!.goods.flatMap(product => periodsOf(live!, product).map(({ video_url, video_size }): Omit<Downloaded, 'id'> =>
    ({ name: `${dateOf(live!.startedAt).replaceAll('-', '')}_${product.title}`, video_url, video_size })))
  // Newest first, with ids from 100 down to at most 78 for 23 rows. next goes on from 101, so new
  // entries don't collide with these.
  return { list: rows.slice(0, 23).map((row, index) => ({ ...row, id: 100 - index })), next: 101 }
})

const periodNamed = (id: string) => {
  // Relies on a period's id beginning with the nine characters of its stream's id. If no stream or
  // period matches, the result is undefined and the caller supplies defaults.
  const live = liveStreamOf(id.slice(0, 9))
  return live?.goods.flatMap(product => periodsOf(live, product)).find(({ period_id }) => period_id === id)
}

/** Cuts take a while, by their task's id. */
const cuts = perWorld(() => new Map<string, number>())
/**
 * In milliseconds, so a cut takes eight seconds.
 */
const CUTTING = 8000
/**
 * All cuts share this one video, which is among the routes in videos.
 */
const cutUrl = `${goods[4]!.cover.replace('.png', '')}-slice0.mp4?v_start=12`

// --- The videos themselves --------------------------------------------------------------------

const MB = 1024 * 1024
const SIZE = 4 * MB

/** A short video, followed by padding that players skip, so that the download takes long enough to be seen. */
async function largeVideo(): Promise<Uint8Array> {
  // The clip must leave at least nine bytes free in SIZE, for the head of the padding element.
  const clip = new Uint8Array(await (await clipAnswer('', { picture: false, range: '' })).arrayBuffer())
  const file = new Uint8Array(SIZE)
  file.set(clip)
  // An element of the kind "void" with a length of eight bytes.
  file[clip.length] = 0xEC
  // Writes the length right after the element's first byte. The lowest bit of the leading byte
  // marks a length field of eight bytes, and DataView writes the highest byte first, as the format
  // wants. The nine bytes of id and length aren't counted: after a clip of 1000 bytes the length
  // is 4194304 - 1000 - 9 = 4193295, so the padding ends exactly with the file.
  const view = new DataView(file.buffer)
  view.setBigUint64(clip.length + 1, BigInt(SIZE - clip.length - 9) | (1n << 56n))
  return file
}

/** Sends the video at the speed of an average connection. */
const videoOf = (cover: string) => open(async ({ text, header }) => {
  // A request for a still picture is answered at once, without building the large file.
  if (text('x-oss-process'))
    return new Response(pictureOf(cover), { headers: { 'content-type': 'image/svg+xml' } })
  const file = await largeVideo()
  // Without a match, from stays undefined and the whole file is sent. That includes ranges that
  // give just a length from the end, such as bytes=-500.
  const [, from, to] = /^bytes=(\d+)-(\d*)/.exec(header('range')) ?? []
  // The header's last byte is inclusive and end is exclusive, hence the 1. For bytes=100-199,
  // place is 100 and end 200, so 100 bytes go out. An open range runs to the end of the file, and
  // one past it is cut off there.
  const end = Math.min(Number(to || SIZE - 1) + 1, SIZE)
  let place = Number(from ?? 0)
  // Both sets of headers are worked out before the stream is made, because pulling moves place
  // forward.
  const about = { 'content-type': 'video/webm', 'accept-ranges': 'bytes', 'content-length': String(end - place) }
  const range = { 'content-range': `bytes ${place}-${end - 1}/${SIZE}` }
  const body = new ReadableStream<Uint8Array>({
    // Runs each time the stream wants more, and sends a quarter of a megabyte after 60 ms. The
    // whole file takes 16 such pieces, about one second.
    async pull(stream) {
      await new Promise(resolve => setTimeout(resolve, 60))
      const next = Math.min(place + MB / 4, end)
      stream.enqueue(file.slice(place, next))
      place = next
      // Closing tells the reader that the body is complete; without it the download would hang
      // after its last byte.
      if (place >= end)
        stream.close()
    },
  })
  // from is text, so a range that starts at "0" counts too and gets status 206.
  return from ? new Response(body, { status: 206, headers: { ...about, ...range } }) : new Response(body, { headers: about })
})
/**
 * Four addresses for each product, slice0 to slice3, whose handlers differ only in the cover.
 */
const videos = Object.fromEntries(goods.flatMap(({ cover }) => [0, 1, 2, 3].map((place): [Endpoint, Answer] =>
  [`GET ${cover.replace('.png', '') as '/'}-slice${place}.mp4`, videoOf(cover)])))

// --- What they take --------------------------------------------------------------------------
const pool = { 'q?': words, 'order_key?': text, order_value: 'desc', presell_type: int, 'have_stock?': '1', 'group_have_material?': text, 'api_live_id?': text, author_id: int64, page_size: int }
/**
 * Shared by the list and the bulk addition, so the app can send the filters on screen to add all
 * products that match, not just one page.
 */
const poolQuery = { ...pool, order_value2: 'desc', sale_status: 2, page_method: 2, 'cursor?': text, 'page?': int }

export default {
  'GET /api/slice/v1/author/company_ip_author_list': call => ({
    list: boundTo(call).map((streamer, index) => ({
      author_id: streamer.id,
      author_info: anchorOf(streamer),
      record_status: index ? 1 : 2,
      coop_status: index === LEFT ? 3 : 2,
      material_url: index ? '' : 'https://pan.velquarin.example/s/kitchen',
    })),
  }),
  'GET /api/slice/v1/author/koc_author_base_judge': () => ({ diligence_evaluation: 2, editing_review: 3, follow_up_ability: 1, intention_to_advertise: 3, day_avg_videos: 21 }),

  'GET /api/slice/v1/product/activity_product_list': takes(poolQuery, poolPage),
  'GET /api/slice/v1/product/ip_product_list': takes({ ...pool, q: words, page: int, 'channel_id?': id, 'promotion_slot_id?': id }, poolPage),
  'POST /api/slice/v1/product/stock_list': takes({ product_ids: listOf(text) }, ({ list }) => ({
    list: goods.filter(({ id }) => list('product_ids').includes(id)).map(product => ({ product_id: product.id, stock: String(stockOf(product)) })),
  })),
  'POST /api/slice/v1/product/sku_info': takes({ product_id: id }, ({ text }) => specsOf(text('product_id'))),

  // The demo never shows the popup about Douyin accounts.
  'GET /zevo/account/v2/get_account_exception_pop_status': takes({ platform: 8 }, () => ({ account_exception_pop_status: false })),
  'GET /zevo/api/common/is_pop': takes({ type: 4 }, ({ world, user, text }) =>
    ({ is_pop: text('type') !== '4' || Date.now() - (lastBulk(world).get(user.id) ?? 0) > HOUR })),
  'GET /zevo/api/common/dont_pop': takes({ 'type?': int }, ({ world, user, number }) => {
    // Starts the hour in which is_pop answers false for type 4. The time is kept by user, and
    // someone without an entry counts as time 0, so the popup is due.
    if (number('type') === 4)
      lastBulk(world).set(user.id, Date.now())
  }),
  'POST /api/slice/v1/product/activity_product_add_store': takes({ ...poolQuery, add_card: flag, site_info_id: listOf(int) }, call =>
    addTo(call, poolFor(call), call.list('site_info_id').map(Number))),
  'POST /api/store/v1/store/more_url_add': takes({ add_card: flag, item: listOf({ url: text, product_id: id, activity_goods_id: int64, site_info_id: id }) }, (call) => {
    // Products are looked up in the catalogue by the ids sent, so an unknown id drops out and a
    // repeated one counts once.
    const items = call.records('item')
    const ids = items.map(item => item.text('product_id'))
    return addTo(call, goods.filter(({ id }) => ids.includes(id)), items.map(item => item.number('site_info_id')))
  }),

  'GET /api/slice/v1/live/select_list': takes({ author_id: id, product_on_sale: 1 }, (call) => {
    // Each stream carries its day, by which the answer groups them. The Set keeps the first
    // appearance of a day, so days stay in the order of the streams.
    const lives = liveStreamsOf(asked(call)).map(({ id, startedAt }) => ({ id, day: dateOf(startedAt), date: `${dateTimeOf(startedAt).slice(11, 16)} 开播` }))
    return { list: [...new Set(lives.map(({ day }) => day))].map(day => ({ date: day, children: lives.filter(live => live.day === day) })) }
  }),
  'POST /api/slice/v1/live/pc_list': takes({ author_id: text, page: int, page_size: int }, (call) => {
    // groupOf is wrapped in a function because map would otherwise pass the index as its second
    // argument, the product. Without a product the periods stay empty.
    const { list, total } = call.page(liveStreamsOf(asked(call)))
    return { total, list: list.map(live => groupOf(live)) }
  }),
  'GET /api/slice/v1/live/live_date_list': takes({ author_id: id, product_id: id }, call => ({
    list: [...new Set(sessionsWith(call).sessions.map(({ startedAt }) => inSeconds(midnightOf(startedAt))))].reverse(),
  })),
  'GET /api/slice/v1/live_period/list': takes({ author_id: id, product_id: id, 'live_time?': int }, (call) => {
    const { product, sessions } = sessionsWith(call)
    // Any moment of a day will do, since both sides are brought back to midnight before they are
    // compared. Without live_time this is falsy and all days are listed.
    const day = call.number('live_time') * 1000
    return { list: sessions.filter(({ startedAt }) => !day || midnightOf(startedAt) === midnightOf(day)).map(live => groupOf(live, product)) }
  }),

  'POST /api/slice/v1/live_period/download_check': takes({ period_ids: listOf(id) }, ({ user }) => user.company_id ? null : Response.json({ code: 360_001, message: '您的公司还没有获得IP授权' }, { status: 400 })),
  'POST /api/slice/v1/live_period/download_success': takes({ period_id: id }, () => null),
  'POST /api/slice/v1/live_period/download_report': takes({ live_period_id: id, name: text, type: [1, 2] }, ({ world, text }) => {
    // An id that isn't a period's, such as that of a cut, gets the shared cut video and a fixed
    // size.
    const { video_url = cutUrl, video_size = 6144 } = periodNamed(text('live_period_id')) ?? {}
    const known = downloads(world)
    known.list.unshift({ id: known.next++, name: text('name'), video_url, video_size })
  }),
  'POST /api/slice/v1/live_period/download_report_list': takes({ page_size: int, page_method: 1, cursor: text, order_key: 'created_at', order_value: 'desc' }, call => call.page(downloads(call.world).list)),
  'POST /api/slice/v1/live_period/download_report_clear': takes({ 'task_ids?': listOf(int) }, ({ world, list }) => {
    const known = downloads(world)
    // Without ids the whole history goes; with ids, just those entries. The ids arrive as text,
    // hence String. next is left alone, so cleared ids aren't given out again.
    known.list = list('task_ids').length ? known.list.filter(({ id }) => !list('task_ids').includes(String(id))) : []
  }),

  'POST /api/slice/v1/live_period/clip': takes({ live_id: id, time_start: int, time_end: int }, ({ world, text, number }) => {
    // An end at or before the start is refused before a task exists.
    if (number('time_end') <= number('time_start'))
      return Response.json({ code: 360_101, http: 400, message: '剪辑时长不能小于1秒' }, { status: 400 })
    // Cuts are never removed, so the size plus one is new each time. It has to be read before the
    // entry is added.
    const id = `cut-${text('live_id')}-${cuts(world).size + 1}`
    // Stores when the cut will be ready, not when it began. The query answers with an empty
    // address until then, and goes on doing so for an unknown id, which counts as Infinity.
    cuts(world).set(id, Date.now() + CUTTING)
    return { task_id: id, video_url: '' }
  }),
  'POST /api/slice/v1/live_period/batch_clip_task_query': takes({ task_ids: listOf(id) }, ({ world, list }) => ({
    list: list('task_ids').map(task_id => ({ task_id, video_url: (cuts(world).get(task_id) ?? Infinity) < Date.now() ? cutUrl : '' })),
  })),

  ...videos,
} satisfies Answers
