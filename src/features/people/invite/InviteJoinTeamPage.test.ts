/*
 * Drives the invitation page in a browser, from opening a link to membership of the team. Each
 * test starts the app with `openPage`, sets up the WeChat identity or the link it needs, taps and
 * types as a user would, then checks the page, the path or the recorded requests. `app.answer`
 * changes what one endpoint replies until `app.answerAsUsual`, so a failure and its retry can be
 * played in the same run. The later tests cover leaving one company for another, where the login
 * changes on the way.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, newcomer, SHORT_SMS_CODE, SMS_CODE, staff } from '../../../../sandbox/world/people'

const INVITATION = 'subpackages/packageForInvite/invite-join-team/main'
const JOIN = 'GET /zevo/api/applet/validate_wechat_registration'
/**
 * `wx1` is the founder's code; any other user's is `wx-` and their id.
 */
const wechatOf = ({ id }: { id: number }) => ({ phoneSetup: { wechat: { code: id === founder.id ? 'wx1' : `wx-${id}` } } })

test('an invitation shows whether it is valid', async () => {
  const app = await openPage(INVITATION)
  await app.see('无效的邀请码')
  // Changes only the hash, so the page has to react to each new query without a reload.
  const open = (query: string) => app.page.evaluate(address => location.hash = address, `#/${INVITATION}?${query}`)
  // A `scene` is percent-encoded: the first decodes to `a=1;inviteCode=TEAM602` and is valid, the
  // second to `a=1;b=TEAM601`, which has no `inviteCode` and so counts as invalid.
  for (const [query, ...texts] of [
    ['inviteCode=TEAMOLD', '此邀请码已失效', '请联系邀请人重新生成'],
    ['inviteCode=nobody', '邀请码不存在', '重试'],
    ['scene=a%3D1%3BinviteCode%3DTEAM602', '邀请你加入他的团队', '【半夏工作室】'],
    ['scene=a%3D1%3Bb%3DTEAM601', '无效的邀请码', '此邀请码已失效'],
  ]) {
    await open(query!)
    for (const text of texts)
      await app.see(text)
  }
})

test('a user with an account joins with one tap', async () => {
  const app = await openPage(`${INVITATION}?inviteCode=TEAM601`, wechatOf(newcomer))
  await app.tap('立即加入')
  await app.see('您已成功注册并加入')
  await app.see('【橙子优选】团队')
  await app.tap('开启爆单之旅')
  await app.at('pages/index/main')
})

test('a user who is already a member sees a message', async () => {
  const app = await openPage(`${INVITATION}?inviteCode=TEAM601`, wechatOf(staff))
  await app.tap('立即加入')
  await app.see('无需重复加入')
  await app.tap('查看我的订单')
  await app.at('pages/index/main')
})

test('a new user registers on the way into the team', async () => {
  const app = await openPage(`${INVITATION}?inviteCode=TEAM601`, { phoneSetup: { wechat: { code: 'new' } } })
  await app.tap('立即加入')
  await app.type('请输入手机号', '13912345678')
  await app.type('请输入验证码', SMS_CODE)
  await app.tap('我已阅读并同意')
  await app.tap('注册')

  await app.see('完善个人信息')
  await app.tap('进入velquarin')
  await app.see('请上传头像')
  await app.choosePicture('上传头像')
  await app.page.locator('img[src*="/uploads/user-avatar-"]').waitFor()
  await app.type('请输入昵称', '小 麦')
  await app.tap('进入velquarin')
  await app.tap('同意')
  await app.see('昵称包含特殊字符，请重新输入')
  await app.type('请输入昵称', '小麦_1')
  await app.answer('POST /zevo/api/login/employee_register', 'fail')
  await app.tap('进入velquarin')
  await app.see('注册失败，请稍后重试')
  await app.answerAsUsual()
  await app.tap('进入velquarin')
  await app.see('【橙子优选】团队')
  await app.tap('开启爆单之旅')
  await app.at('subpackages/packageForMpVelquarin/private-domain-guide/main')
})

test('a WeChat identity with an account joins with that account', async () => {
  // The `unionid` belongs to the newcomer's account but the phone number doesn't, so the page asks
  // whether to join with the account that already exists.
  const app = await openPage(`subpackages/packageForInvite/invite-register-form/main?inviteCode=TEAM601&unionid=union-wx-${newcomer.id}&phone=13912345678&code=${SMS_CODE}`)
  await app.choosePicture('上传头像')
  await app.page.locator('img[src*="/uploads/user-avatar-"]').waitFor()
  await app.type('请输入昵称', '豆包')
  await app.tap('我已阅读并同意')
  await app.tap('进入velquarin')
  await app.see('手机号 138****0005')
  await app.tap('是')
  await app.see('【橙子优选】团队')
  await app.dontSee('识别到该微信已绑定')
})

