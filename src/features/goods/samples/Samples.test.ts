/*
 * Follows free samples through the browser: receiving one and handing in homework, searching and
 * cancelling, and applying for one product or a batch. Each test opens its own page and replaces
 * single answers of the service just before the step that needs them. The order of steps matters,
 * because later ones build on the account, the texts or the status left by earlier ones.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const MANAGE = 'subpackages/packageForSample/sample-manage/main'
const LIST = 'GET /zevo/v3/compass_sample_apply/sample_list'
const APPLY = 'POST /zevo/v2/compass_sample_apply/sample_apply'
const SERVICE = 'GET /api/user_center/v1/customer_service_position/get_customer_service'
const CHECK = 'POST /zevo/v2/compass_sample_apply/validate_account'
const ACCOUNTS = 'GET /zevo/v3/compass_sample_apply/get_site_list'

test('a sample is followed from its arrival to the homework', async () => {
  const app = await openPage(`${MANAGE}?status=active`, { as: founder })
  await app.tap(/^物流中\(/)
  await app.see('物流中')
  // The address asks for all active samples; the tapped tab narrows them to those on their way and
  // starts at page 1.
  await expect.poll(() => app.requests(LIST).at(-1)?.query).toMatchObject({ child_status: 'active_sent', page: '1' })
  await app.page.locator('.sample .goods-row-title').first().tap()
  await app.see('更多物流信息')
  await app.tap('确认收货')
  await app.see('确认收到货了吗？')
  await app.tap('确定')
  await app.see('待交作业')

  await app.tap('交作业')
  await app.tap('手动提交作业')
  await app.at('subpackages/packageForSample/sample-homework/main')
  // The form is handed in empty, then with a text only, to show that the description is asked for
  // first and the picture second.
  await app.tap('交作业')
  await app.see('请输入描述和凭证')
  await app.type('描述和凭证', '视频已发布')
  await app.tap('交作业')
  await app.see('请上传相关视频、直播截图')
  await app.choosePicture('添加图片')
  await app.see('（1/5）')
  // A refusal shows the service's own words and keeps the form filled in, so the next tap can hand
  // in the same homework.
  await app.answer('POST /zevo/v1/compass_sample_apply/hand_submit_opus', { code: 4405, msg: '当前状态不支持该操作' })
  await app.tap('交作业')
  await app.see('当前状态不支持该操作')
  await app.answer('POST /zevo/v1/compass_sample_apply/hand_submit_opus', { code: 1000 })
  await app.tap('交作业')
  await app.at(MANAGE)
  // The picture's address isn't fixed, so any text that isn't empty will do.
  await expect.poll(() => app.requests('POST /zevo/v1/compass_sample_apply/hand_submit_opus').at(-1)?.body).toMatchObject({ content: '视频已发布', image: [expect.stringMatching(/./)] })
})

test('an application is searched for and cancelled', async () => {
  const app = await openPage(MANAGE, { as: founder })
  await app.tap('取消申请')
  await app.tap('提交')
  await app.see('请选择取消原因')
  await app.tap(/^取消原因/)
  await app.tap('信息填写不完整')
  await app.tap('提交')
  await app.at(MANAGE)
  // The first request already has the reason, so the attempt without one sent nothing. Note the
  // comma after the reason.
  await expect.poll(() => app.requests('GET /zevo/v1/compass_sample_apply/apply_revoke')[0]?.query).toMatchObject({ reject_reason: '信息填写不完整,', reason: '' })

  await app.type('请输入商品名称', '没有的东西')
  await app.tap('搜索')
  await app.see('暂无免费领样订单～')
  // Clearing the search asks for the list again, and a failed answer must not look like an empty
  // list.
  await app.answer(LIST, 'fail')
  await app.tap('清空')
  await app.see('加载失败')
})

test('samples are requested for an account that meets the conditions', async () => {
  // The product travels as JSON within the address, so it has to be encoded.
  const goodsInfo = encodeURIComponent(JSON.stringify({ activity_goods_id: 5, title: '藕粉', commission_rate_all: 20, share_id: 7, is_sample: 1, fans_threshold: 100 }))
  const app = await openPage(`subpackages/packageForZevo/application-inspection/main?goodsInfo=${goodsInfo}`, { as: founder })
  const account = (id: number, more: object = {}) => ({ id, author_id: id * 10, nick_name: `账号${id}`, open_expires_in: 99, follower_count: 12_345, ...more })
  // Only the third account can be chosen: the authorization of the first has run out, and the
  // second misses a condition whose reason can be read.
  await app.answer(ACCOUNTS, { code: 1000, data: [
    account(1, { open_expires_in: 0 }),
    account(2, { error_sub_code: 6016, error_tips: { title: '未达标', list: [{ title: '粉丝', reason: '不足一千' }] } }),
    account(3),
  ] })
  await app.see('高佣20.00%')
  await app.tap('提交申请')
  await app.see('请选择抖音号')
  await app.tap(/^抖音号/)
  await app.see('授权异常')
  await app.tap('查看原因')
  await app.see('不足一千')
  await app.tap('我知道了')
  await app.tap('账号3')
  // This code is a question rather than a ban: the user may go on with the same account.
  await app.answer(CHECK, { code: 4314, msg: '作业完成率低' })
  await app.tap('确定')
  await app.see('作业完成率低')
  await app.tap('继续领样')

  // After a failed request nobody knows whether the application arrived, so the page calls the
  // result unconfirmed and lets the user try again.
  await app.answer(APPLY, 'fail')
  await app.tap('提交申请')
  await app.see('领样申请结果待确认')
  await app.tap('知道了')
  await app.answer(APPLY, { code: 1000, data: { id: 7 } })
  await app.tap('提交申请')
  await app.see('申请结果请在样品列表查看')
  // A bare 1000 as `data` leads to the customer service's QR code, unlike the object with an id
  // above.
  await app.answer(APPLY, { code: 1000, data: 1000 })
  await app.tap('提交申请')
  await app.tap('确定')
  await app.see('长按二维码，添加客服微信')
  // The author id 30 belongs to account 3, as ids are multiplied by 10 above. The product's id 5
  // is sent as text.
  await expect.poll(() => app.requests(APPLY).at(-1)?.body).toMatchObject({ product: [{ activity_goods_id: '5', share_id: 7 }], author_id: '30', address_name: '程橙', address: expect.stringContaining('"area":"西湖区"') })
})

test('an account that may have two of three samples sees which one is left out, and applies once', async () => {
  // A threshold of null means no condition, so the requirements list the fans but not the sales.
  const goods = [1, 2, 3].map(id => ({ activity_goods_id: id, title: `样品${id}号`, commission_rate_all: 20, is_sample: 1, sales_threshold: null, fans_threshold: 100 }))
  const app = await openPage('subpackages/packageForZevo/application-inspection/main?checkProductIdList=1,2,3&from=batch', { as: founder, storage: { checkProductDataList: JSON.stringify(goods) } })
  await app.answer(SERVICE, { code: 0, http: 200, data: {} })
  await app.tap('领样要求')
  await app.see('账号粉丝数量≥100')
  expect(await app.page.getByText('30日出单').count()).toBe(0)

  // With every product refused nothing is left to apply for, and submitting only shows a message.
  await app.answer(CHECK, { code: 1000, data: { data: { 1: '粉丝不足', 2: '粉丝不足', 3: '粉丝不足' } } })
  await app.tap(/^抖音号/)
  await app.tap('橙子的厨房')
  await app.tap('确定')
  await app.tap('提交申请')
  await app.see('该账号不可领取这些样品')
  // The same account is checked again, and the new answer replaces the old one: just sample 2 is
  // marked.
  await app.answer(CHECK, { code: 1000, data: { data: { 2: '粉丝不足' } } })
  await app.tap(/^抖音号/)
  await app.tap('确定')
  await expect.poll(() => app.page.getByRole('article').filter({ hasText: '不可领样' }).allTextContents()).toEqual([expect.stringContaining('样品2号')])
  await app.tap('提交申请')
  await app.see('申请已提交')
  // A second submission needs a confirmation; cancelling it sends nothing.
  await app.tap('提交申请')
  await app.see('这些样品已提交过申请，确定再次提交吗？')
  await app.tap('取消')

  await app.answer(CHECK, { code: 4361, msg: '该账号近期领样过多' })
  await app.tap(/^抖音号/)
  await app.tap('南枝深夜直播间')
  await app.tap('确定')
  await app.tap('我知道了')
  await app.tap('提交申请')
  await app.see('该账号不可领取这些样品')
  // The lengths of the arrays must match too, so exactly one application was sent, without sample
  // 2. Neither the cancelled repeat nor the refused account added another.
  await expect.poll(() => app.requests(APPLY).map(({ body }) => body)).toMatchObject([{ product: [{ activity_goods_id: '1' }, { activity_goods_id: '3' }] }])
})
