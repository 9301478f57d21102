/*
 * Drives the page for WeChat Channels showcases through a real page opened by `openPage`, with the
 * back end's answers replaced where a case needs it. The tests read both the screen and the
 * recorded requests, because several rules are about what is asked and how often. Answers set
 * after the page has opened take effect at the next request, so some tests set them and then
 * reload. The tests cover browsing and filtering, deletion, the summary of chosen accounts, and
 * authorisation.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, newcomer } from '../../../../../sandbox/world/people'

const PAGE = 'subpackages/packageForWxZevo/showcase-page/main'
const ACCOUNTS = 'GET /api/weixin_talent_saas/v1/account/list_window_account'
const EXPIRE = 'GET /api/weixin_talent_saas/v1/account/auth_expire'
const GOODS = 'POST /api/weixin_product_channel/v1/promotion/product_window_list'
const TOTALS = 'POST /api/weixin_product_channel/v1/promotion/product_window_total'
const REMOVE = 'POST /api/weixin_product_channel/v1/promotion/remove_product_window'

const answerOf = (data: object | null) => ({ code: 0, http: 200, data })
/**
 * By default an authorised account; `more` comes last, so a test can overwrite any of the fields.
 */
const account = (id: number, more = {}) => ({ opentalentid: `t${id}`, talent_appid: `a${id}`, nickname: `视频号${id}`, auth_status: 1, ...more })

test('products are listed by source, searched, loaded page by page and filtered by account', async () => {
  const app = await openPage(PAGE, { as: founder })
  const asked = () => app.requests(GOODS).map(({ body }) => body as Record<string, unknown>)
  await app.see(/velquarin高佣 \d+%/)
  // The whole list is compared, so a second request for products during loading would fail here
  // too.
  expect(asked()).toEqual([expect.objectContaining({ q: '', status: 1, cursor: '', refresh: 1 })])
  expect(asked()[0]!.accounts).toHaveLength(3)

  await app.tap(/其他来源商品（[1-9]/)
  await expect.poll(() => asked().at(-1)).toMatchObject({ status: 2, cursor: '' })
  await app.dontSee(/velquarin高佣/)
  await app.page.getByRole('button', { name: /￥/ }).first().waitFor()
  await app.page.locator('.page-body').last().evaluate(body => body.scrollTo(0, body.scrollHeight))
  await expect.poll(() => asked().at(-1)).toMatchObject({ status: 2, cursor: '20' })
  // Neither the change of tab nor the second page asks for the totals again, since they belong to
  // the search text and the accounts.
  await expect.poll(() => app.requests(TOTALS)).toHaveLength(1)
  expect(await app.page.getByRole('button', { name: '删除', exact: true }).count()).toBe(0)
  await app.page.getByRole('button', { name: /￥/ }).first().tap()
  await app.see('暂无商品详细信息')

  await app.type('请输入商品信息', '没有这样的商品 ')
  await app.page.keyboard.press('Enter')
  await app.see('未搜索到商品')
  await app.see('其他来源商品（0）')
  // The typed text ends in a space and the request has none, so the text is trimmed. The array has
  // one entry, so the search was sent once.
  expect(asked().filter(({ q }) => q)).toMatchObject([{ q: '没有这样的商品' }])
  await app.tap('查看全部商品')
  await app.see(/其他来源商品（[1-9]/)

  await app.tap(/^选择账号/)
  await app.page.getByRole('checkbox', { name: /南枝说好物/ }).tap()
  await app.tap('确定')
  // Unticking one of the three accounts leaves two in the request.
  await expect.poll(() => asked().at(-1)!.accounts).toHaveLength(2)
  // A search right after it would make one question of both.
  await expect.poll(() => app.requests(TOTALS)).toHaveLength(4)

  // The totals are held back to make the waiting state visible: a new search shows -- instead of
  // the number of the previous one.
  const late = await app.hold(TOTALS)
  await app.type('请输入商品信息', '坚果')
  await app.page.keyboard.press('Enter')
  await app.see('其他来源商品（--）')
  late.release()
  await app.see(/其他来源商品（\d/)
  // Repeating the same search with a failing total must keep the number already known. Clearing
  // the text is a different question, so there the old number would be wrong and -- returns.
  await app.answer(TOTALS, 'fail')
  await app.page.getByPlaceholder('请输入商品信息').focus()
  await app.page.keyboard.press('Enter')
  await expect.poll(() => app.requests(TOTALS)).toHaveLength(6)
  await app.see(/其他来源商品（\d/)
  await app.tap('清空')
  await app.see('其他来源商品（--）')
})

