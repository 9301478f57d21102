/*
 * Plays through the games around the day's sales: a friend's report, the firecracker and the
 * wishing tree. The page tests open a path as a main account, a sub-account or a guest, replace
 * single answers of the back end, and then check texts, recorded requests or phone calls. A
 * company id in the query makes the firecracker or the tree a friend's. The calculations for the
 * passing wishes and the hourly coin are checked directly, without a page.
 */
import { openPage } from '@test/open-page'
import { quietOrders } from '@test/quiet-orders'
import { expect, test } from 'vitest'
import { founder, staff } from '../../../../sandbox/world/people'
import { minutesLeft } from './wish-tree/coins'
import { passingRow } from './wish-tree/marquee'

const AREA = 'subpackages/packageForAsyncForDIZE'
const activity = (method: string, name: string) => `${method} /api/user/v1/activity/${name}`

test('a friend\'s report is shown unchanged, can be shared, and leads to the user\'s own report', async () => {
  const app = await openPage(`${AREA}/other-baodan-share/index?scene=k9&cName=nobody`, { as: founder })
  await app.see('好友的喜报加载失败')
  // The report is JSON text inside the JSON answer, as it is parsed a second time after decoding.
  // Its company name differs from the one in the link, so the next check shows which of the two is
  // used.
  await app.answer(activity('GET', 'params_decode'), { code: 0, http: 200, data: { params: JSON.stringify({ dateText: '今日', orderSales: '88.50', cName: '山野&好物', pName: '淘宝' }) } })
  await app.tap('重试')
  await app.see('已沾到【山野&好物】的爆单好运')
  await app.see('今日 淘宝销售额')

  await app.tap('我也要生成自己的爆单喜报')
  await app.see('今日 抖音达人销售额')
  await app.tap('微信好友')
  // The shared card must name the user's own platform, not 淘宝 from the friend's report.
  await expect.poll(async () => JSON.stringify(await app.phone.calls('shareCard'))).toContain(encodeURIComponent('抖音达人'))
})

test('a sub-account shares no report', async () => {
  const app = await openPage(`${AREA}/other-baodan-share/index?cName=山野`, { as: staff })
  await app.tap('我也要生成自己的爆单喜报')
  await app.see('目前不支持子账号分享爆单喜报')
})

test('a main account whose profile can\'t be loaded isn\'t treated as a sub-account', async () => {
  const app = await openPage(`${AREA}/other-baodan-share/index?cName=山野`, { as: founder })
  // The profile was already loaded when the page opened, so the failure needs a reload to take
  // effect.
  await app.answer('GET /zevo/api/common/my_info', 'fail')
  await app.page.reload()
  await app.tap('我也要生成自己的爆单喜报')
  await app.see('账号信息加载失败，请重试')
  await app.answer('GET /zevo/api/common/my_info', { code: 1000, data: { id: founder.id, is_company_user: 1 } })
  // No reload comes before this tap: the page has to recover from the failed profile by itself.
  await app.tap('我也要生成自己的爆单喜报')
  await app.see('今日 抖音达人销售额')
})

test('a lit firecracker shows the day\'s figures, which can be shared to ask friends for help', async () => {
  const app = await openPage(`${AREA}/baodan-baozhu/index?pageType=bz`, { as: founder })
  await app.answer(activity('GET', 'get_firework_help'), { code: 0, http: 200, data: { has_help: false } })
  await app.page.reload()
  await app.tap('点燃')
  await app.see('庆祝成功！您的爆单爆竹已点燃！')
  await app.see('分享喜报给好友，为彼此都点燃一份好运')
  const sales = await app.page.locator('.sold').last().locator('strong').textContent()
  expect(Number(sales)).toBeGreaterThan(0)
})

test('opening a friend\'s firecracker counts as help', async () => {
  // %25 is an encoded percent sign, so the name reads 50%好物 after decoding. Decoding it twice
  // would break on the bare sign.
  const app = await openPage(`${AREA}/baodan-baozhu/index?pageType=bz&companyId=9&companyName=50%25好物&orderCnt=12&orderSales=398.00`)
  await app.see('您的好友【50%好物】')
  await app.see('398.00')
  // Comparing the whole list also proves that help was sent just once. The id stays a text, as it
  // comes from the query.
  await expect.poll(() => app.requests(activity('POST', 'add_firework_help')).map(({ body }) => body)).toEqual([{ company_id: '9' }])
  expect(app.requests(activity('GET', 'get_firework_help'))).toEqual([])
})

test('the tree takes one wish and one watering a day and gives its coins', async () => {
  const app = await openPage(`${AREA}/baodan-xuyuanshu/index`, { as: founder })
  await app.see('你今日未浇，浇好运次数将在24点后-10')
  await app.tap('浇灌好运')
  await app.see('129')
  await app.tap('浇灌奖励')
  await app.dontSee('浇灌奖励')
  await app.tap('每小时金币')
  await app.tap(/还剩60分钟可领/)
  await app.see('金币自动积攒中，60分钟后可一键领取')

  await app.tap('爆单许愿')
  await app.type('我的心愿', '赌一把')
  await app.tap('许下心愿')
  await app.see('文案内容涉及违规或不适宜的信息,请修改后重新提交')
  await app.type('我的心愿', '新品首播破百单')
  await app.tap('许下心愿')
  // The dialog is opened again only after at least four recorded requests for the tree. The limit
  // of 8 s replaces the poll's much shorter default.
  await expect.poll(() => app.requests(activity('GET', 'get_wishing_tree')).length, { timeout: 8000 }).toBeGreaterThan(3)
  await app.tap('爆单许愿')
  await app.see('今日许愿已完成！每天一个，明天记得再来哦。')
  await app.tap('许愿记录')
  await app.see('新品首播破百单')
})

