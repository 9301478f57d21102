/*
 * Plays a release of the web app during its use: the settings page's file answers 404 until the
 * host offers a newer start page and the app loads it. The tests follow the reload, the question
 * before it, and the way back.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../sandbox/world/people'

const SETTINGS = 'subpackages/packageFormine/edit-mine-info/main'
const GONE = '页面加载失败，请检查网络后重试'

async function openMine() {
  const app = await openPage('pages/mine/main', { as: founder })
  await app.see('我的金币')
  let isOld = true
  await app.page.route(/\/SettingsPage/, route => isOld ? route.fulfill({ status: 404 }) : route.continue())
  return {
    ...app,
    /** The web host has a newer version of the app; the next start loads all its files. */
    release: () => app.page.route(url => url.pathname === '/', (route) => {
      // A mere fetch of the start page gets one that names another script; only a real navigation
      // gets the working app.
      if (route.request().resourceType() !== 'document')
        return route.fulfill({ contentType: 'text/html', body: '<script type="module" src="/assets/next.js"></script>' })
      // From this navigation on, the settings page's file exists again.
      isOld = false
      return route.continue()
    }),
  }
}

test('a page whose file was removed with its release opens in the new one; back leads to the page before', async () => {
  const app = await openMine()
  await app.tap('设置')
  // No newer release is there yet, so the app can only show the message.
  await app.see(GONE)
  await app.release()
  await app.tap('设置')
  await app.at(SETTINGS)
  await app.see('退出登录')
  await app.page.goBack()
  await app.at('pages/mine/main')
})

test('a user who has typed something is asked before a new release reloads the page', async () => {
  const app = await openMine()
  await app.release()
  await app.page.locator('.page:visible').last().dispatchEvent('input')
  await app.tap('设置')
  await app.tap('取消')
  await app.dontSee('应用已更新')
  await app.at('pages/mine/main')
  await app.tap('设置')
  await app.tap('重新加载')
  await app.at(SETTINGS)
  expect(await app.page.locator('.page').count()).toBe(1)
})

test('a part of a page that was removed with its release comes with a reload', async () => {
  const app = await openMine()
  await app.release()
  // Waits from before the event, so that a quick reload isn't missed.
  const reloaded = app.page.waitForEvent('domcontentloaded')
  // The built app tells of such a part by this event.
  await app.page.evaluate(() => dispatchEvent(new Event('vite:preloadError')))
  await reloaded
})
