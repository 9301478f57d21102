// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { compareSDKversion, SystemTools } from './system-tools'
import { getTabBarConfig, isTabPage } from './tab-bar'

// Parts compare as numbers, so 3.10.0 is above 3.6.1, and a missing part counts as 0.
test.each([['3.6.1', '3.6.1', 0], ['3.6', '3.6.1', -1], ['3.10.0', '3.6.1', 1], ['3.6.1.5', '3.6.1', 1], ['3.6.1', '3.6.1.0', 0]])('version %s against %s: %i', (a, b, order) => {
  expect(compareSDKversion(a, b)).toBe(order)
})

test('measuring the header again updates the views that use it', () => {
  // These hold the objects from before the measurement: `pageNavRect` is replaced later and stays
  // at 44 here, while the proxy is updated in place.
  const { pageNavRect, pageNavRectProxy } = SystemTools
  SystemTools.setPageNavRect({ top: 20, height: 60 })
  expect(SystemTools.pageNavRect).toEqual({ top: 20, sides: 7, height: 60, titleHeight: 40 })
  expect(pageNavRectProxy).toEqual(SystemTools.pageNavRect)
  expect(pageNavRect.top).toBe(44)
  SystemTools.init()
  // The button's top falls back to 48, so the height is 44 + 32 + 2 * 4 = 84.
  expect(SystemTools.pageNavRect).toEqual({ top: 44, sides: 8, height: 84, titleHeight: 40 })
})

test('an installed app that ends below the status bar leaves no extra space for it', async () => {
  // The module imported above has already read `isNative`; only a fresh import after the reset
  // gets the mocked value.
  vi.resetModules()
  vi.doMock('@/phone/native', async original => ({ ...await original<object>(), isNative: true }))
  const { SystemTools } = await import('./system-tools')
  SystemTools.init()
  // Without a status bar the same sum gives 0 + 32 + 2 * 4 = 40.
  expect(SystemTools.pageNavRect).toMatchObject({ top: 0, height: 40 })
})

test('the tab bar comes from its setting, or is empty', () => {
  expect(getTabBarConfig().list.map(item => item.text)).toEqual(['带货', '发现', '订单', '工具', '我的'])
  // A list that isn't an array becomes empty without losing the valid colour beside it.
  expect(getTabBarConfig('{"color":"#111","list":3}')).toEqual({ color: '#111', selectedColor: '#2361ff', list: [] })
  expect(getTabBarConfig('{')).toEqual({ color: '#7A7E83', selectedColor: '#2361ff', list: [] })
  expect(['pages/tools/main?a=1', '/pages/index/index'].map(path => isTabPage(path))).toEqual([true, false])
})
