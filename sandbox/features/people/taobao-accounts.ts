/*
 * Serves the Taobao accounts and the promotion positions that belong to them. Positions come from
 * a fixed list and are limited to the caller's accounts. Their operator is the account's, unless
 * assign_owner has stored another in owners. Assignments with effect type 2 also count towards a
 * quota for each position, which owner_today_quota reports from the same counter.
 */
import type { Answers, Call } from '../../answers'
import type { Account } from '../../world/accounts'
import { refuse, takes } from '../../answers'
import { id, int, listOf, words } from '../../takes'
import { adzones } from '../../world/accounts'
import { DAY } from '../../world/time'
import { perWorld } from '../../world/world'
import { accountsOf, isValid } from './accounts'

const TAOBAO = 9
const SAME_DAY_CHANGES = 1

/** The operator of a promotion position, where it isn't its account's operator. */
const owners = perWorld(() => new Map<number, number>())
/**
 * The number of counted changes by position id; a position without an entry has had none.
 */
const changesToday = perWorld(() => new Map<number, number>())

/**
 * The client's form of an account. Status 1 needs at least part of a day left: with validDays 0
 * the status is 2 and expires_at is the present moment, in seconds.
 */
const record = ({ id, nickname, uid, validDays }: Account) => ({
  id,
  alimama_username: nickname,
  taobao_user_id: uid,
  expire_status: validDays > 0 ? 1 : 2,
  expires_at: Math.floor((Date.now() + validDays * DAY) / 1000),
})

function positionsOf(call: Call) {
  // Serves twice: to tell which positions belong to the caller, and to find the account of each.
  const accounts = new Map(accountsOf(call, TAOBAO).map(account => [account.id, account]))
  return adzones.filter(({ account }) => accounts.has(account)).map(({ id, account, name }) => {
    // The filter has kept only positions whose account is in the map, so this lookup always finds
    // one.
    const { nickname, operator } = accounts.get(account)!
    // A stored owner wins over the account's operator. If nobody has the resulting id, the
    // operator's name is empty.
    const user_id = owners(call.world).get(id) ?? operator
    return {
      id,
      adzone_id: id,
      adzone_name: name,
      account_name: '',
      alimama_id: account,
      alimama_username: nickname,
      user_id,
      operator_nickname: call.world.people.find(person => person.id === user_id)?.nickname ?? '',
    }
  })
}

/**
 * With a limit of 1, no change so far leaves 1 and one change leaves 0; max keeps the result from
 * going below zero.
 */
const leftToday = ({ world }: Call, adzone: number) => Math.max(SAME_DAY_CHANGES - (changesToday(world).get(adzone) ?? 0), 0)

export default {
  'GET /api/taobao_talent_saas/v1/account/exception_summary': call => ({ total_num: accountsOf(call, TAOBAO).length }),
  'GET /api/taobao_talent_saas/v1/account/exception_list': call => ({ list: accountsOf(call, TAOBAO).filter(account => !isValid(account)).map(record) }),
  'GET /api/taobao_talent_saas/v1/account/list': takes({ 'page?': int, 'username?': words, 'expire_status?': int }, (call) => {
    // Zero or less means that accounts of either status are wanted. The status exists only in the
    // record, so that filter has to follow the mapping.
    const wanted = call.number('expire_status')
    return {
      list: accountsOf(call, TAOBAO)
        .filter(({ nickname }) => nickname.includes(call.text('username')))
        .map(record)
        .filter(({ expire_status }) => wanted <= 0 || expire_status === wanted),
    }
  }),
  'POST /api/taobao_talent_saas/v1/account/delete': takes({ id }, (call) => {
    const doomed = accountsOf(call, TAOBAO).find(({ id }) => id === call.number('id')) ?? refuse(404, '账号不存在')
    call.world.accounts = call.world.accounts.filter(account => account !== doomed)
  }),
  'POST /api/taobao_talent_saas/v1/adzone/list': takes({ page: int, page_size: int, 'owner_ids?': listOf(int), 'keywords?': words, 'alimama_id?': int }, (call) => {
    const { number, text, list } = call
    // Turned into numbers because includes compares strictly and user_id is a number.
    const wanted = list('owner_ids').map(Number)
    // A filter that is empty or zero lets every position through; the others must all match. The
    // keyword may also be part of the position's id.
    return call.page(positionsOf(call).filter(position =>
      (!number('alimama_id') || position.alimama_id === number('alimama_id'))
      && (!wanted.length || wanted.includes(position.user_id))
      && (position.adzone_name + position.adzone_id).includes(text('keywords'))))
  }),
  'GET /api/taobao_talent_saas/v1/adzone/owner_today_quota': takes({ adzone_id: int }, call => ({ remaining: leftToday(call, call.number('adzone_id')) })),
  'POST /api/taobao_talent_saas/v1/adzone/assign_owner': takes({ adzone_ids: listOf(int), 'user_id?': int, effect_type: [1, 2] }, (call) => {
    for (const adzone of call.list('adzone_ids').map(Number)) {
      // Only effect type 2 uses up the quota. Type 1 stores the new owner without counting.
      if (call.number('effect_type') === 2) {
        if (!leftToday(call, adzone))
          refuse(5, '今日修改次数已达上限')
        // Counted inside the loop, so an id that is listed twice meets the limit the second time.
        changesToday(call.world).set(adzone, (changesToday(call.world).get(adzone) ?? 0) + 1)
      }
      // From here on positionsOf shows this user in place of the account's operator.
      owners(call.world).set(adzone, call.number('user_id'))
    }
  }),
} satisfies Answers
