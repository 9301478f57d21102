/*
 * Checks the finished route table as plain data, without opening a page: samples of merged styles,
 * unique paths, the entry page and the order of the tabs.
 */
import type { PageStyle } from '@/runtime/types'
import { expect, test } from 'vitest'
import { routes } from './routes'

const having = (wanted: (style: PageStyle) => unknown) => routes.filter(({ style }) => wanted(style))

test('each route has its style: header, background, pull to refresh, scrolling, orientation and closing', () => {
  const bar = (titleText: string, style: 'custom' | 'default' = 'custom') => ({ titleText, style })
  const styles: [path: string, style: PageStyle][] = [
    ['pages/app-start/main', { navigationBar: bar('velquarin'), isEntry: true, isQuit: true }],
    ['pages/index/main', { navigationBar: bar('velquarin'), isTabBar: true, tabBarIndex: 2, isQuit: true }],
    ['subpackages/packageForspecial/web-view/main', { navigationBar: bar('velquarin', 'default'), backgroundColor: '#2361ff' }],
    ['subpackages/packageForZevo/zevo-car-list/main', { navigationBar: bar('选品车-velquarin'), backgroundColor: '#F5F7FA', onReachBottomDistance: 120 }],
    ['subpackages/packageForWorkBox/shopwindow-increase/main', { navigationBar: bar('橱窗管理'), backgroundColorTop: '#e4f2ff', onReachBottomDistance: 500 }],
    ['subpackages/packageForCommunity/home/main', { navigationBar: bar('社区'), enablePullDownRefresh: true, backgroundTextStyle: 'light' }],
  ]
  // Compares only the fields named above, so further defaults don't matter; a path missing from
  // the table gives undefined and fails under its own name.
  for (const [path, style] of styles)
    expect(routes.find(route => route.path === path)?.style, path).toMatchObject(style)
})

test('names each path once, the entry page first', () => {
  // A set drops repeated paths, so two folders that form the same path make it smaller than the
  // table.
  expect(new Set(routes.map(({ path }) => path)).size).toBe(routes.length)
  // Fails also when a second page is marked as entry.
  expect(having(style => style.isEntry)).toEqual([routes[0]])
})

test('numbers the tab pages as the tab bar shows them', () => {
  // Sorting changes only the new list that `having` returns; `routes` keeps its order.
  const tabs = having(style => style.isTabBar).sort((a, b) => a.style.tabBarIndex! - b.style.tabBarIndex!)
  expect(tabs.map(({ path, style }) => [style.tabBarIndex, path])).toEqual([
    [0, 'pages/inspection/main'],
    [1, 'pages/monetization/main'],
    [2, 'pages/index/main'],
    [3, 'pages/tools/main'],
    [4, 'pages/mine/main'],
  ])
})
