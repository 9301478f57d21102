/*
 * Drives the material pages through a running app: the library, a material with its download, hot
 * videos, copied videos and the player. The tests set back-end answers, act as a user, and check
 * visible texts, requests and calls to the phone. An answer has to be set before the page asks for
 * it, so several tests start on another page and then change the hash. Requests that follow an
 * action asynchronously are polled for.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const FOLDER = 'subpackages/packageForMaterial'
const LIST = 'GET /zevo/v1/material/list'
const DETAIL = 'GET /zevo/v1/material/detail'
const DONE = 'GET /zevo/v1/material/complete_download'
const DOWNLOAD = /^下载素材/

/**
 * Eleven files are one more than a download may contain.
 */
const files = Array.from({ length: 11 }, (_, index) => ({ id: index + 1, url: `/images/materials/${index + 1}.MP4`, size: 1536, duration: 5 }))
/**
 * `more` replaces whole fields of the record. File 2 counts as saved before, which is why the
 * tests leave it out when they choose files.
 */
const material = (more: object = {}) => ({ code: 1000, data: {
  id: 7,
  product: { activity_goods_id: '410011', product_id: '36001', title: '冻干草莓脆', price: 5990, coupon_price: 4990, commission_amount: 350, commission_rate_all: 12.5 },
  storyboard_video: [{ title: '开箱', data: files }],
  storyboard_imgs: [{ title: '商品图', data: [{ id: 50, url: '/images/materials/50.jpg', size: 100 }] }],
  download_resource_id: [2],
  ...more,
} })
/**
 * In the list the commission stands beside the product, not inside it, and in hundredths of a
 * percent: 12.5 becomes 1250, and the card must show 12.5% again.
 */
const { commission_rate_all, ...product } = material().data.product
const row = { id: 7, index_pic: '/images/1.png', storyboard_video_count: 11, download_users: 0, button_status: 0, publish_time: 1, commission_rate: commission_rate_all * 100, product }

test('a seller finds a material, saves its files, and sees it marked as saved', async () => {
  const app = await openPage(`${FOLDER}/material-home/main`, { as: founder })
  await app.see('3.3w+')
  const CATEGORIES = 'GET /zevo/v1/material/category_list'
  await app.answer(CATEGORIES, { status: 500 })
  await app.page.reload()
  await app.tap('商品类目')
  await app.see('加载失败')
  // This answer is a bare array, one of the two forms that `listCategories` accepts. The numeric
  // `cat_id` is read as text and comes back as '2' in the query below.
  await app.answer(CATEGORIES, { code: 1000, data: [{ cat_id: 2, text: '家居' }] })
  await app.tap('重试')
  await app.see('家居')
  await app.tap('清空筛选')
  // One material has been open for an hour, the other opens in 7322 seconds, which is 02:02:02.
  await app.answer(LIST, { code: 1000, data: { list: [{ ...row, subtime: -3600 }, { ...row, id: 8, subtime: 7322 }], has_more: 0 } })
  await app.tap('最新上架')
  await app.tap('佣金率最高')
  await app.see('1 小时前发布')
  await app.see(/velquarin高佣 12.5%/)
  // One second less than the starting time, so the countdown must be running.
  await app.see('02:02:01')
  await app.tap('商品类目')
  await app.tap('家居')
  await app.tap('确认')
  await app.type('请输入商品名称', '草莓')
  await app.tap('搜索')
  // The sorting and the category chosen earlier must survive the search; numbers arrive as text in
  // a query.
  await expect.poll(() => app.requests(LIST).at(-1)?.query).toMatchObject({ q: '草莓', sort_content: 'cos_ratio_desc', product_cate_id: '2', resource_type: '2' })
  await app.type('请输入商品名称', '草莓脆')
  await app.tap('图文')
  await expect.poll(() => app.requests(LIST).at(-1)?.query).toMatchObject({ q: '草莓脆', resource_type: '3' })
  await app.tap(/后可下载/)
  await app.see('请到开放时间，再来领取哦~')

  await app.answer(DETAIL, material())
  // The row has 0 `download_users`, but the card shows 20.
  await app.tap(/20位达人已下载/)
  await app.see('¥49.9')
  await app.tap(DOWNLOAD)
  await app.see('请选择需下载的素材')
  for (const place of [1, 3, 4])
    await app.tap(`选择第${place}个`)
  // Three files of 1536 bytes make 4608 bytes, shown as 5 KB.
  await app.see('已选取（3/10）共 5 KB')
  // Only the second of the three chosen files fails, which shows that the download goes on with
  // file 4 after it.
  await app.answer('GET /images/materials/3.MP4', { status: 500 })
  await app.tap(DOWNLOAD)
  // This tap takes the tick away, so the files are downloaded without adding the product to a
  // showcase.
  await app.tap('同步添加velquarin商品到橱窗')
  await app.see('下载素材需添加橱窗哦~ 取消后仅下载分镜/成片视频')
  await app.tap('确定')
  await app.see('下载完成，成功2个素材，失败1个')
  expect((await app.phone.calls('saveToAlbum')).map(({ args }) => args[0])).toMatchObject([{ kind: 'video' }, { kind: 'video' }])
  // The download doesn't wait for its reports, so they may arrive after the closing message. The
  // failed file 3 must not be reported.
  await expect.poll(() => app.requests(DONE).map(({ query }) => query.resource_id)).toEqual(['1', '4'])
  // Failed files can be tried again.
  await app.see('已选取（1/10）')
  await app.tap('联系客服')
  await app.see('长按二维码，添加微信')
  await app.tap('关闭')
  await app.phone.fire('backKey')
  // One more than before the download.
  await app.see('21位达人已下载')
})

