/*
 * Registers users through a promoter's invitation and checks what the back end receives. The
 * inviter's code comes with the address, is looked up by one request, and has to arrive in the
 * registration as `promoter_invite_code`. The tests disturb that lookup in several ways, and end
 * with a user who is already logged in and needs no registration.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, SMS_CODE } from '../../../../sandbox/world/people'

const INVITATION = 'subpackages/packageForUser/invite-register/main'
const INVITER = 'GET /api/promoter_center/v1/center/promoter_info'
const REGISTER = 'POST /zevo/api/login/register'

test('a friend of a promoter registers in one step', async () => {
  // The code can come as `scene`, as here, or as `inviteCode`, as in the tests below.
  const app = await openPage(`${INVITATION}?scene=VQ${founder.id}`)
  await app.see('正在邀请你加入velquarin')
  await app.type('请输入手机号', '13912340078')
  await app.type('请输入验证码', SMS_CODE)
  await app.tap('注册')
  await app.see('请先同意')
  // Dismissing the question about the terms must not count as consent, so the box has to be
  // unticked still.
  await app.page.keyboard.press('Escape')
  expect(await app.page.getByRole('checkbox').getAttribute('aria-checked')).toBe('false')
  await app.tap('我已阅读并同意')
  await app.answer(REGISTER, 'fail')
  await app.tap('注册')
  await app.see('注册失败，请稍后重试')
  await app.answerAsUsual()
  await app.tap('注册')
  await app.at('subpackages/packageForMpVelquarin/private-domain-guide/main')
  // The name is made from the last four digits of the number: 13912340078 gives `VELQUARIN_0078`.
  await expect.poll(() => app.requests(REGISTER).at(-1)!.body).toMatchObject({
    name: 'VELQUARIN_0078',
    phone: '13912340078',
    promoter_invite_code: `VQ${founder.id}`,
    register_type: 2,
  })
})

test.each<[string, ('fail' | object)?]>([
  ['slow'],
  ['lost', 'fail'],
  ['refused by a busy back end', { code: 9, http: 500, message: '系统繁忙' }],
])('the new user is assigned to the promoter also when the first request about the promoter is %s', async (_fate, reply) => {
  const app = await openPage('subpackages/packageForUser/login-home/main')
  // Without a reply the lookup is held open; this is set up before the invitation opens, so that
  // its first request is caught.
  const question = reply ? undefined : await app.hold(INVITER)
  if (reply)
    await app.answer(INVITER, reply)
  await app.page.evaluate(address => location.hash = address, `#/${INVITATION}?inviteCode=VQ${founder.id}`)
  await app.type('请输入手机号', '13912340078')
  await app.type('请输入验证码', SMS_CODE)
  await app.tap('我已阅读并同意')
  // The usual answers may come back only after the first lookup was made, or it would succeed and
  // the case would test nothing.
  await expect.poll(() => app.requests(INVITER).length).toBe(1)
  if (reply)
    await app.answerAsUsual()
  await app.tap('注册')
  // The registration is already under way when the held lookup gets its answer, so it has to wait
  // for the inviter.
  await expect.poll(() => app.requests('POST /zevo/api/login/validate_code').length).toBe(1)
  question?.release()
  await app.at('subpackages/packageForMpVelquarin/private-domain-guide/main')
  // The lengths of the arrays must match too, so exactly one registration was sent, with the code.
  await expect.poll(() => app.requests(REGISTER).map(({ body }) => body)).toMatchObject([{ promoter_invite_code: `VQ${founder.id}` }])
})

test('a user with an unknown inviter can register, and a failed check of the number can be repeated', async () => {
  const app = await openPage(`${INVITATION}?inviteCode=nobody`)
  await app.answer('GET /api/user/v1/auth/check_access', 'fail')
  await app.type('请输入手机号', '13912345678')
  await app.see('手机号校验失败，请稍后重试')
  await app.answer('GET /api/user/v1/auth/check_access', { code: 0, http: 200, data: {} })
  await app.type('请输入验证码', SMS_CODE)
  await app.tap('我已阅读并同意')
  await app.tap('注册')
  await app.at('subpackages/packageForMpVelquarin/private-domain-guide/main')
  // A code that belongs to nobody is dropped and not passed on.
  await expect.poll(() => app.requests(REGISTER)[0]!.body).toMatchObject({ promoter_invite_code: '' })
})

test('a logged-in user goes to their orders', async () => {
  const app = await openPage(`${INVITATION}?inviteCode=VQ1001`, { as: founder })
  await app.at('pages/index/main')
  expect(app.requests(INVITER)).toEqual([])
})
