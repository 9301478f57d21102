/*
 * Answers small requests about invalid accounts, rebates and pasted links, and keeps two sets for
 * each world. joined holds company ids, so once one user joins the rebate, it is active for the
 * whole company; reminded holds user ids and mutes the reminder for that user alone. The last
 * handler finds the product behind a pasted text and keeps nothing.
 */
import type { Answers } from '../../answers'
import { takes } from '../../answers'
import { idOrNone, words } from '../../takes'
import { goods } from '../../world/goods'
import { perWorld } from '../../world/world'
import { identifiedGoods } from '../clips/materials'
import { accountsOf, isValid } from '../people/accounts'

/** Companies that earn coins on top of their commissions. */
export const joined = perWorld(() => new Set<number>())

/** Users who have muted the reminder of expired Kuaishou accounts. */
const reminded = perWorld(() => new Set<number>())

/**
 * The pop-up is due only while the user hasn't muted it and has at least one invalid account. void
 * turns the set that add returns into undefined, so the set isn't sent as an answer.
 */
export default {
  'GET /api/kuaishou_account/v1/account/get_account_exception_pop_status': call =>
    ({ account_exception_pop_status: !reminded(call.world).has(call.user.id) && accountsOf(call, 1).some(account => !isValid(account)) }),
  'POST /api/kuaishou_account/v1/account/update_account_exception_pop': takes({ seven_day_auto_remind: [1, 2], today_auto_remind: [1, 2] }, ({ world, user }) => void reminded(world).add(user.id)),
  'GET /api/douyin_author_cooperation/v1/rebate/account_push_pop_up': () => ({ is_pop_up: false }),
  'GET /api/douyin_author_cooperation/v1/rebate/account_add': ({ world, user }) => void joined(world).add(user.company_id),
  'POST /api/douyin_author_cooperation/v1/rebate/account_popup_event': takes({ event_type: [1, 2] }, () => null),
  'GET /api/douyin_author_cooperation/v1/rebate/commerce_rebate_config_info': takes({ company_id: idOrNone }, ({ world, user }) =>
    ({ rebate_status: joined(world).has(user.company_id) ? 1 : 0, is_effect: joined(world).has(user.company_id), goods_scope: 0 })),
  'POST /zevo/premium_center/v1/goods_identify/url': takes({ q: words }, ({ text }) => {
    // A text without a known id still gets a product, the first in goods, and is_recommend tells
    // the two cases apart.
    const known = goods.find(({ id }) => text('q').includes(id))
    const product = known ?? goods[0]!
    // Spreading false adds nothing, so video_info is there only for a text with /video/ in it.
    const isVideo = text('q').includes('/video/')
    return {
      is_recommend: !known,
      is_video: isVideo,
      product_info: identifiedGoods(product),
      ...isVideo && { video_info: { aweme_id: '7312345678901234567', cover: product.cover, duration: 75, title: `${product.title}，用过的都说好 #好物分享`, nickname: '橙子的厨房', real_url: 'https://www.douyin.com/video/7312345678901234567' } },
    }
  }),
} satisfies Answers