test('a guest can water a friend\'s tree once', async () => {
  const app = await openPage(`${AREA}/baodan-xuyuanshu/index?companyId=601`)
  await app.see('已为好友浇灌一份好运')
  await expect.poll(() => app.requests(activity('POST', 'wish_tree_water')).map(({ body }) => body)).toEqual([{ openid: expect.any(String), company_id: '601' }])
  await app.tap('我也要许愿')
  await app.at('subpackages/packageForUser/login-home/main')
})

test('guests can write a wish after they log in, even if the page stayed open', async () => {
  const app = await openPage(`${AREA}/baodan-xuyuanshu/index`)
  // Runs twice below. The pattern accepts both labels of the button, as the one shown depends on
  // whether the user is known to have no wishes.
  async function logInToWish() {
    await app.tap(/^(许下爆单心愿|爆单许愿)$/)
    await app.tap('账号密码登录')
    await app.type('请输入用户名 或 手机号', founder.username)
    await app.type('请输入密码', founder.password)
    await app.tap('登录')
    await app.tap('同意')
    await app.see('今日爆单心愿')
  }
  await logInToWish()

  await app.type('我的心愿', '新品')
  await app.phone.fire('backKey')
  await app.dontSee('今日爆单心愿')
  // The login now ends while the tree's page stays open: a 401 after the return to the app leads
  // to the login page. Going back and logging in again must open the wish dialog a second time, so
  // nothing left over from the first round may prevent it.
  await app.answer('GET /api/douyin_author_cooperation/v1/rebate/commerce_rebate_config_info', { status: 401 })
  await app.phone.fire('miniProgramReturn', {})
  await app.at('subpackages/packageForUser/login-home/main')
  await app.answerAsUsual()
  await app.phone.fire('backKey')
  await logInToWish()
})

test('a sub-account on a friend\'s tree reads why it has none', async () => {
  const app = await openPage(`${AREA}/baodan-xuyuanshu/index?companyId=77`, { as: staff })
  await app.see('已为好友浇灌一份好运')
  await app.tap('我也要许愿')
  await app.see(/许愿树属于公司主账号/)
  // Without a tree of its own, a sub-account must not even ask for one.
  expect(app.requests(activity('GET', 'get_wishing_tree'))).toEqual([])
})

test('wishes of others fill a row at an even pace', () => {
  const one = passingRow([{ img: '', content: '愿'.repeat(21) }])
  // One wish is repeated 12 times to fill the row. Each is cut to 20 letters plus three dots, so
  // 12 × 23 = 276 letters at 8 per second take 34.5 s, rounded to 35.
  expect(one.wishes).toHaveLength(12)
  expect(one.wishes[0]!.content).toBe(`${'愿'.repeat(20)}...`)
  expect(one.seconds).toBe(35)
  expect(passingRow(Array.from({ length: 500 }, () => ({ img: '', content: '好' }))).wishes).toHaveLength(400)
  expect(passingRow([]).wishes).toEqual([])
})

// A time of 0 means never taken, so nothing is left to wait. After 30.5 minutes 29.5 remain,
// rounded up to 30. A time 5 minutes ahead of the clock would give 65 and is held at 60.
test.each([[0, 0], [30.5, 30], [60, 0], [-5, 60]])('a coin taken %s minutes ago can be taken again in %s', (ago, left) => {
  const now = 1_800_000_000_000
  expect(minutesLeft(ago ? now - ago * 60_000 : 0, now)).toBe(left)
})

test('after good sales the orders tab leads to the firecracker, whose poster always has its figure', async () => {
  const TOTALS = 'POST /zevo/api/v4/data_overview/total'
  const app = await openPage('pages/mine/main', { as: founder, storage: quietOrders() })
  let isDown = false
  // The function reads isDown at each request, so the back end can fail and recover without a new
  // answer being set.
  await app.answer(TOTALS, () => isDown ? 'fail' : { code: 1000, data: { order_sales: '539.60', order_cnt: 4 } })
  await app.tap('订单')
  await app.tap('庆祝今日爆单')
  await app.at(`${AREA}/baodan-baozhu/index`)
  // The totals fail only after the orders tab has led here. The first try for a poster must
  // therefore report the failure instead of showing a poster without a figure, and the second must
  // load again.
  isDown = true
  await app.tap('点燃')
  await app.tap('生成爆单喜报')
  await app.see('今日数据加载失败，请重试')
  isDown = false
  await app.tap('生成爆单喜报')
  await expect.poll(() => app.page.getByRole('dialog', { name: '分享海报' }).locator('strong').textContent()).toBe('539.60')
})

test('the tree says why watering or taking a coin failed; automatic requests fail silently', async () => {
  const app = await openPage('pages/mine/main', { as: founder })
  await app.answer(activity('POST', 'wish_tree_info'), 'fail')
  await app.answer(activity('POST', 'wish_tree_water'), { code: 210602, http: 400, message: '今日已浇灌' })
  await app.answer(activity('POST', 'upload_score'), { code: 9, http: 500 })
  // Only the hash changes, so the app keeps running and the failing answers are in place before
  // the tree sends its first request.
  await app.page.goto(`${app.page.url().split('#')[0]}#/${AREA}/baodan-xuyuanshu/index`)
  // Without this wait, the missing message could be checked before the automatic request was even
  // sent.
  await expect.poll(() => app.requests(activity('POST', 'wish_tree_info')).length).toBeGreaterThan(0)
  await app.dontSee('服务器又开小差了，请稍后再试')
  await app.tap('浇灌好运')
  // The back end's own message is shown here. The failed coin below comes without one, so the
  // app's fallback text appears.
  await app.see('今日已浇灌')
  await app.tap('每小时金币')
  await app.see('领取失败，请重试')
})