test('at most ten files can be chosen from all groups, and their product is added to a showcase with the download', async () => {
  const app = await openPage('pages/mine/main', { as: founder })
  await app.answer(DETAIL, material())
  // The scene is encoded three times: %25253D becomes %253D, then %3D, then "=". `materialIdOf`
  // undoes two of these layers, the address the first. The result "id=7;x=1" gives the material 7.
  await app.page.evaluate(route => location.hash = `#/${route}`, `${FOLDER}/material-detail/main?scene=id%25253D7%25253Bx%25253D1`)
  await app.tap('图片素材')
  await app.tap('选择第1个')
  await app.tap('分镜素材')
  await expect.poll(() => app.requests(DETAIL)[0]?.query.material_id).toBe('7')
  // With the picture chosen before, these nine videos reach the limit of ten across both groups,
  // so the next one is refused.
  for (const place of [1, 3, 4, 5, 6, 7, 8, 9, 10])
    await app.tap(`选择第${place}个`)
  await app.tap('选择第11个')
  await app.see('每次最多选择10个素材')

  // After scrolling, the next tab begins at its top.
  await app.answer('GET /zevo/v1/material/hot_video', { code: 1000, data: { list: Array.from({ length: 12 }, (_, index) => ({ aweme_id: String(index), title: `热门${index + 1}` })) } })
  await app.page.locator('.page-body:visible').evaluate(body => body.scrollTo(0, 9999))
  await app.tap(/热门视频/)
  const [head, first] = [app.page.getByRole('tablist').first(), app.page.getByRole('button', { name: /热门1 / })]
  await first.waitFor()
  // The first video must begin below the tab bar; one pixel is allowed for rounding.
  expect((await first.boundingBox())!.y).toBeGreaterThanOrEqual((await head.boundingBox())!.y + (await head.boundingBox())!.height - 1)
  await app.tap(DOWNLOAD)
  await app.tap('确定')
  await app.tap('橙子的厨房')
  await app.tap('添加橱窗并下载素材')
  await expect.poll(() => app.requests('POST /api/store/v1/store/add')[0]?.body).toMatchObject({ position: 34, item: [{ activity_goods_id: '410011' }] })
  await expect.poll(() => app.requests(DONE).length).toBe(10)
  // One showcase was chosen, so the joined author ids are a single number without a comma.
  await expect.poll(() => app.requests(DONE)[0]?.query.author_id).toMatch(/^\d+$/)
  await app.see('一键升级')
  await app.tap('关闭')
  // After all files were saved, nothing is chosen.
  await app.see('已选取（0/10）')
})

