/*
 * Checks how media records are read, then goes through the feedback form in a browser: sending,
 * failing, retrying and editing. Answers of the back end are replaced for single steps, and the
 * requests that were sent are counted and compared.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'
import { coverOf, readMedia } from './media'

const SETTINGS = 'subpackages/packageFormine/edit-mine-info/main?page_type=account-setting'
const UPLOAD = 'POST /api/user/v1/ali_cloud/upload_file'
const CREATE = 'POST /api/user/v1/feedback/create'

// Each row gives a raw record and the cover expected for it. The first address already has a
// query, so the snapshot option is joined with "&", the second gets "?". A cover in the record
// wins, and a video on another host gets none.
test.each([
  ['its file ending', '/a.MP4?sign=1', '/a.MP4?sign=1&x-oss-process=video/snapshot,t_1,w_500,format_jpg'],
  ['the back end\'s code', { media_type: 2, url: '/a' }, '/a?x-oss-process=video/snapshot,t_1,w_500,format_jpg'],
  ['an old record', { file_url: '/a', fileType: 'Video/quicktime', thumb: '/cover.png' }, '/cover.png'],
  ['its file ending, on another host', { url: 'https://elsewhere.example/a.mov' }, ''],
])('a video is recognised by %s', (_name, given, cover) => {
  const [item] = readMedia(given)
  expect([item!.type, coverOf(item!)]).toEqual(['video', cover])
})

test('after a failure the form keeps its entries, and pictures are uploaded only once', async () => {
  const app = await openPage(SETTINGS, { as: founder })
  await app.tap('意见反馈')
  await app.tap('功能异常')
  // Five characters with the two spaces but three without them, so the message below shows that
  // spaces at the end don't count.
  await app.type('问题描述', '打不开  ')
  await app.tap('提交反馈')
  await app.see('描述至少5个字')
  await app.type('问题描述', '订单页打不开')
  await app.type('联系方式', '12800000001')
  await app.tap('提交反馈')
  await app.see('请输入正确手机号')
  // The letters are dropped: the body expected at the end has 13800000001.
  await app.type('联系方式', '138a0000b0001')
  await app.tap('上传图片/视频')
  await app.choosePicture('图片')
  await app.page.getByLabel('查看第1个图片').waitFor()
  await app.answer(CREATE, { code: 9, http: 400 })
  await app.tap('提交反馈')
  await app.see('提交失败')
  // A second try would send it twice.
  await app.answer(CREATE, 'fail')
  await app.tap('提交反馈')
  await app.see('提交结果待确认')
  await app.tap('知道了')
  await app.answerAsUsual()
  await app.tap('提交反馈')
  await app.see('提交成功')
  await app.at(SETTINGS)
  // Three attempts to submit, one upload: storeMedia replaces the chosen file by its address, so
  // later attempts reuse that.
  await expect.poll(() => app.requests(UPLOAD)).toHaveLength(1)
  await expect.poll(() => app.requests(CREATE).at(-1)!.body).toEqual({
    feedback_type: 2,
    content: '订单页打不开',
    contact_phone: '13800000001',
    media_list: [{ media_type: 1, url: expect.stringContaining('feedback-0') }],
  })
})

test('feedback can be changed only while it is pending', async () => {
  const app = await openPage('subpackages/packageFormine/feedback-record/main', { as: founder })
  await app.tap(/处理中/)
  await app.see('暂不可编辑')
  await app.tap('返回')
  await app.tap(/待处理/)
  await app.type('问题描述', '希望橱窗可以按收益排序')
  await app.tap('保存修改')
  await app.see('修改成功')
  await app.see(/^希望橱窗可以按收益排序/)
})
