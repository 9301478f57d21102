/*
 * Looks up a product by id, or finds it in a shared link and starts a task that puts it into
 * chosen showcases. The second handler keeps those of the caller's accounts that were asked for
 * and gives startShowcaseTask one row for each. A row's effect is only a function, so building the
 * rows changes no showcase.
 */
import type { Answers } from '../../answers'
import { takes } from '../../answers'
import { flag, id, listOf, text, words } from '../../takes'
import { goods } from '../../world/goods'
import { startShowcaseTask } from '../../world/showcase-tasks'
import { addToShowcase } from '../../world/showcases'
import { accountsOf, isValid } from '../people/accounts'

const ADD = 1

/** Products that come by a shared link, as "https://shop.example/item?id=…". */
export default {
  'GET /zevo/v1/activity_promotion/activity_detail': takes({ product_id: text }, ({ text }) => {
    const product = goods.find(({ id }) => id === text('product_id'))
    return { goods_info: product ? { product_id: product.id, title: product.title, cover: product.cover, shop_name: product.shop.name } : {} }
  }),
  'POST /api/store/v1/store/url_add': takes({ site_info_id: listOf(id), add_card: flag, url: words }, (call) => {
    const { world } = call
    const asked = call.list('site_info_id')
    const product = goods.find(({ id }) => call.text('url').includes(`id=${id}`))
    // A link that matches no product filters out every account, so the task gets no rows and
    // product! is not reached as undefined.
    return startShowcaseTask(world, ADD, accountsOf(call, 8)
      .filter(account => product && asked.includes(String(account.id)))
      .map(account => ({
        operation: ADD,
        account,
        product: product!,
        reason: isValid(account) ? undefined : '账号授权已失效，请重新授权',
        effect: () => addToShowcase(world, account, product!),
      })))
  }),
} satisfies Answers