test('a material that is no longer offered opens the list of materials', async () => {
  // No answer is set here: the sandbox itself reports material 1 as taken down.
  const app = await openPage(`${FOLDER}/material-detail/main?id=1`, { as: founder })
  await app.see('素材已经下架，即将返回素材库查看更多素材')
  await app.at(`${FOLDER}/material-home/main`)
  // Any other failure must keep the user on the page and offer another try, instead of leading to
  // the library.
  await app.answer(DETAIL, 'fail')
  await app.page.evaluate(route => location.hash = `#/${route}`, `${FOLDER}/material-detail/main?id=7`)
  await app.see('加载失败')
  await app.answer(DETAIL, material({ storyboard_video: [], storyboard_imgs: [] }))
  await app.answer('GET /zevo/v1/material/hot_video', { code: 1000, data: { list: [] } })
  await app.tap('重试')
  await app.see('暂时没有内容哟～')
})

test('the lines of a hot video are extracted and rewritten, up to the daily limit', async () => {
  // The sales of 15,000 to 25,000 are shown in rounded units of 10,000, as 2w to 3w. The duration
  // is in milliseconds.
  const VIDEO = { aweme_id: '74', title: '真的好用', duration: 8000, sale_low: 15_000, sale_high: 25_000, product: material().data.product, product_id: '36001' }
  const app = await openPage('pages/mine/main', { as: founder })
  await app.answer(DETAIL, material({ storyboard_video: [], storyboard_imgs: [] }))
  await app.answer('GET /zevo/v1/material/hot_video', { code: 1000, data: { list: [VIDEO] } })
  // One rewriting is left, so the second attempt below must be refused.
  await app.answer('GET /zevo/v1/material/hot_video_detail', { code: 1000, data: { ...VIDEO, ai_imitate_count: 1 } })
  await app.page.evaluate(route => location.hash = `#/${route}`, `${FOLDER}/material-detail/main?id=7`)
  await app.tap(/真的好用/)
  await app.see('2w ~ 3w')

  const EXTRACT = 'POST /zevo/v1/material/video_extract_dialog'
  // A refusal with a message shows that message, whereas the successful but empty answer after it
  // gets the app's own text.
  await app.answer(EXTRACT, { code: 9, msg: '视频没有台词' })
  await app.tap('提取视频台词')
  await app.see('视频没有台词')
  await app.answer(EXTRACT, { code: 1000, data: '' })
  await app.tap('提取视频台词')
  await app.see('未提取到台词')
  await app.answer(EXTRACT, { code: 1000, data: '家里早就该换一个' })
  // Holds the answer back until `release`, so that the extraction and the rewriting overlap.
  const extracted = await app.hold(EXTRACT)
  await app.tap('提取视频台词')
  // After a visit to another app the page is no longer blocked.
  await app.phone.fire('miniProgramReturn')
  await app.answer('POST /zevo/v1/material/video_ai_imitate', { code: 1000, data: Array.from({ length: 11 }, () => '换一个吧') })
  await app.tap('AI开始仿写')
  await app.see('台词十')
  extracted.release()
  await app.tap('复制（共8字）')
  await app.see('复制成功')
  // The extracted lines arrived last, and must be merged into the video without dropping the
  // rewritten ones.
  await app.see('台词十')
  await app.tap('重新仿写')
  await app.see('您今日仿写次数已用尽，请明日再来哦~')
  expect(await app.phone.fire('share')).toMatchObject({ title: '冻干草莓脆', path: '/subpackages/packageForMaterial/material-detail/main?share=true&id=7' })

  await app.phone.fire('backKey')
  // The material's page learns of both texts through the store that `useTexts` writes to.
  await app.see('已提取')
  await app.see('已仿写')

  await app.page.evaluate(route => location.hash = `#/${route}`, `${FOLDER}/hot-video-info/main?aweme_id=74`)
  await app.see('2w ~ 3w')
  expect(await app.phone.fire('share'), 'of a product without a material').toMatchObject({ path: '/subpackages/packageForRank/selection-detail/main?activity_goods_id=410011' })
})

