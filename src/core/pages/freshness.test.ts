/*
 * Opens pages one minute before midnight in UTC+8, runs the app's clock into the next day and
 * compares the days that the requests ask for. Each table row supplies a page, an endpoint and a
 * reader for the latest day in a request, and one test runs through them all. The last test picks
 * days by hand instead, since a choice must outlive midnight.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../sandbox/world/people'

const COINS = 'subpackages/packageForIntegrationCenter'
const PENDING = 'POST /api/user_point/v1/user_estimate_point/list'
const evening = new Date('2026-03-10T23:59:00+08:00')
/**
 * Adding eight hours before reading the UTC date gives the day in UTC+8 whatever the machine's
 * time zone: 16:00 UTC on 10 March becomes 2026-03-11.
 */
const dayOf = (ms: unknown) => new Date(Number(ms) + 8 * 3_600_000).toISOString().slice(0, 10)

/** For each page, the latest day in its requests. */
const pages = [
  {
    route: 'subpackages/packageForLiveSlice/talent-market/main?tab=2',
    endpoint: 'GET /api/slice/v1/order/list_total',
    newest: ({ query }) => dayOf(Number(query.pay_success_time_end) * 1000),
    days: ['2026-03-10', '2026-03-11'],
  },
  {
    route: 'subpackages/packageForfunct/home-page/main',
    endpoint: 'GET /zevo/api/v1/rank/rank_list',
    // Already a date text, and a day behind the other pages: on 10 March it asks for 9 March.
    newest: ({ query }) => query.rank_date,
    days: ['2026-03-09', '2026-03-10'],
  },
  {
    route: `${COINS}/integration-record/main?type=3`,
    endpoint: PENDING,
    newest: ({ body }) => dayOf((body as { query_time_value: number[] }).query_time_value[1]),
    days: ['2026-03-10', '2026-03-11'],
  },
  {
    route: `${COINS}/integration-lottery-record/main`,
    endpoint: 'POST /api/user_point/v1/lottery/record',
    newest: ({ body }) => dayOf(Number((body as { win_time: string[] }).win_time[1]) * 1000),
    days: ['2026-03-10', '2026-03-11'],
  },
] satisfies {
  route: string
  endpoint: `${string} /${string}`
  newest: (asked: ReturnType<Awaited<ReturnType<typeof openPage>>['requests']>[number]) => unknown
  days: [string, string]
}[]

test.each(pages)('$route changes to the new day at midnight', async ({ route, endpoint, newest, days: [before, after] }) => {
  const app = await openPage(route, { as: founder, time: evening })
  await app.at(route)
  // Only the last request counts; before the first one this is undefined, so the poll tries again.
  const asked = () => app.requests(endpoint).map(newest).at(-1)
  await expect.poll(asked).toBe(before)
  // Ends at 00:00:02, which leaves the page's one-second date check time to run.
  await app.clock.runFor(62_000)
  await expect.poll(asked).toBe(after)
})

test('chosen days stay, but the calendar includes the new day', async () => {
  const app = await openPage(`${COINS}/integration-record/main?type=3`, { as: founder, time: evening })
  const march = app.page.getByRole('group', { name: '2026年3月' })
  await app.tap('2026-03-10 - 2026-03-10')
  // Without `exact`, "9" would also match 19 and 29.
  await march.getByText('9', { exact: true }).tap()
  await app.tap('确定')
  await app.clock.runFor(62_000)
  await app.tap('2026-03-09 - 2026-03-09')
  await march.getByText('11', { exact: true }).tap()
  await app.tap('确定')
  await app.see('2026-03-11 - 2026-03-11')
})
