/*
 * Answers the small requests of this tab, most of them with fixed values. Binding an invite code
 * is the one thing remembered: it puts the user into a set for the world, after which bind_entry
 * hides itself.
 */
import type { Answers } from '../../answers'
import { refuse, takes } from '../../answers'
import { text } from '../../takes'
import { perWorld } from '../../world/world'

const promoted = perWorld(() => new Set<number>())

/** The requests of the tab "我的" except those for money and coins. */
export default {
  'GET /api/promoter_center/v1/center/visible': ({ user }) => ({ visible: user.company_id > 0 }),
  'GET /api/promoter_center/v1/center/bind_entry': ({ world, user }) => ({ visible: !promoted(world).has(user.id) }),
  'POST /api/promoter_center/v1/center/bind': takes({ invite_code: text, member_type: 2 }, ({ world, user, text }) => {
    // Only the first two letters count, in either case: "vq7" passes, "AVQ7" is refused.
    if (!/^VQ/i.test(text('invite_code')))
      refuse(9, '邀请码不存在')
    promoted(world).add(user.id)
    return null
  }),
  'POST /api/user_center/v1/wecom_user/wecom_users_by_unionid': takes({ unionid: text }, () => ({ list: [] })),
  'GET /api/user_point/v1/shopping/homepage_list': () => ({ list: [1, 2, 3].map(id => ({ image: `/images/shop/coin-${id}.png` })) }),
  'POST /zevo/api/applet/personal/initModule': () => ({ expire_account_count: 2 }),
} satisfies Answers
