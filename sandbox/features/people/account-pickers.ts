/*
 * Answers the account pickers of several screens from one shared list. `choicesOf` takes the
 * Douyin accounts visible to the user, largest first, narrows them by the search word and gives
 * them the shape that the screens read. The endpoints then differ in what they do with it: cut it
 * into pages, keep the authorised accounts, or add the reason why an account may not apply for a
 * sample.
 */
import type { Answers, Call } from '../../answers'
import { takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { commaList, id, int, text, words } from '../../takes'
import { DAY } from '../../world/time'
import { accountsOf, isValid } from './accounts'

/** The Douyin accounts among which screens let the user choose. */
function choicesOf(call: Call) {
  // The screens send the search word under different names. If neither holds a word, the empty
  // text is part of any name and the whole list stays.
  const word = call.text('keywords') || call.text('nick_name')
  return accountsOf(call, 8).filter(({ nickname, remark }) => (nickname + remark).includes(word.trim())).map(account => ({
    id: account.id,
    site_info_id: account.id,
    author_id: account.uid,
    open_id: `open-${account.id}`,
    nick_name: account.nickname,
    remark: account.remark,
    avatar_url: avatarOf(account.nickname),
    level: account.level,
    follower_count: account.followers,
    auth_status: isValid(account) ? 1 : 2,
    open_expires_in: isValid(account) ? Math.floor((Date.now() + account.validDays * DAY) / 1000) : 0,
    is_expires3: isValid(account) ? 0 : 1,
  }))
}

/**
 * The limit itself is enough: 4999 followers give the error code 6016, 5000 give 0. The same
 * number is put into the text shown to the user.
 */
const SAMPLE_FOLLOWERS = 5000

/**
 * The first endpoint pages its list through `call.page`; the others return the whole array, even
 * where they accept page parameters.
 */
export default {
  'GET /zevo/api/common/dy/get_account_list': takes({ page: int, paginate: int, 'nick_name?': words, 'inst_author_filter?': int }, (call) => {
    const { list, has_more } = call.page(choicesOf(call))
    // `next_page` is a yes or no, not a page number.
    return { current_page: call.number('page') || 1, data: list, next_page: has_more }
  }),
  'GET /zevo/v1/shopcase/douyin_uid_list': choicesOf,
  'GET /zevo/v3/store_replace/get_site_list': takes({ 'keywords?': words }, choicesOf),
  'GET /zevo/v1/slice/get_site_list': takes({ 'page?': int, 'page_size?': int, 'page_method?': 2, 'word_type?': text, 'word_q?': words, 'have_bound?': 1, 'keywords?': words, 'master_author_id?': id, 'is_bind?': 1 }, call => choicesOf(call).filter(account => account.auth_status === 1)),
  'GET /zevo/v3/compass_sample_apply/get_site_list': takes({ type: 1, activity_goods_id: commaList(id), 'keywords?': words }, call => choicesOf(call).map(account => account.follower_count < SAMPLE_FOLLOWERS
    ? { ...account, error_sub_code: 6016, error_tips: { title: '该账号未达到领样门槛', list: [{ title: '账号粉丝数量', reason: `需≥${SAMPLE_FOLLOWERS}，当前${account.follower_count}` }] } }
    : { ...account, error_sub_code: 0, error_tips: '' })),
} satisfies Answers
