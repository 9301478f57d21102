/*
 * Builds the same set of account routes for three platforms on which people type in their accounts
 * by hand. Each call of answersFor binds a service path, a platform number and the name under
 * which the client knows the uid, and the resulting tables are merged into one. The routes read
 * and change the accounts of the world, while uploaded pictures are kept apart, by account id.
 * Creating and updating both go through write, so the two treat the optional fields alike.
 */
import type { Answers, Call } from '../../answers'
import type { Account, PlatformId } from '../../world/accounts'
import { refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { id, int, text, words } from '../../takes'
import { perWorld } from '../../world/world'
import { accountsOf } from './accounts'

/** Pictures that were uploaded; the others follow from the names. */
const pictures = perWorld(() => new Map<number, string>())

/**
 * The fields that create and update have in common. Those marked with ? may be missing, and write
 * leaves the stored value alone when they are.
 */
const person = { nick_name: words, 'head_img?': text, 'follower_count?': int }

/** The accounts that people enter themselves: nothing is authorised, so nothing ends. */
function answersFor(service: string, platform: PlatformId, idField: string, recognises: boolean): Answers {
  // Searches only this platform's accounts from accountsOf, so the id of an account on another
  // platform ends in 404.
  const find = (call: Call) =>
    accountsOf(call, platform).find(({ id }) => id === call.number('id')) ?? refuse(404, '账号不存在')

  function write(call: Call, account: Account): void {
    const { text, number, world } = call
    // Spreading an empty text adds nothing, so followers keeps its value unless a count was sent.
    Object.assign(account, { nickname: text('nick_name'), ...text('follower_count') && { followers: number('follower_count') } })
    if (text('head_img'))
      pictures(world).set(account.id, text('head_img'))
  }

  // The paths are computed, and "as const" keeps their literal type so that they fit Answers. In
  // the list, filter makes a new array, so sorting the newest ids first doesn't reorder the
  // world's accounts.
  return {
    [`GET /api/${service}/get_total` as const]: call => ({ total: accountsOf(call, platform).length }),
    [`POST /api/${service}/list` as const]: takes({ page_method: int, page_size: int, 'page?': int, 'cursor?': text, 'word_q?': words }, call => call.page(accountsOf(call, platform)
      .filter(({ nickname, uid }) => (nickname + uid).includes(call.text('word_q')))
      .sort((a, b) => b.id - a.id)
      .map(({ id, uid, nickname, followers }) => ({
        id,
        [idField]: uid,
        nick_name: nickname,
        head_img: pictures(call.world).get(id) ?? avatarOf(nickname),
        follower_count: followers,
      })))),
    [`POST /api/${service}/create` as const]: takes({ [idField]: text, ...person }, (call) => {
      const { world, user, text } = call
      // Looks through all accounts of the world, not just the caller's, so a uid can exist only
      // once per platform.
      if (world.accounts.some(account => account.platform === platform && account.uid === text(idField)))
        refuse(6, '账号已存在')
      // The new id is one above the highest on any platform: 3, 7 and 5 give 8. The empty nickname
      // is filled by write before the account is added.
      const account: Account = {
        id: Math.max(...world.accounts.map(({ id }) => id)) + 1,
        uid: text(idField),
        platform,
        nickname: '',
        remark: '',
        followers: 0,
        level: 0,
        operator: user.id,
        validDays: 365,
      }
      write(call, account)
      world.accounts.push(account)
    }),
    [`POST /api/${service}/update` as const]: takes({ id, ...person }, call => write(call, find(call))),
    [`POST /api/${service}/delete` as const]: takes({ id }, (call) => {
      const doomed = find(call)
      // Compares the object itself, which find has taken from the same list.
      call.world.accounts = call.world.accounts.filter(account => account !== doomed)
    }),
    // A homepage whose address ends in "404" doesn't exist.
    ...recognises && {
      [`GET /api/${service}/parse_info` as const]: takes({ url: words }, ({ text }) => {
        // Takes the last word of the path, ignoring punctuation after it. An address ending in
        // "/user/tea7/" gives "tea7", thus the id "idtea7" and 4 * 1234 = 4936 followers.
        const [, page = ''] = /\/(\w+)\W*$/.exec(text('url')) ?? []
        return page.endsWith('404') ? null : { [idField]: `id${page}`, nick_name: `${page}的主页`, head_img: avatarOf(page), follower_count: page.length * 1234 }
      }),
    },
  }
}

/**
 * The service paths differ, so no route overwrites another. The last platform gets no parse_info,
 * because spreading false adds nothing.
 */
export default {
  ...answersFor('xiaohongshu_talent_saas/v1/account', 11, 'red_id', true),
  ...answersFor('bilibili_talent_saas/v1/account', 12, 'mid', true),
  ...answersFor('weixin_talent_saas/v1/weixin_channels_account', 13, 'finder_id', false),
} satisfies Answers
