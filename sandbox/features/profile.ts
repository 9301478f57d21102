/*
 * Turns a person of the world into the profile that the app reads, and answers a few account
 * settings beside it. Of these only the default platform is stored, in the world by user id; it is
 * 8 until the user sets another.
 */
import type { Answers } from '../answers'
import type { Person } from '../world/people'

export function profileOf(person: Person) {
  // Every field not named here goes out with the profile, so a new secret field of Person must be
  // taken out on this line too. The literals after the spread win over the person's own fields:
  // join_days is 214 for everybody.
  const { username: _username, password: _password, ...profile } = person
  return {
    ...profile,
    user_id: String(person.id),
    company_name: person.company_id ? '橙子优选' : '',
    avatar_url: `/images/avatar/${person.id}.png`,
    image: `/images/avatar/${person.id}.png`,
    bind_wechat: true,
    is_bind_wechat: 1,
    bind_phone: true,
    subscribe_status: 1,
    subscribe_current_status: 1,
    platform_tab: '1',
    company_category_top3: [{ category_id: 3, category_name: '女装' }],
    join_days: 214,
  }
}

export default {
  'GET /zevo/api/common/my_info': ({ user }) => profileOf(user),
  'GET /zevo/api/v1/get_default_platform': ({ user, world }) => ({ platform: world.defaultPlatform.get(user.id) ?? 8 }),
  'POST /zevo/api/v1/set_default_platform': ({ user, world, number }) => void world.defaultPlatform.set(user.id, number('platform')),
  'GET /zevo/api/applet/my/query_my_code': ({ user }) => ({ code: `VQ${user.id}` }),
  'GET /zevo/api/common/get_push_frequency_list': () => Object.fromEntries([1, 2, 3, 4, 5, 6].map(id => [id, {
    id,
    title: `${id}小时/次`,
    explain: `每${id}小时汇总一次新订单`,
    description: '夜间不打扰',
  }])),
  'GET /api/douyin_author_cooperation/v1/rebate/commerce_rebate_config_info': () => ({ rebate_status: 0, is_effect: false, goods_scope: 0 }),
} satisfies Answers
