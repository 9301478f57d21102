/*
 * Walks through a report from a post's share menu to the accepted request, with real files and
 * chosen answers for some requests. It checks the limits on text and picture size, what stays
 * after failed uploads, and that a refused report can be sent again. The last test opens the form
 * with unusable addresses.
 */
import { mkdtempSync, rmSync, truncateSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { openPage } from '@test/open-page'
import { expect, onTestFinished, test } from 'vitest'
import { people } from '../../../../../sandbox/world/people'

const area = 'subpackages/packageForCommunity'
const create = 'POST /api/social_media/v1/report/create'
const upload = 'POST /api/user/v1/ali_cloud/upload_file'

test('the user reports a post with a picture, is refused once, and reads what happens next', async () => {
  const app = await openPage(`${area}/home/main?tab=recommend`, { as: people.founder })
  const folder = mkdtempSync(join(tmpdir(), 'report-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  // truncateSync grows the empty file to the wanted size, so no large content has to be written.
  // The place is the index that map passes.
  const picture = (size: number, place: number) => {
    const path = join(folder, `${place}.png`)
    writeFileSync(path, '')
    truncateSync(path, size)
    return path
  }
  const pick = async (...sizes: number[]) => {
    const [chooser] = await Promise.all([app.page.waitForEvent('filechooser'), app.tap(/^添加图片/)])
    await chooser.setFiles(sizes.map(picture))
  }
  await app.see('社区公约：好好说话，认真分享')
  await app.page.locator('.post-card').nth(2).getByRole('button', { name: '分享' }).tap()
  await app.tap('举报')
  await app.at(`${area}/report/main`)

  await app.type('举报描述', '  ')
  await app.tap('提交')
  await app.see('请输入1–500字举报描述')
  // 499 characters, an emoji and one more make 501 code points; the field keeps 500, so the emoji
  // counts once and the last character is cut.
  await app.type('举报描述', `${'盗'.repeat(499)}😀多`)
  await app.see('500/500')

  await pick(10, 10 * 1024 * 1024 + 1)
  await app.see('单张图片不能超过10MB')
  // One picture that is too large stops the whole selection, the small one included.
  expect(app.requests(upload)).toEqual([])

  let asked = 0
  // Just the second of the three uploads succeeds, which leaves 1 picture of 4.
  await app.answer(upload, () => ++asked === 2 ? { code: 0, http: 200, data: '/images/uploads/proof.png' } : { status: 500 })
  await pick(10, 10, 10)
  await app.see('部分图片上传失败，请重新添加')
  await app.see('1/4')

  let refusals = 0
  await app.page.route(url => url.pathname.endsWith('/report/create'), route =>
    refusals++ ? route.fallback() : route.fulfill({ status: 400, json: { message: '今天举报得太多了' } }))
  await app.tap('提交')
  await app.see('今天举报得太多了')
  await app.tap('提交')
  await app.see(/您的举报已在受理中/)
  await app.at(`${area}/home/main`)
  // Two equal bodies show that the refusal left the text and the picture in the form.
  await expect.poll(() => app.requests(create).map(({ body }) => body)).toEqual(Array.from({ length: 2 }, () => ({
    target_type: 1,
    target_id: expect.stringMatching(/^\d+$/),
    description: `${'盗'.repeat(499)}😀`,
    image_urls: [expect.stringMatching(/^https?:.*proof\.png$/)],
  })))
})

// The cases are an id with a leading zero, a target type that isn't accepted and a missing id.
test.each(['target_type=1&target_id=012', 'target_type=3&target_id=12', 'target_type=2'])('no report can be sent for the address %s', async (query) => {
  const app = await openPage(`${area}/report/main?${query}`, { as: people.founder })
  await app.see('举报信息缺失，请返回重试')
  expect(await app.page.getByRole('button', { name: '提交' }).isDisabled()).toBe(true)
  await app.tap('取消')
  await app.at(`${area}/home/main`)
})