test('a product disappears when the back end has removed it; a refusal keeps the question open', async () => {
  const app = await openPage(PAGE, { as: founder })
  // The figures show the units: a price of 1990 is shown as 19.9, and a commission rate of 50,000
  // as 5%.
  await app.answer(GOODS, answerOf({ list: [{ status: 1, title: '坚果礼盒', price: 1990, commission_rate: 50_000, commission_amount: 99, product_id: 7, plan_id: 'p', opentalentid: 't', product_window_id: 'w' }], next_cursor: '' }))
  await app.tap(/其他来源/)
  await app.see('velquarin高佣 5%')
  await app.see('19.9')

  await app.tap('删除')
  await app.page.getByRole('dialog').getByText('坚果礼盒').waitFor()
  // The refused removal must leave the dialog open, so that the same button can be tapped again
  // below.
  await app.answer(REMOVE, { status: 500 })
  await app.tap('确认')
  await app.see('服务器又开小差了，请稍后再试')
  await app.see('确定删除选中的橱窗商品?')

  await app.answer(REMOVE, answerOf({ task_id: '9' }))
  await app.answer('GET /api/weixin_product_channel/v1/promotion/get_operate_product_window_result', answerOf({ status: 2, operation: 2, succeed_count: 1, failed_count: 0 }))
  // The empty list is set before the confirmation, because the page loads the products again once
  // the removal has ended.
  await app.answer(GOODS, answerOf({ list: [], next_cursor: '' }))
  await app.tap('确认')
  await app.see('操作已提交，结果返回后将及时显示')
  await app.dontSee('确定删除选中的橱窗商品?')
  // The product's `plan_id` is sent under the name `weixin_uid`; the other three fields keep their
  // names.
  await expect.poll(() => app.requests(REMOVE).at(-1)!.body).toEqual({ list: [{ weixin_uid: 'p', opentalentid: 't', product_id: 7, product_window_id: 'w' }] })
  await app.see('成功：移除橱窗')
  await app.tap('确定')
  await app.see('当前橱窗内暂无商品信息')
})

test('the chosen accounts are shown as pictures, a number or a name', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.see(/velquarin高佣/)
  const chosen = app.page.getByRole('button', { name: '选择账号' })
  // Reloads the page with the given accounts and returns the number of pictures on the button and
  // its text. The pictures are waited for first, because `count()` doesn't wait.
  const visit = async (accounts: object[]) => {
    await app.answer(ACCOUNTS, answerOf({ list: accounts, total: accounts.length }))
    await app.page.reload()
    await app.see(/velquarin商品/)
    await expect.poll(() => chosen.locator('img').count()).toBeGreaterThan(0)
    return [await chosen.locator('img').count(), await chosen.textContent()]
  }
  // Five accounts give three pictures and the number 5, while four still fit as pictures without
  // text. In the last case the account with `auth_status` 2 isn't chosen, so one picture and its
  // name remain; `talent_auth_status` 1 is enough for the other.
  expect(await visit([1, 2, 3, 4, 5].map(id => account(id)))).toEqual([3, '5'])
  expect(await visit([1, 2, 3, 4].map(id => account(id)))).toEqual([4, ''])
  expect(await visit([account(1, { auth_status: 0, talent_auth_status: 1 }), account(2, { auth_status: 2 })])).toEqual([1, '视频号1'])
})

test('accounts whose authorisation has ended can be renewed in the picker, and are chosen after that', async () => {
  const app = await openPage(PAGE, { as: newcomer })
  await app.answer(EXPIRE, answerOf({ total_num: 1 }))
  await app.answer(ACCOUNTS, answerOf({ list: [account(1, { auth_status: 2 })], total: 1 }))
  await app.page.reload()
  await app.see('您的带货达人橱窗账号授权异常')
  await app.tap('请选择授权账号')
  await app.page.getByRole('dialog', { name: '选择授权达人' }).getByText('更新授权').waitFor()
  await app.phone.fire('backKey')
  // From here on the back end reports the account as authorised, as it would after a renewal.
  await app.answer(ACCOUNTS, answerOf({ list: [account(1)], total: 1 }))
  await app.tap('立即授权')
  await app.page.getByRole('checkbox', { name: /视频号1/ }).tap()
  await app.tap('确定')
  // A single request in all: products are asked for once an account has been chosen, not while
  // none was usable.
  await expect.poll(() => app.requests(GOODS).length).toBe(1)
})

test('without accounts one can be authorised, and the accounts are loaded again after that', async () => {
  const app = await openPage(PAGE, { as: newcomer })
  await app.answer(EXPIRE, 'fail')
  await app.page.reload()
  await app.see('账号加载失败')
  await app.answer(EXPIRE, answerOf({ total_num: 0 }))
  await app.tap('重试')
  await app.tap('立即授权')
  await app.see('橱窗授权')
  await app.tap('取消')
  // Without accounts there is nothing to list, so no request for products may have been sent at
  // any point.
  expect(app.requests(GOODS)).toEqual([])
})
