/*
 * Answers the requests for composing clips: materials, points, free clips, jobs, templates, music
 * and the guide. The library, purse, jobs and templates are kept per world, and handlers change
 * these objects in place, so a later list request sees what an earlier one did. Submitting a job
 * spends free clips first and points for the rest, then puts the job at the head of the list. No
 * timer moves a job along: jobRecord works out its progress from the clock whenever it is asked
 * for.
 */
import type { Answer, Answers, Call, Endpoint } from '../../answers'
import { open, refuse, takes } from '../../answers'
import { id, int, listOf, text, words } from '../../takes'
import { clipAnswer, tune } from '../../world/clips'
import { perWorld } from '../../world/world'

/**
 * Whole seconds, the unit of the created_at fields. Job start times are the exception: they stay
 * in milliseconds until jobRecord converts them.
 */
const seconds = () => Math.floor(Date.now() / 1000)
/**
 * In seconds, so it is multiplied by 1000 wherever it meets Date.now().
 */
const HOUR = 3600

/** Playable videos, whose pictures follow from the words in their addresses. */
const clips = ['clothes/dress', 'food/noodles', 'home/lamp', 'beauty/cream', 'sport/tent', 'clothes/coat'].map(name => `/images/goods/${name}-clip.mp4`)
/**
 * Wraps around, so a place past the end still gives a video: with six clips, place 7 gives the
 * second one. Places must not be negative.
 */
const clipAt = (place: number) => clips[place % clips.length]!

// --- The library ------------------------------------------------------------------------------

interface Material { id: number, material_name: string, material_url: string, duration_sec: number, material_type: number, created_at: number }

/**
 * Names for the first eight materials; from the ninth on, the library falls back to a numbered
 * name.
 */
const names = ['连衣裙上身展示', '试吃环节-近景', '开箱', '工厂实拍：从选料到打包发货的完整过程，适合放在开头', '户外露营', '面料细节', '口播第二条', '仓库发货']
/**
 * Newest first: ids run from 900 down to 875, each an hour older than the one before. Two more,
 * 602 and 603, have the types 2 and 3, so that lists of those types aren't empty. Creating a
 * material keeps this order by adding at the front.
 */
const library = perWorld((): Material[] => [
  ...Array.from({ length: 26 }, (_, index) => ({
    id: 900 - index,
    material_name: names[index] ?? `直播素材_${index + 1}`,
    material_url: clipAt(index),
    duration_sec: [48, 21, 9, 580, 65, 17][index % 6]!,
    material_type: 1,
    created_at: seconds() - index * HOUR,
  })),
  ...[2, 3].map(type => ({ id: 600 + type, material_name: type === 2 ? '店铺片头' : '关注我们', material_url: clipAt(type), duration_sec: 4, material_type: type, created_at: seconds() })),
])
/**
 * Gives the stored object itself and not a copy, because renaming writes to it and deleting looks
 * it up by identity. Both rely on refuse ending the request when the id is unknown.
 */
const materialOf = ({ world, number }: Call) => library(world).find(({ id }) => id === number('id')) ?? refuse(404, '素材不存在')

// --- Points and free clips --------------------------------------------------------------------

interface Change { transaction_no: string, change_type_desc: string, remark: string, amount: number, created_at: number }

/**
 * claimable counts the free clips still to be claimed and available those claimed but not yet
 * spent. claims remembers the outcome for each claim_id. changes runs from oldest to newest, and
 * the transaction list reverses it.
 */
const purse = perWorld(() => ({
  claimable: 2,
  available: 1,
  claims: new Map<string, boolean>(),
  changes: [
    { transaction_no: 'PT20251201093012000418', change_type_desc: '积分充值', remark: '', amount: 1000, created_at: seconds() - 60 * HOUR },
    { transaction_no: 'PT20251202110455000093', change_type_desc: '', remark: '生成成片 3 条', amount: -300, created_at: seconds() - 30 * HOUR },
    { transaction_no: 'PT20251202111020000094', change_type_desc: '失败退还', remark: '', amount: 100, created_at: seconds() - 29 * HOUR },
    { transaction_no: 'PT20251203080000000007', change_type_desc: '', remark: '', amount: 0, created_at: seconds() - 5 * HOUR },
  ] as Change[],
}))
/**
 * The balance isn't stored anywhere; it is the sum of the changes, at first 1000 - 300 + 100 + 0 =
 * 800. Points can therefore be spent or added only by booking a change.
 */
