// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { back, getPages, push } from '@/runtime/navigation'
import { navigateBackToOrOpen } from './routes'

vi.mock('@/runtime/navigation')
// "a/main" is open twice: the search finds the lowest one, index 0 of 4, hence three steps back.
vi.mocked(getPages).mockReturnValue(['a/main', 'b/main', 'a/main', 'c/main'].map(route => ({ route }) as ReturnType<typeof getPages>[number]))

// Undefined steps mean that `back` isn't called; "c/main" is already in front, so nothing happens
// at all.
test.each<[route: string, fallback: boolean, steps: number | undefined, opened: string | undefined]>([
  ['a/main', false, 3, undefined],
  ['/b/main', true, 2, undefined],
  ['c/main', false, undefined, undefined],
  ['d/main?id=1', false, undefined, 'd/main?id=1'],
  ['d/main', true, undefined, 'fallback'],
  ['', true, undefined, undefined],
])('to "%s"', async (route, hasFallback, steps, opened) => {
  // Clears the calls of earlier rows but keeps the mocked page stack.
  vi.clearAllMocks()
  const fallback = vi.fn()
  await navigateBackToOrOpen(route, hasFallback ? fallback : undefined)
  expect(vi.mocked(back).mock.calls[0]?.[0]).toBe(steps)
  expect(fallback.mock.calls.length ? 'fallback' : vi.mocked(push).mock.calls[0]?.[0]).toBe(opened)
})
