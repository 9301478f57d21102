/*
 * Tests the pages around the shelf: the settings page with upgrades whose products must be listed
 * again, and the log that a printed code opens. Answers are replaced just before the tap that
 * requests them.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, newcomer } from '../../../../../sandbox/world/people'

const service = '/api/kuaishou_product_channel/v1/selection'
const LOG = `POST ${service}/pick_log`
const answerOf = (data: object | null) => ({ code: 0, http: 200, data })

test('products that must be listed again are shown by upgrade', async () => {
  const app = await openPage('subpackages/packageForWorkBox/kuaishou-shelf-management/setting', { as: founder })
  await app.see('仅支持查看近7天的升级失败记录')
  await app.answer(`POST ${service}/pick_result_batch`, { status: 500 })
  await app.tap('查看详情')
  await app.see('加载失败，请稍后重试')
  // Failed products are more urgent than running ones, so the failed tab must open first.
  await app.answer(`POST ${service}/pick_result_batch`, answerOf({ failed_count: 2, processing_count: 1 }))
  await app.answer(LOG, answerOf({ list: [] }))
  await app.tap('查看详情')
  await app.see('暂无记录')
  await expect.poll(() => app.page.getByRole('tab', { name: '失败 (2)' }).getAttribute('aria-selected')).toBe('true')
})

test('without an account there is nothing to list again', async () => {
  const app = await openPage('subpackages/packageForWorkBox/kuaishou-shelf-management/setting', { as: newcomer })
  await app.see('暂无数据')
})

test('a printed code opens the results of products that were added to shelves', async () => {
  // Encoded twice, because the value is still encoded once after the address has been read. The
  // second pair contains another equals sign, which must not disturb the id.
  const app = await openPage(`subpackages/packageForKsZevo/operation-log/main?scene=${encodeURIComponent(encodeURIComponent('id=123;from=9=8'))}`, { as: founder })
  await app.see('添加货架：成功')
  await expect.poll(() => app.requests(`GET ${service}/transform`)[0]!.query).toEqual({ id: '123' })
  await app.tap('查看失败明细')
  await app.see(/失败原因：/)
  await app.dontSee('添加货架：成功')
  await expect.poll(() => app.requests(LOG).at(-1)!.body).toMatchObject({ failed: 1, cursor: '', task_id: expect.stringMatching(/^\d+$/) })

  // `result` 0 means still running. Rates keep their decimals here: 1250 is shown as 12.5%, while
  // the shelf list would round it to 13.
  await app.answer(LOG, answerOf({ list: [{ title: '有投流的', opt: 2, result: 0, commission_rate: 1250, ad_commission_rate: 800 }], next_cursor: '' }))
  await app.tap('查看失败明细')
  await app.see('佣金 12.5%')
  await app.see('投 8%')
  await app.see('：操作中')
})
