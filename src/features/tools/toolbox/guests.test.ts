/*
 * Drives tool pages as a guest or with an expired login, and checks which texts survive the login.
 * The cases cover text typed before a login, stored input that must be dropped, and one user's
 * text that neither a guest nor another user may see. An expired login is staged by answering a
 * request with 401 and firing the phone's return event; the usual answers must be restored before
 * anyone can log in again.
 */
import type { Person } from '../../../../sandbox/world/people'
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, staff } from '../../../../sandbox/world/people'

type App = Awaited<ReturnType<typeof openPage>>

async function enter(app: App, { username, password }: Person) {
  await app.type('请输入用户名 或 手机号', username)
  await app.type('请输入密码', password)
  await app.tap('登录')
  await app.tap('同意')
}

/**
 * Needs an action before it that makes the app ask for the login; it then logs in as the founder,
 * whatever user was there before.
 */
async function logIn(app: App) {
  await app.see('您还未登录，是否立即前往登录？')
  await app.tap('确定')
  await app.tap('账号密码登录')
  await enter(app, founder)
}

// With no typed texts, as for the weight check, both loops do nothing, and the test checks just
// the login and the way back to the tool.
test.each<[route: string, typed: Record<string, string>, action: string, storage?: Record<string, unknown>]>([
  ['autocue/main', { 提词内容: '今天讲三个点' }, '提词板'],
  ['AI-expand-article/main', { 原始文本: '冬天的羽绒服', 扩写要求: '多写细节' }, '生成扩写内容'],
  ['roi-compute/main', { 商品价格: '100', 佣金率: '20', 退货率: '50', 平台服务费率: '10' }, '计算'],
  // Another user's login has expired on this phone.
  ['live-script/main', { 商品链接或ID: '3601' }, '查找', { 'unfinished-work-owner': founder.id }],
  ['douyin-weight-check/main', {}, '一键检测'],
])('on %s a guest isn\'t asked to log in before using the tool, and keeps the typed text after the login', async (address, typed, action, storage = {}) => {
  const route = `subpackages/packageForToolbox/${address}`
  const app = await openPage(route, { storage })
  for (const [field, text] of Object.entries(typed))
    await app.type(field, text)
  // A refused request would open the login.
  expect(app.requests('GET /api/creative_assistant/v1/*')).toEqual([])
  await app.tap(action)
  await logIn(app)
  await app.at(route)
  for (const [field, text] of Object.entries(typed))
    await expect.poll(() => app.page.getByLabel(field).inputValue()).toBe(text)
})

const FOLDER = 'subpackages/packageForToolbox'

// In the last case the address brings its own text, 新, which must win over the stored 旧.
test.each([
  ['is damaged', 'roi-compute/main', 'roi-compute', [null], '商品价格', ''],
  ['is damaged', 'AI-expand-article/main', `${FOLDER}/AI-expand-article/main`, { subject: 7 }, '原始文本', ''],
  ['was typed for itself', 'words-check/main?value=%E6%96%B0', 'words-check', '旧', '请输入待检测文案', '新'],
])('input that %s before the login is dropped on %s', async (_why, address, name, typed, field, shown) => {
  const page = `/${FOLDER}/${address.split('?')[0]}`
  const app = await openPage(`${FOLDER}/${address}`, { storage: { [`${name}-last-input`]: { page, typed } } })
  await expect.poll(() => app.page.getByLabel(field).inputValue()).toBe(shown)
})

test('a user who logs in after another user\'s login has expired doesn\'t see the other\'s text', async () => {
  const route = `${FOLDER}/AI-expand-article/main`
  const app = await openPage(route, { as: founder })
  await app.type('原始文本', '创始人的羽绒服')
  await app.answer('POST /api/creative_assistant/v1/tools/usage_total', { status: 401 })
  await app.phone.fire('miniProgramReturn', {})
  await app.at('subpackages/packageForUser/login-home/main')
  await app.answerAsUsual()
  await app.tap('账号密码登录')
  await enter(app, staff)
  await app.at('pages/index/main')
  // Changing the hash moves the running app to the page without loading the document anew, so the
  // state in memory stays as the second login left it.
  await app.page.evaluate(route => location.hash = `#/${route}`, route)
  await app.at(route)
  expect(await app.page.getByLabel('原始文本').inputValue()).toBe('')
})

test('after an expired login the last text is hidden, until its owner logs in again', async () => {
  const route = `${FOLDER}/AI-expand-article/main`
  const LAST_TEXT = '查看上次生成的内容'
  const app = await openPage(route, { as: founder, storage: { 'writing-last-texts': { 13: { content: '创始人的羽绒服' } } } })
  await app.see(LAST_TEXT)
  await app.answer('POST /api/creative_assistant/v1/tools/usage_total', { status: 401 })
  await app.phone.fire('miniProgramReturn', {})
  await app.at('subpackages/packageForUser/login-home/main')
  await app.answerAsUsual()
  await app.tap('返回')
  await app.at(route)
  // The text is hidden from the guest but must not be deleted: the same text has to appear again
  // below, once the founder has logged in.
  await app.dontSee(LAST_TEXT)
  await app.tap('生成扩写内容')
  await logIn(app)
  await app.at(route)
  await app.see(LAST_TEXT)
})
