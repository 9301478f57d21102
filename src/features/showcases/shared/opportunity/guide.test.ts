/*
 * Checks the opportunity card and its upgrade dialog in the opened app, and the wording of failure
 * counts as a plain function. The card appears for kinds whose dialog was closed on an earlier
 * visit, so `openGuide` puts that mark into storage under a key made of the kind, the company and
 * the user.
 */
import { openPage } from '@test/open-page'
import { quietOrders } from '@test/quiet-orders'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'
import { failureCountText } from './opportunity'

const CLEANUP = 'GET /api/store/v1/store/clean_suggest_overview'
const cleanup = { code: 0, http: 200, data: { failed_task_type: 1, failed_count: 15_000, failed_account_count: 2, suggest_product_count: 37 } }

/** The founder closed the dialog of each of these on an earlier visit. */
const openGuide = (...closed: string[]) => openPage('gallery', {
  as: founder,
  storage: Object.fromEntries(closed.map(kind => [`shopwindow-opportunity-source-closed:app-velquarin:${kind}:${founder.company_id}:${founder.id}`, { closedAt: 1 }])),
})

test('a user who closed the dialog is reminded once, and then not for hours', async () => {
  const app = await openGuide('cleanup')
  await app.answer(CLEANUP, cleanup)
  // The answer is set after the page has opened, so a reload is needed for the card to use it.
  await app.page.reload()
  await app.page.getByText('近7日升佣失败').waitFor({ timeout: 15_000 })
  await app.see('橱窗已满，清理 37 个僵尸品后可加橱窗')
  await app.tap('去清理')
  await app.at('subpackages/packageForWorkBox/shopwindow-increase/main?tab=4&source=selection_card&scene=cleanup')

  // Acting on the card has marked it as handled, so returning to the page must not show it again.
  await app.phone.fire('backKey')
  await app.at('gallery')
  await app.dontSee('近7日升佣失败')
})

test('a user who saw the goods tab before closing the dialog is reminded at the next return to the app', async () => {
  const app = await openPage('pages/inspection/main', { as: founder, storage: { ...quietOrders(), chsy_dialog_show: '', 'order-home-showcase-modal-auto-show-ShowcaseUpModal': '' } })
  await app.see('带货')
  await app.tap('订单')
  await app.page.getByRole('dialog').getByText('橱窗升佣').waitFor()
  await app.tap('关闭')
  await app.tap('带货')
  await app.phone.fire('miniProgramReturn', {})
  await app.see(/商品预估赚/)
})

test('an upgrade is confirmed first, and a refused one can be tried again', async () => {
  const app = await openGuide('upgrade')
  await app.page.getByText('去升级').tap({ timeout: 15_000 })
  // A refusal arrives with HTTP status 200 and a code other than 0, and it has to count as a
  // failure too.
  await app.answer('POST /api/store/v1/store/replace', { code: 9, http: 200 })
  await app.tap('立即升佣')
  await app.see('操作失败，请稍后重试')
  await app.see('确认升佣')

  // An empty task id is still a success: the dialog closes although there is no task to follow.
  await app.answer('POST /api/store/v1/store/replace', { code: 0, http: 200, data: { task_id: '' } })
  await app.tap('立即升佣')
  await app.dontSee('确认升佣')
  await expect.poll(() => app.requests('POST /api/store/v1/store/replace').at(-1)?.body).toEqual({ is_all: true, add_card: false })
})

// 10,000 gives 1.00, whose zeros are dropped, while 12,000 gives 1.20 and keeps both decimals.
test.each([[9999, '9999'], [10_000, '1 万'], [12_000, '1.20 万'], [15_000, '1.50 万']])('%i failures are told as %s', (count, told) => {
  expect(failureCountText(count)).toBe(told)
})
