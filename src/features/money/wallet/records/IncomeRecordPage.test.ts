/*
 * Follows a user through the wallet's records and withdrawals, with filters by type, date and
 * payee. The screen shows what a filter leaves over, and the request addresses show which days
 * were asked for.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'

const HOME = 'subpackages/packageForWallet'
const LIST = 'GET /api/user/v2/wallet/transaction_list'

test('a user finds a withdrawal among all records of the wallet', async () => {
  const app = await openPage(`${HOME}/income-record/main`, { as: founder })
  await app.see(/^\+\d/)
  // The page opens with a date range: the first and the last day are sent as two parameters of the
  // same name.
  expect(new URL(app.requests(LIST)[0]!.url).searchParams.getAll('created_at')).toHaveLength(2)

  await app.answer(LIST, 'fail')
  await app.tap('全部')
  await app.see('加载失败')
  await app.answerAsUsual()
  await app.tap('加载失败，点击重试')
  await app.see(/佣金结算/)
  // "全部" means the whole history, which is asked for by sending no day at all. The retry must keep
  // that choice.
  expect(app.requests(LIST).at(-1)!.url).not.toContain('created_at')
  await app.tap('支出')
  await app.see('提现失败')
  await app.dontSee(/佣金结算/)

  await app.tap('选择日期')
  await app.tap('2025年')
  await app.tap('确认')
  await app.see(/2025-\d\d-\d\d 至 20/)
  await app.see('企业提现')
})

test('a failed withdrawal leads to the customer service, a company\'s to its invoice', async () => {
  const app = await openPage(`${HOME}/withdrawal-record/main`, { as: founder })
  await app.tap('联系客服')
  await app.see('长按识别二维码，添加专属服务官微信吧~')
  await app.tap('关闭')
  await app.tap('提现方式')
  await app.page.getByRole('dialog').getByText('企业').tap()
  // The failed withdrawal was a personal one, so the company filter removes it.
  await app.dontSee('提现失败')
  await app.tap(/提现到 4417 的银行卡.*创建时间/)
  await app.at(`${HOME}/withdrawal-detail/main`)
  await app.see('创建时间：')
})
