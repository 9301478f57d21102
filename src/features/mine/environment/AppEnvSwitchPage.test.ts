/*
 * Opens the page for switching environments in a browser and checks what clearing the storage
 * removes, and what is shown when no package can be switched to.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const PAGE = 'pages/app-env-switch/main'
const TOKEN = 'UserLoginTools-Token'

test('clearing the storage keeps only the login', async () => {
  const app = await openPage(PAGE, { as: founder, storage: { 'VQR-APP-UseAgreement-ShowTime': 1, leftover: 1 } })
  await app.see('当前环境：prod')
  const stored = (key: string) => app.page.evaluate(key => localStorage.getItem(key), key)
  // Read before the tap, to be compared with the value afterwards.
  const token = await stored(TOKEN)
  await app.tap('清空缓存（用户token除外）')
  await app.at('pages/mine/main')
  // Without this check, a token missing both before and after would pass as kept.
  expect(token).toMatch(/accessToken/)
  expect(await stored(TOKEN)).toBe(token)
  expect([await stored('leftover'), await stored('VQR-APP-UseAgreement-ShowTime')]).toEqual([null, null])
})

test('without a package for the other environment the page says so', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.tap('切换至UAT')
  await app.see('没有可用的资源包')
})
