import type { PageStyle } from '@/runtime/types'
import { expect, test } from 'vitest'
import { routes } from './routes'

const having = (wanted: (style: PageStyle) => unknown) => routes.filter(({ style }) => wanted(style))
const near = (distance: number) => having(style => style.onReachBottomDistance === distance)

test.each([
  ['of the app', 320, routes],
  ['in the main package', 8, routes.filter(({ path }) => path.startsWith('pages/'))],
  ['that leave the app by the back key', 6, having(style => style.isQuit)],
  ['with the runtime\'s bar', 74, having(({ navigationBar }) => navigationBar.style !== 'custom')],
  ['with an empty title', 9, having(({ navigationBar }) => navigationBar.titleText === '')],
  ['to pull down', 27, having(style => style.enablePullDownRefresh)],
  ['that don\'t scroll', 4, having(style => style.disableScroll)],
  ['in landscape', 1, having(style => style.pageOrientation === 'landscape')],
  ['with a reach-bottom distance', 65, having(style => style.onReachBottomDistance)],
  ['that reach their bottom 90 px early', 2, near(90)],
  ['that reach their bottom 100 px early', 1, near(100)],
  ['that reach their bottom 120 px early', 9, near(120)],
  ['that reach their bottom 150 px early', 3, near(150)],
  ['that reach their bottom 200 px early', 19, near(200)],
  ['that reach their bottom 300 px early', 1, near(300)],
  ['that reach their bottom 500 px early', 7, near(500)],
  ['that reach their bottom 700 px early', 21, near(700)],
  ['that reach their bottom 1400 px early', 2, near(1400)],
])('has the pages %s: %i', (_what, count, pages) => {
  expect(pages).toHaveLength(count)
})

test('names each path once, the entry page first', () => {
  expect(new Set(routes.map(({ path }) => path)).size).toBe(routes.length)
  expect(having(style => style.isEntry)).toEqual([routes[0]])
})

test('numbers the tab pages as the tab bar shows them', () => {
  const tabs = having(style => style.isTabBar).sort((a, b) => a.style.tabBarIndex! - b.style.tabBarIndex!)
  expect(tabs.map(({ path, style }) => [style.tabBarIndex, path])).toEqual([
    [0, 'pages/inspection/main'],
    [1, 'pages/monetization/main'],
    [2, 'pages/index/main'],
    [3, 'pages/tools/main'],
    [4, 'pages/mine/main'],
  ])
})