test('a member of another company leaves it, and joins at once', async () => {
  const app = await openPage(`${INVITATION}?inviteCode=TEAM602`, wechatOf(founder))
  await app.tap('立即加入')
  await app.see('你已加入【橙子优选】团队')
  // With this code and `sample_apply` set, the switch stays at its first step, so after the dialog
  // is cancelled the same button starts it again.
  await app.answer('POST /zevo/api/v1/staff/self_delete_check', { code: 4036, data: { sample_apply: 1 } })
  await app.tap('注销并加入新团队')
  await app.see('存在未完成的样品申请，请先完成相关样品申请。')
  await app.tap('取消')
  await app.answerAsUsual()
  await app.tap('注销并加入新团队')
  // Read with the founder's own token; the balance is in cents, so 12345 would show as ¥123.45.
  const wallet = await app.page.evaluate(async id => (await fetch('/api/user/v2/wallet/overview', { headers: { authorization: `bearer demo-${id}-x` } })).json() as Promise<{ data: { balance: string } }>, founder.id)
  await app.see(`钱包 · 当前余额 ¥${(Number(wallet.data.balance) / 100).toFixed(2)}`)
  expect(await app.page.getByRole('button', { name: '接受清空并注销加入' }).isDisabled()).toBe(true)
  await app.tap('我已了解注销操作对账号数据产生影响')
  await app.tap('接受清空并注销加入')
  await app.see('138****0001')
  await app.tap('获取验证码')
  await app.see(/^\d+s$/)
  await app.type('请输入4位验证码', '0000')
  await app.tap('验证并注销')
  await app.see('验证码错误或已过期，请重新获取。')
  await app.type('请输入4位验证码', SHORT_SMS_CODE)
  // Fails only the reopened invitation, after the old membership has ended: the retry must still
  // join, although the user can't repeat the deletion.
  await app.answer('GET /zevo/api/v1/user/get_invite_info', 'fail')
  await app.tap('验证并注销')
  await app.at(`${INVITATION}?inviteCode=TEAM602&continueInvite=1`)
  await app.see('获取邀请信息失败')
  await app.answerAsUsual()
  await app.tap('重试')
  await app.see('【半夏工作室】团队')
  await expect.poll(() => app.requests('POST /zevo/api/v1/staff/self_delete')[0]!.body).toEqual({ pass: 'balance' })
  // One join from the tap that met the conflict, and one that the reopened invitation sent by
  // itself.
  await expect.poll(() => app.requests(JOIN)).toHaveLength(2)
})

test.each(['continueInvite', 'resumeTeamSwitch'])('a link alone makes nobody a member, even with %s', async (name) => {
  const app = await openPage(`${INVITATION}?inviteCode=TEAM602&${name}=1`, { as: newcomer, ...wechatOf(newcomer) })
  await app.see('邀请你加入他的团队')
  // Nothing marks a request that isn't sent, so the test gives it half a second to appear.
  await app.page.waitForTimeout(500)
  expect(app.requests(JOIN)).toEqual([])
})

test.each([undefined, staff])('a user can\'t leave a company without WeChat or with another user\'s, and their login stays: %j', async (as) => {
  const app = await openPage(`${INVITATION}?inviteCode=TEAM602`, { as, phoneSetup: { wechat: { installed: false } } })
  await app.tap('立即加入')
  await app.see('请先安装微信')
  await app.page.evaluate(code => window.phoneSetup = { wechat: { code } }, wechatOf(staff).phoneSetup.wechat.code)
  await app.tap('立即加入')
  await app.see('你已加入【橙子优选】团队')
  await app.dontSee('请先安装微信')
  await app.page.evaluate(() => window.phoneSetup = { wechat: { installed: false } })
  await app.tap('注销并加入新团队')
  await app.see('请先安装微信')
  // This is the founder's code, while the conflict was reported for the staff member: `identify`
  // finds another person and puts back the earlier login, or none.
  await app.page.evaluate(() => window.phoneSetup = { wechat: { code: 'wx1' } })
  await app.tap('注销并加入新团队')
  await app.see('当前微信账号与待注销机构不一致')
  const token = () => app.page.evaluate(() => localStorage.getItem('UserLoginTools-Token') ?? 'none')
  await expect.poll(token).toContain(as ? `demo-${as.id}-` : 'none')
})

test('after a switch that has logged in another user there is no way back to the previous user\'s pages', async () => {
  const app = await openPage('subpackages/packageForWallet/my-wallet/main', { as: staff, ...wechatOf(founder) })
  await app.see('可提现余额（元）')
  // The push opens the invitation on top of the staff member's wallet, which would be the next
  // page back once the founder is logged in.
  await app.phone.fire('pushClick', { jumplink: `${INVITATION}?inviteCode=TEAM602` })
  await app.tap('立即加入')
  await app.tap('注销并加入新团队')
  await app.see('注销前请确认以下影响')
  await app.phone.fire('backKey')
  await app.at('pages/index/main')
  await app.phone.fire('backKey')
  await app.at('pages/index/main')
  await expect.poll(() => app.phone.calls('leave')).toHaveLength(1)
})
