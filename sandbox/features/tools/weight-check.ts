/*
 * Answers the weight check of one account with its real name and followers and with figures drawn
 * at random. The random source is named after the account's uid, so the figures belong to the
 * account and not to the request.
 */
import type { Answers } from '../../answers'
import { refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { int64 } from '../../takes'
import { randomOf } from '../../world/random'
import { accountsOf } from '../people/accounts'

export default {
  'POST /api/creative_assistant/v1/tools/weight_author_detail': takes({ author_id: int64 }, (call) => {
    // The uid is turned into a number because the parameter is read as one. An id that isn't among
    // the accounts found for this call is refused with 404.
    const account = accountsOf(call, 8).find(({ uid }) => Number(uid) === call.number('author_id')) ?? refuse(404, '账号不存在')
    const random = randomOf(`weight ${account.uid}`)
    return {
      weight_score: random.between(30, 95),
      weight_level: random.pick(['S', 'A', 'B', 'C']),
      douyin_unique_id: `dy${account.uid}`,
      nick_name: account.nickname,
      avatar_url: avatarOf(account.nickname),
      follower_count: account.followers,
      status: 1,
      account_value: random.between(900, 90_000),
      post_count_30d: random.between(0, 60),
      like_count_30d: random.between(0, 90_000),
      finish_rate: random.between(10, 60),
      interact_rate: random.between(1, 50) / 10,
      follow_rate: random.between(1, 20) / 10,
      share_rate: random.between(1, 20) / 10,
      stay_duration: random.between(3, 20),
    }
  }),
} satisfies Answers