const balanceOf = ({ world }: Pick<Call, 'world'>) => purse(world).changes.reduce((sum, { amount }) => sum + amount, 0)

/**
 * Appends, which keeps the changes in order of time. Spending is a negative amount. The number of
 * earlier changes ends the transaction number, so two bookings in the same millisecond still
 * differ.
 */
function book({ world }: Pick<Call, 'world'>, change_type_desc: string, amount: number) {
  const { changes } = purse(world)
  changes.push({ transaction_no: `PT${Date.now()}${changes.length}`, change_type_desc, remark: '', amount, created_at: seconds() })
}

// --- Jobs -------------------------------------------------------------------------------------

interface Job { id: number, name: string, count: number, /** ms */ startedAt: number, /** Clips that fail, from 1. */ failing: number[] }

/** ms for each clip */
const RENDERING = 2500
/**
 * Newest first with falling ids, from 53 down to 29; submit relies on this when it takes the next
 * id from the first entry. Job 53 starts when the world's list is made, so it can be watched while
 * it renders, for 3 × 2.5 seconds. Jobs 52 and 51 show a partial and a complete failure.
 */
const jobs = perWorld((): Job[] => [
  { id: 53, name: '夏季连衣裙_0603', count: 3, startedAt: Date.now(), failing: [] },
  { id: 52, name: '方便面试吃合集·三种口味一次看完，适合晚间时段投放', count: 3, startedAt: Date.now() - 2 * HOUR * 1000, failing: [2] },
  { id: 51, name: '护手霜口播', count: 1, startedAt: Date.now() - 26 * HOUR * 1000, failing: [1] },
  ...Array.from({ length: 22 }, (_, index) => ({ id: 50 - index, name: `智能成片_${50 - index}`, count: 1 + index % 5, startedAt: Date.now() - (30 + index) * HOUR * 1000, failing: [] })),
])

/**
 * Derives the whole record from the start time, the count and the failing clips, so two calls
 * moments apart may differ. Job 52 has three clips of which the second fails: success_count is 2,
 * failed_count is 1, and the status becomes PARTIAL_SUCCEEDED.
 */
function jobRecord({ id, name, count, startedAt, failing }: Job) {
  // After 72 hours the video addresses become empty, while the statuses and counts stay as they
  // were.
  const isExpired = Date.now() - startedAt > 72 * HOUR * 1000
  const variant_items = Array.from({ length: count }, (_, place) => {
    const variant_index = place + 1
    // Clips finish one after another: the first 2.5 seconds after the start, the second after 5,
    // the third after 7.5. A failing clip also counts as processing until its turn has passed.
    const isDone = Date.now() > startedAt + variant_index * RENDERING
    const isFailed = isDone && failing.includes(variant_index)
    return {
      variant_index,
      status: isFailed ? 'FAILED' : isDone ? 'SUCCEEDED' : 'PROCESSING',
      video_url: isDone && !isFailed && !isExpired ? clipAt(id + place) : '',
      display_name: place ? `${name}_${variant_index}` : '',
      ...isFailed && { error_code: 'ai-compose.job.segments_insufficient', error_msg: '可用镜头不足，请补充素材后重试' },
    }
  })
  // Counts by the statuses just made, so the totals can't disagree with the items.
  const with_ = (status: string) => variant_items.filter(item => item.status === status).length
  const [success_count, failed_count] = [with_('SUCCEEDED'), with_('FAILED')]
  // Over means that each clip has either succeeded or failed. Until then the job stays PROCESSING,
  // completed_at is 0 and refunded is false, even if one clip has failed already.
  const isOver = success_count + failed_count === count
  return {
    compose_job_id: id,
    job_name: name,
    variant_count: count,
    success_count,
    failed_count,
    status: !isOver ? 'PROCESSING' : !failed_count ? 'SUCCEEDED' : success_count ? 'PARTIAL_SUCCEEDED' : 'FAILED',
    created_at: Math.floor(startedAt / 1000),
    completed_at: isOver ? Math.floor((startedAt + count * RENDERING) / 1000) : 0,
    refunded: isOver && failed_count > 0,
    variant_items,
  }
}

// --- Templates, music, the guide --------------------------------------------------------------