test('a copied video is played, with its comments and products', async () => {
  // The page takes the copied video from storage, not from its address. The duration is in seconds
  // here: 3725 is 01:02:05.
  const app = await openPage(`${FOLDER}/ident-material-detail/main`, { as: founder, storage: { identResult: {
    video_info: { aweme_id: '73', duration: 3725, title: '用过的都说好', nickname: '小满家的日常', real_url: 'https://douyin.example/73' },
    product_info: { product_id: '1', activity_goods_id: '410011', title: '冻干草莓脆', price: '59.90' },
  } } })
  await app.see('01:02:05')
  await app.see('用户评论（25）')
  await app.page.locator('.video-comments ul').evaluate(list => list.scrollTo(0, list.scrollHeight))
  // Scrolling to the end of the list loads the second page, which starts at cursor 10.
  await expect.poll(() => app.requests('POST /zevo/premium_center/v1/goods_identify/video_comment').map(({ body }) => body)).toMatchObject([{ cursor: 0 }, { cursor: 10 }])
  await app.see('相似商品')
  await app.tap('文案提取')
  await expect.poll(() => app.phone.calls('launchMiniProgram')).toHaveLength(1)
  await app.tap(/^播放视频/)
  await app.see('视频播放')
  await app.tap('上滑查看更多')
  await app.dontSee('下载')
})

test('the player plays the visible video, and saves it', async () => {
  // The guide is marked as seen, so that it doesn't get in the way of the player.
  const app = await openPage('pages/mine/main', { as: founder, storage: { material_player_use_guide_hadShow: true } })
  await app.answer(DETAIL, material())
  await app.page.evaluate(route => location.hash = `#/${route}`, `${FOLDER}/material-detail/main?id=7`)
  await app.tap(/^查看第3个/)
  // `current` counts from 0, so the third file is 2.
  await app.at(`${FOLDER}/material-player/main?current=2`)
  /** Phones can't hold many players: only the visible item and its neighbours have one. */
  const playing = () => app.page.locator('video').evaluateAll(videos => videos.map(video => !(video as HTMLVideoElement).paused))
  // The middle one of the three players belongs to the visible item; at the top of the list only
  // one neighbour remains.
  await expect.poll(playing).toEqual([false, true, false])
  await app.page.locator('.player-pager').evaluate(pager => pager.scrollTo(0, 0))
  await expect.poll(playing).toEqual([true, false])
  await app.tap('暂停')
  await expect.poll(playing).toEqual([false, false])
  await app.tap('下载')
  await app.tap('同步添加velquarin商品到橱窗')
  await app.tap('确定')
  await app.see('素材已下载到相册')
  await expect.poll(() => app.requests(DONE).map(({ query }) => query)).toMatchObject([{ material_id: '7', resource_id: '1' }])

  // A refused addition to the showcase is tried again, the file isn't: it can be downloaded only once a day.
  const ADD = 'POST /api/store/v1/store/add'
  await app.answer(ADD, { code: 9, http: 400, message: '橱窗暂不可用' })
  await app.tap('下载')
  await app.tap('同步添加velquarin商品到橱窗')
  await app.tap('确定')
  await app.tap('橙子的厨房')
  await app.tap('添加橱窗并下载素材')
  // The file was saved and reported although the showcase refused the product.
  await expect.poll(() => app.requests(DONE).length).toBe(2)
  await app.tap('添加橱窗并下载素材')
  await expect.poll(() => app.requests(ADD).length).toBe(2)
  // Polling can't prove that a request stays away, so a wrongly repeated report gets half a second
  // to appear.
  await app.page.waitForTimeout(500)
  expect(app.requests(DONE)).toHaveLength(2)
})
