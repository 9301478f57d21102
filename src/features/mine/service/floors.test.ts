/*
 * Opens the customer service and community pages directly, as a link would, and checks what they
 * show with a code, after a failed request and without a code.
 */
import { openPage } from '@test/open-page'
import { test } from 'vitest'

const SERVICE = 'GET /api/user_center/v1/customer_service_position/get_customer_service'

test('a link opens the QR code of the customer service, and the user can go on to the app', async () => {
  const app = await openPage('subpackages/packageFormine/private-sphere-floor/main')
  const code = app.page.getByAltText('二维码，长按保存或识别')
  await code.waitFor()
  await app.answer(SERVICE, { status: 500 })
  await app.page.reload()
  await app.see('加载失败')
  await app.answerAsUsual()
  await app.tap('重试')
  await code.waitFor()
  // The page was opened directly, with no page before it, so going back leads to the app's index
  // page.
  await app.tap('返回')
  await app.at('pages/index/main')
})

test('without a code, the button of the community says so', async () => {
  const app = await openPage('subpackages/packageFormine/official-community-floor/main')
  // A successful answer without a code, unlike the failure above: it is reported when the button
  // is tapped.
  await app.answer(SERVICE, { code: 0, http: 200, data: {} })
  await app.tap('加入社群')
  await app.see('暂时无法获取客服二维码，请稍后重试')
})