const templates = perWorld(() => [
  { id: 1, name: '通用带货', prompt: '开头三秒给出最强卖点，\n中段展示使用场景，结尾提醒下单。', is_system: 1 },
  { id: 2, name: '服饰穿搭', prompt: '全身、细节、走动三种镜头交替，节奏跟随音乐。', is_system: 1 },
  { id: 7, name: '我的口播模板', prompt: '适合商品讲解、强调卖点、字幕节奏偏快。', is_system: 2 },
])

/**
 * The sixth category is left out of the music below, so its list is empty.
 */
const musicCategories = [{ category: 1, name: '热门推荐' }, { category: 2, name: '轻快' }, { category: 3, name: '舒缓' }, { category: 4, name: '国风' }, { category: 5, name: '卡点' }, { category: 6, name: '暂缺' }]
/**
 * Nine pieces for each category, with ids that start at a hundred times the category: 200 to 208
 * for category 2. Lengths have a fraction, from 65.4 to 249.4 seconds, and the fourth name is a
 * long one. The pieces of a category share one file.
 */
const music = musicCategories.slice(0, 5).flatMap(({ category, name }) => Array.from({ length: 9 }, (_, index) => ({
  id: category * 100 + index,
  name: index === 3 ? `${name}·清晨第一缕阳光照进来的时候你在做什么呢` : `${name} ${index + 1}`,
  category,
  duration_sec: 65.4 + index * 23,
  // This one was never uploaded.
  music_url: index === 8 ? '' : `/images/music/${category}.wav`,
})))

/**
 * The third category has no articles, which gives the app an empty section to show.
 */
const guide = [
  { id: 1, name: '快速上手', articles: [{ id: 11, title: '第一次成片：从上传素材到保存到相册' }, { id: 12, title: '什么样的素材效果更好？' }] },
  { id: 2, name: '积分与免费额度', articles: [{ id: 21, title: '免费额度怎么领取' }, { id: 22, title: '生成失败会退还积分吗' }] },
  { id: 3, name: '待补充', articles: [] },
]
/** By the article's id; 0 is for articles without a text of their own. */
const contents: Record<number, string> = {
  0: '<p>只要三步：</p><ol><li>在<strong>素材库</strong>上传 30 秒以上的视频；</li><li>选择模板、字幕和音乐；</li><li>点击“生成”，几分钟后在历史记录里保存到相册。</li></ol><p><img src="/images/guide/compose.png"></p><p>更多教程见 <a href="https://www.velquarin.example/help">帮助中心</a>。</p>',
  // Some articles come from an editor that stores blocks instead of HTML.
  21: JSON.stringify({ blocks: [
    { type: 'header', data: { text: '每天两条', level: 3 } },
    { type: 'paragraph', data: { text: '在首页点击“立即领取”，看完广告即可获得 1 条免费额度。' } },
    { type: 'list', data: { style: 'unordered', items: ['当日有效', '优先于积分使用'] } },
  ] }),
  22: ' ',
}
/**
 * Search and detail look through all articles at once, so ids must be unique across categories.
 */
const articles = guide.flatMap(category => category.articles)

/**
 * One route for each video path. The same address answers with a still picture when the query has
 * x-oss-process, and otherwise with the video, in the range that the header asks for.
 */
const clipAnswers = Object.fromEntries(clips.map((path): [Endpoint, Answer] => [
  `GET ${path as '/'}`,
  open(({ text, header }) => clipAnswer(path, { picture: !!text('x-oss-process'), range: header('range') })),
]))
/**
 * Each category gets its own argument, 220 for the first up to 420 for the sixth, so the files can
 * be told apart.
 */
const tunes = Object.fromEntries(musicCategories.map(({ category }): [Endpoint, Answer] => [`GET /images/music/${category}.wav`, open(() => tune(180 + category * 40))]))

// --- What they take --------------------------------------------------------------------------
const onOff = [1, 2]
/**
 * Describes the render_config field of a submitted job. The submit handler reads none of these
 * settings, so they have no effect on the job that it makes.
 */
const renderConfig = { template: words, use_subtitle: onOff, font_size: int, primary_color: text, outline_color: text, outline_width: int, subtitle_y: int, intro_anim: onOff, font_name: text, use_huazi: 2, huazi_styles: listOf(text), use_sticker: onOff, use_transition: onOff, use_progress: onOff, use_pip: onOff, use_camera_move: onOff, use_music: onOff, pip_position: [1, 2, 3, 4], pip_opacity: int, pip_feather: int, speed_percent: int }

