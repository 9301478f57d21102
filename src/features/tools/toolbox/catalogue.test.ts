/*
 * Checks the list of recent tools, the search by route and the lifetime of the record of a tapped
 * tool. The last test uses a fake clock and the phone's storage.
 */
import { expect, test, vi } from 'vitest'
import { storage } from '@/phone/storage'
import { buildRecentTools, findToolByRoute } from './catalogue'
import { recordPendingToolUsage, takePendingToolUsage } from './tool-usage'

const REWRITE = '/subpackages/packageForToolbox/aiwrite-up/main'

test.each([
  [[], ['去水印', '文案提取', '高佣检测', '视频提取', '链接提取']],
  [['ai_kuo_xie', 'unheard_of', 'ai_kuo_xie', 'qu_shui_yin'], ['AI扩写', '去水印', '文案提取', '高佣检测', '视频提取']],
])('after %j the recent tools are %j', (names, titles) => {
  expect(buildRecentTools(names).map(({ title }) => title)).toEqual(titles)
})

// 链接提取 and 视频提取 share these two pages but stand later in the search order.
test('a route finds its first tool, and the query is ignored', () => {
  expect(findToolByRoute('pages/extract-text/index?tab=2')?.title).toBe('文案提取')
  expect(findToolByRoute('pages/clear-watermark/index')?.title).toBe('去水印')
})

// 300,000 ms is just the lifetime, which still counts; one millisecond more drops the record.
test.each<[string, string | undefined, string, number, string]>([
  ['its own page within five minutes', REWRITE, REWRITE.slice(1), 300_000, 'pen'],
  ['its own page later', REWRITE, REWRITE.slice(1), 300_001, ''],
  ['another page', REWRITE, 'pages/tools/main', 0, ''],
  ['any page, when it was used elsewhere', undefined, 'pages/tools/main', 0, 'pen'],
])('a tool on the way is known to %s', (_who, url, route, later, key) => {
  vi.useFakeTimers({ now: 1_000_000 })
  recordPendingToolUsage('pen', url)
  // An empty key must leave the record of the line before untouched.
  recordPendingToolUsage('')
  vi.advanceTimersByTime(later)
  expect(takePendingToolUsage(route)).toBe(key)
  expect(!!storage.get('vqr_tool_usage_pending')).toBe(!!key)
  vi.useRealTimers()
})
