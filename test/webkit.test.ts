/*
 * Drives the app in a real WebKit engine through whole user journeys, above all the way back from
 * a page. Each test opens a phone of its own at a route, then alternates between acting and
 * waiting for text that proves the step has arrived. Taps need an element's whole text, whereas
 * `see` accepts a part of it. When a test ends, errors that the page collected fail it, even if
 * its steps passed.
 */
import { setTimeout as sleep } from 'node:timers/promises'
import { expect, inject, onTestFinished, test as usual } from 'vitest'
import { founder } from '../sandbox/world/people'
import { hasWebKit } from '../scripts/webkit'
import { quietOrders } from './quiet-orders'
import { openWebKit } from './webkit'

/**
 * The check runs once, while the file loads; without WebKit, the tests are skipped instead of
 * failing.
 */
const test = usual.skipIf(!await hasWebKit())

async function open(route: string, as?: typeof founder) {
  const phone = await openWebKit(inject('appUrl'), route, { as, storage: quietOrders() })
  onTestFinished(async () => {
    // The errors live in the page, so they must be read before the browser closes. `finally`
    // closes it even if that reading fails, or its processes would stay until the test process
    // ends.
    const errors = await phone.errors().finally(phone.close)
    expect(errors, 'errors that the app didn\'t handle').toEqual([])
  })
  return phone
}

test('all tabs open, and a swipe goes back from a page', async () => {
  const { tap, see, back } = await open('pages/mine/main', founder)
  for (const [tab, content] of [['工具', '最近使用'], ['发现', '推广记录'], ['订单', '订单ID'], ['带货', '用户协议和隐私政策']] as const) {
    await tap(tab)
    await see(content)
  }
  await tap('同意')
  await tap('我的')
  await tap('账号管理')
  await see('最近授权')
  await back()
  await see('可提现金额')
})

test('after a notification, a swipe back leads to the draft, however long the phone wasn\'t used', async () => {
  const { tap, see, type, back, evaluate } = await open('subpackages/packageForCommunity/home/main', founder)
  await see('社区小助手')
  await tap('+ 发帖')
  await type('分享你的赚钱经验、见解和故事', '今天爆单')
  // WebKit skips a page on the way back only after this time.
  await sleep(11_000)
  await evaluate(() => void window.phone!.fire('pushClick', { jumplink: 'subpackages/packageForMessageCenter/home/main' }))
  await see('消息通知')
  await back()
  await see('今天爆单')
})

test('a calendar opens at the chosen days', async () => {
  const { tap, see, evaluate } = await open('pages/index/main', founder)
  await tap('选择日期')
  await see('当天')
  expect(await evaluate(() => {
    const { top, bottom } = document.querySelector('.calendar-day[aria-pressed=true]')!.getBoundingClientRect()
    // Rounding down forgives a fraction of a pixel: in a window 812 high, a bottom of 812.6
    // passes, but 813 doesn't.
    return top > 0 && Math.floor(bottom) <= innerHeight
  })).toBe(true)
})

test('a seller logs in', async () => {
  const { tap, type, see } = await open('subpackages/packageForUser/login-home/main')
  await tap('账号密码登录')
  await type('请输入用户名 或 手机号', founder.username)
  await type('请输入密码', founder.password)
  await tap('登录')
  await tap('同意')
  await see('订单ID')
})

test('after a look at an order three pages down, the list stands at the same place', async () => {
  const { tap, see, back, evaluate } = await open('pages/index/main', founder)
  await see('订单ID')
  await tap('近30天')
  await expect.poll(() => evaluate(() => {
    // Every poll scrolls on by 500 px, until the list has grown to three chunks.
    document.querySelector('.page-body')!.scrollBy(0, 500)
    return document.querySelectorAll('.row-chunk').length
  })).toBe(3)
  /** Waits until nothing moves any more. */
  const rowInSight = () => evaluate(async () => {
    const look = () => {
      const topOf = (row: Element) => Math.round(row.getBoundingClientRect().top)
      // The first row that starts below 200 px stands for the scroll position.
      const row = [...document.querySelectorAll('.row-chunk > *')].find(row => topOf(row) > 200)!
      return { title: row.querySelector('.order-card-title')!.lastChild!.textContent!, id: row.querySelector('.order-id')!.textContent, top: topOf(row) }
    }
    for (let before = look(); ;) {
      await new Promise(resolve => setTimeout(resolve, 300))
      const now = look()
      // Tops of 240, 215 and 215 end the loop at the third look, 600 ms after the first.
      if (now.id === before.id && now.top === before.top)
        return now
      before = now
    }
  })
  const before = await rowInSight()
  await tap(before.title)
  await see('出单商品详情')
  await back()
  await expect.poll(rowInSight).toEqual(before)
})
