/*
 * Puts together the profile of the calling user and keeps two personal settings, the uploaded
 * avatar and the chosen platforms. The profile is worked out afresh for each request from the
 * user, their role, the company, the groups, the accounts and the orders. Settings live in maps
 * that belong to a world, so a value set by one route shows up in the answers of the others.
 */
import type { Answers, Call } from '../../answers'
import type { PlatformId } from '../../world/accounts'
import { takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { id, int, text } from '../../takes'
import { companyName, roleOf } from '../../world/company'
import { staffWithoutCommission } from '../../world/people'
import { ordersOf, rankBy } from '../../world/sales'
import { DAY } from '../../world/time'
import { unionOfPerson } from '../../world/wechat'
import { perWorld } from '../../world/world'

/** Some screens have a platform of their own. */
const platformTypes = ['platform', 'cart', 'product_view_history']
/** The chosen platforms, by user and type. */
const chosenPlatform = perWorld(() => new Map<string, PlatformId>())
/** Uploaded avatars by user; users without one have their initial. */
const avatars = perWorld(() => new Map<number, string>())

/**
 * Needs only the world and the user, so it can serve directly as the handler of my_info.
 */
function profileOf({ world, user }: Pick<Call, 'world' | 'user'>) {
  const { id, phone, nickname, company_id, group_id, join_days } = user
  // Permissions and commission settings come from the role, not from the person, so a change of
  // role changes them at once.
  const { role_name, account_role, permissions, brokerage_off, brokerage_rate } = roleOf(user)
  // The client gets 0 or 1, not a boolean, in all three fields that use this.
  const isFounder = Number(role_name === '公司负责人')
  // avatar_url is always the drawn picture, while image prefers the upload. created_at is in
  // seconds and counts join_days back from now, so it moves along with the clock. A user whose
  // group can't be found gets an empty department name. The top three has fewer entries when the
  // orders cover fewer categories.
  return {
    id,
    phone,
    nickname,
    company_id,
    join_days,
    role_name,
    account_role,
    permissions,
    brokerage_off,
    brokerage_rate,
    user_id: String(id),
    company_name: companyName(world, company_id),
    // The founder's account is the company's main one.
    is_company_user: isFounder,
    is_founder: isFounder,
    department_id: group_id,
    department_name: world.groups.find(group => group.id === group_id)?.name ?? '',
    avatar_url: avatarOf(nickname),
    image: avatars(world).get(id) ?? avatarOf(nickname),
    created_at: Math.floor((Date.now() - join_days * DAY) / 1000),
    has_dou: Number(world.accounts.some(account => account.platform === 8 && account.operator === id)),
    bind_wechat: true,
    unionid: unionOfPerson(user),
    is_bind_wechat: 1,
    bind_phone: true,
    is_admin_user: isFounder,
    subscribe_status: 1,
    // Users who don't follow the service account are offered its code on some pages.
    subscribe_current_status: id === staffWithoutCommission.id ? 2 : 1,
    platform_tab: '1',
    company_category_top3: rankBy(ordersOf({ world, user }), order => order.goods.category)
      .slice(0, 3)
      .map(({ key }) => ({ category_id: key.id, category_name: key.name })),
  }
}

/**
 * Platform choices are stored under the user's id and the type, such as "7 cart". Setting one
 * without a type stores it under "platform", and 8 stands in wherever nothing was chosen or 0 was
 * sent. An uploaded avatar is stored under the caller's own id. The void makes the setters answer
 * with nothing instead of the map that set returns.
 */
export default {
  'GET /zevo/api/common/my_info': profileOf,
  'POST /zevo/api/user/update_image': takes({ id, image: text }, ({ user, world, text }) => void avatars(world).set(user.id, text('image'))),
  'GET /zevo/api/v1/get_default_platform': ({ user, world }) =>
    Object.fromEntries(platformTypes.map(type => [type, chosenPlatform(world).get(`${user.id} ${type}`) ?? 8])),
  'POST /zevo/api/v1/set_default_platform': takes({ platform: int, 'type?': ['cart', 'product_view_history'] }, ({ user, world, number, text }) =>
    void chosenPlatform(world).set(`${user.id} ${text('type') || 'platform'}`, number('platform') as PlatformId || 8)),
  'GET /zevo/api/applet/my/query_my_code': ({ user }) => ({ code: `VQ${user.id}` }),
  'GET /api/share/v1/share/link_code': ({ user }) => ({ share_code: `S${user.id}` }),
  'GET /zevo/api/common/get_push_frequency_list': () => Object.fromEntries([1, 2, 3, 4, 5, 6].map(id => [id, {
    id,
    title: `${id}小时/次`,
    explain: `发送时间点：9点起每${id}小时推送一次，次日0点。`,
    description: ['推送上次通知之后的新订单。', '没有新订单时不推送。'],
  }])),
} satisfies Answers
