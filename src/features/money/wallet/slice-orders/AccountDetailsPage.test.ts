/*
 * Opens the order page and checks its filters through the queries it sends for the list. One test
 * sets the filters by hand; the other opens the page from a link whose single time becomes both
 * ends of the credit filter.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'

const PAGE = 'subpackages/packageForWallet/accountDetails/index'
const LIST = 'GET /api/slice/v1/order/list'

test('a user looks up what the clips of one account have earned in a day', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.tap('打开')
  await app.see('深夜厨房直播间')
  await app.tap(/^入账金额/)
  await app.see('以下几种场景订单不入账：')
  await app.tap('我知道了')
  await app.tap('抖音号')
  await app.tap('南枝深夜直播间')
  await app.tap('确定')
  // The staff filter opens at 全部, not at the account.
  await app.tap('员工')
  await app.tap('确定')
  await app.tap('付款时间')
  await app.page.locator('.calendar-day.edge').tap()
  await app.tap('确定')
  // `at(-1)` takes the latest request. One calendar day runs from 00:00:00 to 23:59:59, so end
  // minus start is 86,400 - 1 = 86,399 seconds.
  await expect.poll(() => {
    const { koc_author_id, author_uid, page, pay_success_time_start: start, pay_success_time_end: end } = app.requests(LIST).at(-1)!.query
    return [!!koc_author_id, !!author_uid, page, Number(end) - Number(start)]
  }).toEqual([true, false, '1', 86_399])
})

test('a link shows the orders of one credit to the wallet', async () => {
  const app = await openPage(`${PAGE}?created_at=1766448000`, { as: founder })
  await app.see('暂无数据')
  await expect.poll(() => app.requests(LIST)[0]!.query).toMatchObject({ enter_account_at_start: '1766448000', enter_account_at_end: '1766448000' })
})
