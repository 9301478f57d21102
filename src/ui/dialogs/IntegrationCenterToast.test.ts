/*
 * Finishes a coin task in the running app as different users, and checks separately whether it was
 * reported and whether the toast appeared.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, staff } from '@/../sandbox/world/people'

const TOAST = '任务已完成，快去金币中心领取相应金币吧～'
const FINISHED = 'GET /api/user_point/v1/task/finished'

async function finishTask(as?: typeof founder) {
  const app = await openPage('gallery', { as })
  await app.page.getByText('完成金币任务').waitFor({ timeout: 15_000 })
  // A tap before that would be handled without knowing who the user is.
  await app.page.waitForLoadState('networkidle') // the user's profile has loaded
  await app.tap('完成金币任务')
  return app
}

test('a finished task is reported, and company users read where to find their coins', async () => {
  const app = await finishTask(founder)
  await app.see(TOAST)
  await expect.poll(() => app.requests(FINISHED)).toMatchObject([{ query: { id: '5', source_id: '1' } }])
  await app.dontSee(TOAST)
})

// Staff are reported but not told; without a login there isn't even a report.
test.each([['staff', staff, 1], ['nobody', undefined, 0]])('%s: no message', async (_name, as, reports) => {
  const app = await finishTask(as)
  // Absence would be confirmed at once, so a late toast or request gets time to show up first.
  await app.page.waitForTimeout(500)
  await expect.poll(() => app.requests(FINISHED)).toHaveLength(reports)
  await app.dontSee(TOAST)
})