export default {
  ...clipAnswers,
  ...tunes,
  'GET /api/slice/v1/free_quota/query': ({ world }) => {
    // granted is what has been taken from the two for the day: 0 at first, and 1 after one claim,
    // when claimable is 1 and available has gone from 1 to 2.
    const { claimable, available } = purse(world)
    return { daily_limit: 2, granted: 2 - claimable, consumed: 0, claimable, available }
  },
  'POST /api/slice/v1/free_quota/claim': takes({ claim_id: text }, ({ world, text }) => {
    const own = purse(world)
    // A claim sent twice with the same claim_id must not grant twice, so the first outcome is
    // looked up before anything changes.
    const known = own.claims.get(text('claim_id'))
    // A remembered false has to stand as well, which is why this uses ?? and not ||. With two
    // claimable, a third new claim_id gets false and keeps it.
    const granted_ok = known ?? own.claimable > 0
    if (known === undefined && granted_ok) {
      own.claimable--
      own.available++
    }
    // For a repeated claim this stores the same value again, so it changes nothing.
    own.claims.set(text('claim_id'), granted_ok)
    return { granted_ok }
  }),
  'POST /api/slice/v1/compose_company/report_visit': takes({ visit_channel: 1 }, () => {}),
  'GET /api/slice/v1/compose_case_video/list': () => ({
    list: ['连衣裙穿搭 · 卡点转场', '深夜食堂的一碗面', '氛围灯开箱', '护手霜口播', '三分钟搭好帐篷，新手也能一次成功', '大衣细节'].map((title, place) =>
      ({ id: place + 1, title, cover_url: clipAt(place).replace('-clip.mp4', '.png'), video_url: place === 3 ? '' : clipAt(place), duration_sec: [59, 60, 75, 18, 181, 33][place] })),
  }),

  'GET /api/slice/v1/compose_material/list': takes({ material_type: int, keyword: words, page: int, page_size: int }, call => call.page(library(call.world)
    .filter(({ material_type, material_name }) => material_type === call.number('material_type') && material_name.includes(call.text('keyword'))))),
  'POST /api/slice/v1/compose_material/create': takes({ material_type: int, material_url: text, duration_sec: int }, ({ world, text, number }) => {
    // Takes the highest id over all types, not the first entry's, so a new material can't share an
    // id with one in the library. The first one created gets 901.
    const id = Math.max(...library(world).map(({ id }) => id)) + 1
    const material = { id, material_name: `直播素材_${id}`, material_url: text('material_url'), duration_sec: number('duration_sec'), material_type: number('material_type'), created_at: seconds() }
    library(world).unshift(material)
    return material
  }),
  'POST /api/slice/v1/compose_material/rename': takes({ id, material_name: words }, (call) => {
    // Writes to the stored material, so the next list shows the new name.
    materialOf(call).material_name = call.text('material_name')
  }),
  'POST /api/slice/v1/compose_material/delete': takes({ id }, (call) => {
    // materialOf refuses an unknown id before splice runs, so indexOf finds the material and just
    // that one goes.
    library(call.world).splice(library(call.world).indexOf(materialOf(call)), 1)
  }),

  'POST /api/slice/v1/compose_job/submit': takes({ source_video_urls: listOf(text), variant_count: int, render_config: renderConfig, intro_url: text, outro_url: text, music_id: int, clean_enabled: 2, clean_product_hint: '' }, (call) => {
    // Free clips go first and each remaining clip costs 100 points. With 1 free clip and 800
    // points, three clips use the free one and 200 points, which leaves 600.
    const own = purse(call.world)
    const count = call.number('variant_count')
    const free = Math.min(own.available, count)
    const cost = 100 * (count - free)
    // Checked before anything is changed, so a refused job costs neither free clips nor points.
    // Ten clips with one free would cost 900, more than the initial 800. A cost equal to the
    // balance is accepted.
    if (cost > balanceOf(call))
      return Response.json({ code: 'points_insufficient', message: '积分不足' }, { status: 400 })
    own.available -= free
    // A job covered by free clips leaves no entry of zero points in the history.
    if (cost)
      book(call, '生成成片', -cost)
    const list = jobs(call.world)
    // The first entry is the newest and jobs are never removed, so it exists and has the highest
    // id. The first submitted job becomes 54, and unshift keeps the order for the next.
    const id = list[0]!.id + 1
    list.unshift({ id, name: `智能成片_${id}`, count, startedAt: Date.now(), failing: [] })
  }),
  'GET /api/slice/v1/compose_job/list': takes({ status: [0, 1], page: int, page_size: int }, call => call.page(jobs(call.world).map(jobRecord).filter(({ status }) => !call.number('status') || status === 'PROCESSING'))),
  'POST /api/slice/v1/compose_job/status_batch': takes({ compose_job_ids: listOf(id) }, ({ world, list }) => ({ list: jobs(world).filter(({ id }) => list('compose_job_ids').includes(String(id))).map(jobRecord) })),
  'GET /api/slice/v1/compose_job/detail': takes({ compose_job_id: id }, ({ world, number }) => jobRecord(jobs(world).find(({ id }) => id === number('compose_job_id')) ?? refuse(404, '任务不存在'))),
  'GET /api/slice/v1/compose_job/font_list': () => ({
    fonts: ['龙珠体', '得意黑', '站酷快乐体', '思源宋体'].map((name, place) => ({ font_id: ['longzhu', 'deyi', 'kuaile', 'songti'][place], name, preview_url: `/images/fonts/${place}.svg` })),
    manifest_version: ' 12 ',
  }),
  ...Object.fromEntries(['龙珠体', '得意黑', '站酷快乐体', '思源宋体'].map((name, place): [Endpoint, Answer] => [`GET /images/fonts/${place}.svg` as Endpoint, open(() =>
    new Response(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 600 88"><text x="300" y="58" font-size="40" fill="#fff" text-anchor="middle" font-family="${place === 3 ? 'serif' : 'sans-serif'}" font-weight="${400 + place * 150}">${name} 一键成片</text></svg>`, { headers: { 'content-type': 'image/svg+xml' } }))])),

  'GET /api/slice/v1/music/category_list': () => ({ list: musicCategories }),
  'GET /api/slice/v1/music/list': takes({ category: int, page: 1, page_size: int }, call => call.page(music.filter(({ category }) => category === call.number('category')))),

  'GET /api/slice/v1/clip_template/list': ({ world }) => ({ list: templates(world) }),
  'GET /api/slice/v1/clip_template/detail': takes({ id }, ({ world, number }) => templates(world).find(({ id }) => id === number('id')) ?? refuse(404, '模板不存在')),
  'POST /api/slice/v1/clip_template/update': takes({ id, name: words, prompt: words }, ({ world, number, text }) => {
    // Templates 1 and 2 belong to the system and can't be edited; they get the same 404 as an id
    // that doesn't exist.
    const template = templates(world).find(({ id, is_system }) => id === number('id') && is_system !== 1) ?? refuse(404, '模板不存在')
    // Changes the stored template in place and leaves its id and is_system as they are.
    Object.assign(template, { name: text('name'), prompt: text('prompt') })
  }),
  'POST /api/slice/v1/clip_template/delete': takes({ id }, ({ world, number }) => {
    const list = templates(world)
    list.splice(list.findIndex(({ id }) => id === number('id')), 1)
  }),

  'GET /api/slice/v1/points/account': call => ({ balance: balanceOf(call) }),
  'GET /api/slice/v1/points/recharge_options': () => ({
    options: [
      { package_id: 11, points: 500, amount_fen: 990, display_name: '体验包' },
      { package_id: 12, points: 1000, amount_fen: 1990, display_name: '' },
      { package_id: 13, points: 5350, amount_fen: 9900, display_name: '团队包' },
    ],
  }),
  'GET /api/slice/v1/points/transaction_list': takes({ page: int, page_size: int }, call => call.page(purse(call.world).changes.toReversed())),

  'GET /api/slice/v1/compose_guide/category_list': () => ({ list: guide }),
  'GET /api/slice/v1/compose_guide/search': takes({ keyword: words }, ({ text }) => ({ list: articles.filter(({ title }) => title.includes(text('keyword'))) })),
  'GET /api/slice/v1/compose_guide/detail': takes({ id }, ({ number }) => {
    const { id, title } = articles.find(({ id }) => id === number('id')) ?? refuse(404, '文章不存在')
    // Articles 11 and 12 have no entry and get text 0. Since ?? falls back for a missing entry
    // only, the blank text of article 22 is sent as it is.
    return { title, content: contents[id] ?? contents[0] }
  }),
} satisfies Answers
