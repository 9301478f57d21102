/*
 * Runs the pages around an application's progress in a browser, from its card to the next step.
 * Each test opens a route as a person from the sandbox, acts through visible texts and roles, and
 * checks the text, the route or the request that follows. Tests that replace an answer first open
 * the entry page, then set the answer and only then move on, so that it is in place when the page
 * under test asks.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { staff, staffWithoutCommission } from '../../../../../sandbox/world/people'

const PAGE = 'subpackages/packageForLiveSlice/apply-progress/main'
const FOUR_PIECE = 'subpackages/packageForLiveSlice/koc-four-piece/main'
const DETAIL = 'GET /api/slice/v1/koc_application/detail'

test('applications show their state and open their next step', async () => {
  const app = await openPage(`${PAGE}?apply_id=77009`, { as: staffWithoutCommission })
  await app.see('驳回原因：头像与达人主号相同')
  // The page scrolls to the application from the link.
  await expect.poll(() => app.page.getByText('解绑原因：').boundingBox().then(box => box && box.y < 700), { timeout: 5000 }).toBe(true)
  // The link named application 77009, but the button on this card has to lead to the card's own
  // application, 77006.
  await app.page.locator('article', { hasText: '阿梨护肤研究所' }).getByRole('button').tap()
  await app.at('subpackages/packageForLiveSlice/ip-bind/main?apply_id=77006')
})

test('an account whose authorisation has expired comes first', async () => {
  const app = await openPage(PAGE, { as: staff })
  await app.page.locator('article', { hasText: '橘子汽水零食社' }).getByRole('button').first().tap()
  await app.see('账号异常，请先更新授权')
  // The tap shows a message and must not leave the page.
  await app.at(PAGE)
  await app.tap(/^授权过期，更新授权/)
  await app.see(/扫码|授权码|二维码/)
})

test('a review that can\'t be loaded marks only its card', async () => {
  const app = await openPage('subpackages/packageForLiveSlice/apply-entry/main', { as: staffWithoutCommission })
  await app.answer(DETAIL, { status: 500 })
  // Changing only the hash switches the route without loading the document again.
  await app.page.evaluate(route => location.hash = `#/${route}`, PAGE)
  await app.see('审核信息加载失败')
  // Another card still shows its own state, which proves that the failure stays within one card.
  await app.see('绑定失败')
})

test('the account\'s new look is submitted for review', async () => {
  const app = await openPage(`${FOUR_PIECE}?applicationId=77007`, { as: staffWithoutCommission })
  await app.see('头像与达人主号相同')
  // Waiting for the download begins before the tap; the other way round, a quick download could be
  // missed.
  const [file] = await Promise.all([app.page.waitForEvent('download'), app.tap(/打开文件/)])
  expect(file.suggestedFilename()).toBe('template.xlsx')
  await app.tap('提交复审')
  await app.at('subpackages/packageForLiveSlice/apply-authorization/main?applicationId=77007')
  // The id is sent as text, just as it stood in the link.
  await expect.poll(() => app.requests('POST /api/slice/v1/koc_application/four_piece')[0]!.body).toEqual({ application_id: '77007', expected_state: 14 })
})

test('a template in a cloud drive, or one that can\'t be fetched, is copied', async () => {
  const app = await openPage('subpackages/packageForLiveSlice/apply-entry/main', { as: staffWithoutCommission })
  // The detail has to be replaced before the route changes, because it supplies the template's
  // link; the file behind that link then answers 404.
  await app.answer(DETAIL, { code: 0, http: 200, data: { application: { application_id: 1, state: 14 }, material: { link_type: 1, material_url: 'https://files.example/a.xls' } } })
  await app.answer('GET /a.xls', { status: 404 })
  await app.page.evaluate(route => location.hash = `#/${route}`, `${FOUR_PIECE}?applicationId=1`)
  await app.tap(/打开文件/)
  await app.see('链接已复制，请使用浏览器打开')
})

test('experienced sellers can apply at once', async () => {
  const app = await openPage('subpackages/packageForLiveSlice/apply-entry/main?masterAuthorId=550100&appointCompanyBind=0', { as: staff })
  await app.tap(/^我有切片经验/)
  // The parameters aren't simply copied: appointCompanyBind was 0 in the link and arrives as 1,
  // and openApplyType is added.
  await app.at('subpackages/packageForLiveSlice/apply-authorization/main?masterAuthorId=550100&appointCompanyBind=1&openApplyType=1')
})
