// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { Refused } from '@/core/requests/refusal'
import { listComments } from './api'
import { usePost } from './detail/use-post'
import { useProfile } from './profile/use-profile'

/**
 * `vi.mock` is moved above the imports, so the function it uses must be hoisted as well.
 */
const request = vi.hoisted(() => vi.fn())
vi.mock('@/core/requests/request', () => ({ requestV3: request }))

const comment = (id: unknown) => ({ id, content: '好' })
test.each([
  ['a full page with a row that can\'t be read', [comment({}), ...Array.from({ length: 9 }, (_, id) => comment(id))], 9, true],
  ['a short page', [comment(1)], 1, false],
  ['a page without rows', undefined, 0, false],
])('more pages after %s', async (_, list, readable, has_more) => {
  // The raw answer goes through the reader that the API function passes in. In the first case 10
  // rows are sent and 9 are readable; the 10 fill the page and 1 * 10 < 45, so more follows. One
  // sent row doesn't fill a page, so nothing follows despite the total of 45.
  request.mockImplementation(async ({ read }: { read: (value: unknown) => unknown }) => read({ total: 45, list }))
  const page = await listComments(1, 'p1')
  expect([page.list.length, page.has_more]).toEqual([readable, has_more])
})

test.each([
  [{ statusCode: 400, data: { message: '帖子不存在' } }, '帖子不存在', true],
  [new Refused({ code: 9, http: 404 }), '该内容已不存在', true],
  [new Refused({ code: 500, http: 200, message: '服务繁忙' } as object), '服务繁忙', false],
  [{ statusCode: 401 }, '加载失败', false],
  [new TypeError('no network'), '加载失败', false],
])('a post that can\'t be loaded: %j', async (reason, text, isGone) => {
  request.mockRejectedValue(reason)
  const { failure, load } = usePost(() => 'p1')
  await load()
  expect(failure.value).toEqual({ text, isGone })
})

test('an answer to an earlier request doesn\'t undo a follow', async () => {
  interface Asked { url: string, read?: (value: unknown) => unknown }
  // Each request for the counts waits here until the test answers it, oldest first.
  const figures: ((is_followed: 1 | 2) => void)[] = []
  request.mockImplementation(({ url, read }: Asked) => url.endsWith('user_center/community')
    ? new Promise(resolve => figures.push(is_followed => resolve(read!({ is_followed, followers_count: 5 }))))
    : Promise.resolve(read?.({})))
  const { counts, follow, load } = useProfile({ user_id: '1', company_id: '2' })
  const first = load()
  figures.shift()!(2)
  await first
  void load()
  await follow()
  figures.shift()!(2)
  // The late answer said 2, not followed, yet the follow stands with 5 + 1 followers. By now a
  // further request for the counts is waiting, and it stays unanswered.
  await vi.waitFor(() => expect(figures).toHaveLength(1))
  expect(counts.value).toMatchObject({ is_followed: true, followers_count: 6 })
})
