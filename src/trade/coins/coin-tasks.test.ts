// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest'
import { appEvents } from '@/core/events'
import { reportCoinTaskFinished } from './coin-tasks'

const asked: string[] = []
let status = 200
// Keeps only the query of each request. The body reports success even when `status` is 500, so the
// failure below comes from the HTTP status alone.
vi.stubGlobal('fetch', async (address: string) => {
  asked.push(new URL(address).search)
  return Response.json({ code: 0, http: 200 }, { status })
})
const heard = vi.fn()
appEvents.on('integration-center-task-finished', heard)

beforeEach(() => {
  asked.length = 0
  heard.mockClear()
  status = 200
})

// A key is translated to its id, `browse_toolbox` to 20. A given id wins, so its key may be
// unknown and is passed on in the event unchanged.
test.each([
  [{ id: 5 }, '?id=5&source_id=1', { id: '5', key: '' }],
  [{ key: 'browse_toolbox', sourceId: 3 }, '?id=20&source_id=3', { id: '20', key: 'browse_toolbox' }],
  [{ id: '7', key: 'a task that only the back end knows' }, '?id=7&source_id=1', { id: '7', key: 'a task that only the back end knows' }],
])('%o', async (task, query, event) => {
  expect(await reportCoinTaskFinished(task)).toBe(event.id)
  expect(asked).toEqual([query])
  expect(heard).toHaveBeenCalledExactlyOnceWith(event)
})

test('an unknown task isn\'t reported, and after a failed report the task doesn\'t count as finished', async () => {
  await expect(reportCoinTaskFinished({ key: 'unknown' })).rejects.toThrow('integration center task id is empty')
  expect(asked).toEqual([])
  status = 500
  await expect(reportCoinTaskFinished({ id: 5 })).rejects.toBeDefined()
  // The event is emitted only after the request has succeeded.
  expect(heard).not.toHaveBeenCalled()
})
