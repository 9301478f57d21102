import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

async function logIn(app: Awaited<ReturnType<typeof openPage>>) {
  await app.see('您还未登录，是否立即前往登录？')
  await app.tap('确定')
  await app.tap('账号密码登录')
  await app.type('请输入用户名 或 手机号', founder.username)
  await app.type('请输入密码', founder.password)
  await app.tap('登录')
  await app.tap('同意')
}

test.each<[route: string, typed: Record<string, string>, action: string]>([
  ['autocue/main', { 提词内容: '今天讲三个点' }, '提词板'],
  ['AI-expand-article/main', { 原始文本: '冬天的羽绒服', 扩写要求: '多写细节' }, '生成扩写内容'],
  ['roi-compute/main', { 商品价格: '100', 佣金率: '20', 退货率: '50', 平台服务费率: '10' }, '计算'],
  ['live-script/main', { 商品链接或ID: '3601' }, '查找'],
  ['douyin-weight-check/main', {}, '一键检测'],
])('on %s a guest is left in peace until they act, and finds after the login what they had typed', async (address, typed, action) => {
  const route = `subpackages/packageForToolbox/${address}`
  const app = await openPage(route)
  for (const [field, text] of Object.entries(typed))
    await app.type(field, text)
  // A refused question would lead to the login by itself.
  expect(app.requests('GET /api/creative_assistant/v1/*')).toEqual([])
  await app.tap(action)
  await logIn(app)
  await app.at(route)
  for (const [field, text] of Object.entries(typed))
    await expect.poll(() => app.page.getByLabel(field).inputValue()).toBe(text)
})

test.each([
  ['roi-compute/main', 'roi-compute', [null], '商品价格'],
  ['AI-expand-article/main', 'subpackages/packageForToolbox/AI-expand-article/main', { subject: 7 }, '原始文本'],
])('%s opens though what was typed before the login is damaged', async (address, name, damaged, field) => {
  const app = await openPage(`subpackages/packageForToolbox/${address}`, { storage: { [`${name}-last-input`]: damaged } })
  await expect.poll(() => app.page.getByLabel(field).inputValue()).toBe('')
})
