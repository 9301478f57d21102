/*
 * Walks through a company's profile: getting its contact for coins, unfolding its accounts,
 * failing to load and counting the visit, plus the arithmetic of the card stack. The tests steer
 * the back end in two ways: `answer` replaces the reply of an endpoint, which `answerAsUsual`
 * takes back, and `hold` delays a reply until its release. What the page did is then read from its
 * texts and from the recorded requests.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, newcomer } from '../../../../../sandbox/world/people'

import { slotOf } from './stack'

const PROFILE = 'subpackages/packageForfunct/experts-detail/main?companyId='
const UNLOCK = 'POST /zevo/api/applet/rank/contact_other'

test('the user gets a company\'s contact after an introduction, unless the coins are too few', async () => {
  const app = await openPage(`${PROFILE}9001`, { as: founder })
  await app.see('南枝直播')
  await app.tap('获取微信')
  await app.tap('您好，看到您常上榜，想请教选品')
  await app.see('获取机构联系方式')
  // The offer has to stay open after this refusal, because the next tap presses the same button
  // again.
  await app.answer(UNLOCK, { code: 4104 })
  await app.tap('首次免费获取')
  await app.see('您当前金币余额不足')
  await app.answer(UNLOCK, { code: 1000, data: { other_wechat: 'someone' } })
  await app.tap('首次免费获取')
  await app.see('内容已复制')
  await app.dontSee('首次免费获取')
  // The body carries both the id of the chosen introduction and its text. The company id is a
  // text, as in the page's address.
  await expect.poll(() => app.requests(UNLOCK).at(-1)!.body).toMatchObject({ companyId: '9001', contactType: 1, introduceId: 2, introduce: '您好，看到您常上榜，想请教选品' })
})

test('coins are paid once, and only for an offer that is still open', async () => {
  const app = await openPage(`${PROFILE}9001`, { as: founder })
  const BALANCE = 'GET /api/user_point/v1/user_point/overview'
  const exchange = app.page.getByRole('button', { name: '立即兑换' })
  const choose = async () => {
    await app.tap('获取微信')
    await app.tap('您好，看到您常上榜，想请教选品')
  }
  await app.see('获取微信')
  // The balance is held so that the offer can be closed between the tap on the exchange and the
  // answer. The late answer must then neither pay nor bring the offer back.
  const closed = await app.hold(BALANCE)
  await choose()
  await app.tap('立即兑换')
  await app.tap('关闭')
  closed.release()
  await app.dontSee('立即兑换')

  const open = await app.hold(BALANCE)
  await choose()
  await app.tap('立即兑换')
  expect(await exchange.isDisabled()).toBe(true)
  // A normal click would wait for the button to become enabled, so the event is sent straight to
  // it.
  await exchange.dispatchEvent('click')
  open.release()
  await app.see('内容已复制')
  // Counts over both rounds: the closed offer sent nothing, and the second click added nothing.
  expect(app.requests(UNLOCK)).toHaveLength(1)
})

test('who earns the missing coins through the offer\'s link can pay with them', async () => {
  const app = await openPage(`${PROFILE}9001`, { as: founder })
  const balance = (point: number) => app.answer('GET /api/user_point/v1/user_point/overview', { code: 0, http: 200, data: { point, point_value: 0, exchange_rate: 0, estimate_income_point: 0 } })
  await balance(990)
  await app.tap('获取微信')
  await app.tap('您好，看到您常上榜，想请教选品')
  await app.tap('立即兑换')
  await app.see('您当前金币余额不足')
  expect(app.requests(UNLOCK)).toHaveLength(0)
  await app.tap(/做任务赚金币/)
  await app.at('subpackages/packageForIntegrationCenter/integration-center/main')
  // Raised while another page is in front, so the offer has to learn the new balance on return:
  // 990 was too few, 1002 is enough.
  await balance(1002)
  // The sign-in opens by itself, and the first back closes it.
  await app.see('立即签到')
  await app.phone.fire('backKey')
  await app.dontSee('立即签到')
  await app.page.goBack()
  await app.see('1002')
  await app.tap('立即兑换')
  await app.see('内容已复制')
})

test('a founder\'s profile shows the company\'s name and introduction', async () => {
  const app = await openPage(`${PROFILE}601`, { as: newcomer })
  await app.see('橙子优选')
  await app.see(/^专注零食与家居好物/)
  await app.dontSee('分享名片')
})

test('the best accounts unfold from three to all, and fold again', async () => {
  const app = await openPage(`${PROFILE}9001`, { as: founder })
  const accounts = app.page.getByText(/^粉丝数/)
  await app.see(/更多（共\d+个）/)
  expect(await accounts.count()).toBe(3)
  // The first page already holds ten rows, of which three are shown, so this tap only lifts the
  // limit. The next one asks for the second page, which makes 13.
  await app.tap(/更多（共13个）/)
  await expect.poll(() => accounts.count()).toBe(10)
  await app.answer('POST /zevo/api/applet/personal/get_excellent_site', { status: 500 })
  // A failed page leaves the ten rows and the button in place, so the same tap serves as the
  // retry.
  await app.tap(/更多（共13个）/)
  await app.see('服务器又开小差了，请稍后再试')
  await app.answerAsUsual()
  await app.tap(/更多（共13个）/)
  await expect.poll(() => accounts.count()).toBe(13)
  await app.tap('收起')
  await expect.poll(() => accounts.count()).toBe(3)
})

test('a profile that can\'t be loaded shows no data and can be retried; the visit counts once the user is known', async () => {
  const VISIT = 'POST /zevo/api/applet/rank/visitor_record'
  const app = await openPage(`${PROFILE}9001`, { as: founder })
  await app.see('南枝直播')
  await expect.poll(() => app.requests(VISIT).length).toBe(1)
  const who = await app.hold('GET /zevo/api/common/my_info')
  await app.answer('POST /zevo/api/v1/rank/look_user_info', { status: 500 })
  await app.page.reload()
  await app.see('加载失败')
  // These texts describe empty fields, and would be false claims about a company whose data didn't
  // arrive.
  for (const claim of ['暂未设置城市', '类目：--', /没有他的自我介绍/])
    expect(await app.page.getByText(claim).count()).toBe(0)
  // The one visit is from before the reload; while the user is unknown, no second one may be sent.
  await expect.poll(() => app.requests(VISIT)).toHaveLength(1)
  who.release()
  await expect.poll(() => app.requests(VISIT).at(1)?.body).toEqual({ companyId: '9001', rankType: 1 })
  await app.answerAsUsual()
  await app.tap('重试')
  await app.see('获取微信')
})

test('the cards of a stack form a ring around the one in front', () => {
  const slots = (count: number, middle: number) => Array.from({ length: count }, (_, place) => slotOf(place, middle, count))
  // With the last of 5 cards in front, half is 2 and the first card gets (0 - 4 + 2 + 5) % 5 - 2 =
  // 1, directly to the right.
  expect(slots(5, 4)).toEqual([1, 2, -2, -1, 0])
  // With an even count the card opposite goes to the left: (2 - 0 + 2 + 4) % 4 - 2 = -2.
  expect(slots(4, 0)).toEqual([0, 1, -2, -1])
  expect(slots(1, 0)).toEqual([0])
})
