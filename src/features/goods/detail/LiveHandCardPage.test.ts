/*
 * Opens the card page with an empty list of variants, then with one product as JSON in the
 * address, and follows it through a failed drawing, a retry and saving.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'

test('a product\'s card for live streams is drawn, and saved to the album', async () => {
  // The title contains a bare "%": decoding it once too often would throw.
  const handed = encodeURIComponent(JSON.stringify({ goods_id: 7, activity_goods_id: 8, title: '抽纸 50%棉' }))
  const app = await openPage('subpackages/packageForZevo/live-hand-card/main?sku_list=%5B%5D')
  await app.see('分享榜单')
  await app.answer('POST /api/v1/screenshot', { code: 5000 })
  await app.page.evaluate((handed) => { location.hash = `#/subpackages/packageForZevo/live-hand-card/main?goods_info=${handed}` }, handed)
  await app.see('图片没有生成')
  await app.see('抽纸 50%棉')
  await app.answerAsUsual()
  await app.tap('重试')
  await app.tap('保存图片')
  await app.see('保存图片成功')
  await expect.poll(() => app.requests('POST /api/v1/screenshot').at(-1)?.body).toMatchObject({ url: expect.stringContaining('/liveCardPc?goods_id=7&id=7&activity_goods_id=8') })
})
