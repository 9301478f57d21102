/*
 * Links Douyin and Kuaishou accounts through the popup, by QR code or by phone number, and checks
 * what the seller sees afterwards. The sandbox plays the other app: a request to its `scan`
 * address decides whether the next code is accepted, refused or ignored. The last tests open the
 * popup from another page, which closes it itself and has a task to confirm.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, founderWithoutAccounts } from '../../../../../sandbox/world/people'

const MANAGE = 'subpackages/packageForAccountList/main/main'
const DOUYIN_QR = 'POST /api/douyin_account/v1/auth/open_auth_qr'

test('a seller without accounts sees the popup at once, scans the code, and goes on to the goods', async () => {
  const app = await openPage(`${MANAGE}?platformId=8&from=tiktok`, { as: founderWithoutAccounts })
  await app.see('打开对应应用，扫码成功后点击同意按钮完成授权')
  await app.tap('保存二维码')
  await app.see('保存成功')
  // Exactly one picture is saved; the array would not match with two.
  expect((await app.phone.calls('saveToAlbum')).map(call => call.args[0])).toMatchObject([{ kind: 'image', type: 'image/bmp' }])
  await app.see(/的新号\d+授权成功！/)
  await app.tap(/立即选品带货/)
  await app.at('pages/inspection/main')
})

test('a refusal shows its reason, and the next try can succeed', async () => {
  const app = await openPage(`${MANAGE}?platformId=8`, { as: founder })
  // The request is sent from within the page, so it reaches the sandbox that serves the app.
  const decide = (next: string) => app.page.evaluate(next => fetch(`/__sandbox/scan?next=${next}`).then(answer => answer.ok), next)
  await decide('refuse')
  await app.tap('新增抖音账号')
  await app.see('失败原因：抖音授权第二步未同意')
  await decide('agree')
  // Looks inside the dialog only, because an account in the list can carry the same words.
  await app.page.getByRole('dialog').getByText('重新授权').tap()
  await app.see(/授权成功！/)
  await app.tap('关闭')
  await app.see('2个账号授权异常，影响订单更新以及选品带货。') // there were three
})

test('by phone number: a link is copied only after it has loaded', async () => {
  const app = await openPage(`${MANAGE}?platformId=8`, { as: founder })
  // Without these permissions the browser could refuse both the app's copying and the reading of
  // the clipboard below.
  await app.page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await app.answer('POST /api/douyin_account/v1/auth/open_auth_connect', { status: 500 })
  await app.tap('新增抖音账号')
  await app.tap('手机号登录授权')
  await app.tap('复制链接')
  // A link that didn't load must give an error and not a message that it was copied.
  await app.see('获取授权链接失败，请重试')
  await app.answerAsUsual()
  await app.tap('手机号登录授权')
  await app.tap('复制链接')
  await app.see('复制成功')
  expect(await app.page.evaluate(() => navigator.clipboard.readText())).toMatch(/^https:\/\/open\.example\/login/)
  await app.see('授权绑定成功')
  await app.dontSee('手机号登录授权')
})

test('an expired code says so and can be renewed', async () => {
  const app = await openPage(`${MANAGE}?platformId=8`, { as: founder, time: new Date() })
  // An ignored code is never scanned, so it stays open until its time runs out.
  await app.page.evaluate(() => fetch('/__sandbox/scan?next=ignore'))
  await app.tap('新增抖音账号')
  await app.page.getByRole('img', { name: '授权二维码' }).waitFor()
  // One second more than the `lifetime` of 180 that `douyin` sets.
  await app.page.clock.runFor(181_000)
  await app.tap('二维码已失效 点击刷新')
  await app.dontSee('二维码已失效 点击刷新')
  // One request for the first code and one for its renewal.
  await expect.poll(() => app.requests(DOUYIN_QR)).toHaveLength(2)
})

test('a linked Kuaishou account appears in the list', async () => {
  const app = await openPage(`${MANAGE}?platformId=1`, { as: founder })
  await app.tap('重新授权')
  // The hint for Kuaishou names another button than the one for Douyin: 允许 in place of 同意.
  await app.see('打开对应应用，扫码成功后点击允许按钮完成授权')
  await app.see('阿布赶大集授权成功！')
  await app.tap('关闭')
  await app.dontSee('授权异常')
})

// The second value lists the taps needed before the account gets linked; a scan needs none, since
// the QR code is shown first.
test.each([
  ['by a scan', [], '任务已完成，快去金币中心领取相应金币吧～'],
  ['by phone number', ['手机号登录授权', '复制链接'], '授权绑定成功'],
])('a first account linked %s earns its coins and is confirmed, also when the page closes the popup', async (_way, taps, confirmation) => {
  const app = await openPage('subpackages/packageForWorkBox/high-commission/main', { as: founderWithoutAccounts })
  await app.page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await app.tap('新增抖音号，进行高佣检测')
  for (const name of taps)
    await app.tap(name)
  await app.see(new RegExp(confirmation))
  // The task must be reported once, not once for each check of the code.
  await expect.poll(() => app.requests('GET /api/user_point/v1/task/finished')).toMatchObject([{ query: { id: '1' } }])
  // The way by phone number ends with the closed popup; after a scan the page has to show its
  // result as well.
  if (taps.length)
    return app.dontSee('手机号登录授权')
  await app.see(/共有\d+个商品可升级|恭喜您/)
})
