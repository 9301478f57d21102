/*
 * Keeps the ranking profile of each company and answers the requests that read or change it, along
 * with the goods, sites and pictures shown beside it. profileOf creates a profile on first use and
 * returns the stored object itself, and the update routes change that object in place. Company 601
 * starts with sample content; others start nearly empty and get empty lists.
 */
import type { Answers, Call } from '../answers'
import { refuse } from '../answers'
import { avatarOf } from '../pictures'
import { companies } from '../world/company'
import { goods } from '../world/goods'
import { perWorld } from '../world/world'

/** What a company shows of itself in the talent rankings. */
interface Profile { name: string, self_desc: string, area?: { province: string, city: string }, show_rank: 0 | 1, other_phone: string, other_wechat: string }
/**
 * Keyed by company id, so colleagues share one profile.
 */
const profiles = perWorld(() => new Map<number, Profile>())

function profileOf({ world, user }: Pick<Call, 'world' | 'user'>): Profile {
  const known = profiles(world)
  const name = companies.find(({ id }) => id === user.company_id)?.name ?? ''
  const isNew = user.company_id !== 601
  // Defaults apply only until a profile is stored. For company 601 the phone is that of whichever
  // user asks first, and later users see the same one.
  const profile = known.get(user.company_id) ?? {
    name,
    self_desc: isNew ? '' : '专注零食与家居好物，三年短视频带货经验，寻找源头工厂长期合作',
    area: isNew ? undefined : { province: '330000', city: '330100' },
    show_rank: 1,
    other_phone: isNew ? '' : user.phone,
    other_wechat: '',
  }
  // Without storing it here, a change made to a newly created profile would be lost after the
  // call.
  known.set(user.company_id, profile)
  return profile
}

/**
 * Only the first page is served. total counts the rows before the cut, so 12 rows with a pagesize
 * of 5 give 5 rows, total 12 and next_page true.
 */
const firstOf = <Row>(rows: Row[], { number }: Call) => ({ data: rows.slice(0, number('pagesize')), total: rows.length, current_page: 1, next_page: rows.length > number('pagesize') })

export default {
  'POST /zevo/api/applet/personal/get_rank_config': profileOf,
  'POST /zevo/api/applet/personal/get_contact_info': profileOf,
  'POST /zevo/api/applet/personal/update_rank_config': (call) => {
    const field = call.text('updateField')
    // The name is checked before it is used as a key, so an update can't write other properties;
    // area has its own route.
    if (!['is_show_rank', 'name', 'identity_desc', 'other_phone', 'other_wechat'].includes(field))
      refuse(5003, '参数错误')
    // Two request names differ from the profile's own: is_show_rank becomes show_rank and
    // identity_desc becomes self_desc. The rest pass unchanged.
    const name = { is_show_rank: 'show_rank', identity_desc: 'self_desc' }[field] ?? field
    // show_rank is stored as a number and the other fields as text, in keeping with Profile.
    Object.assign(profileOf(call), { [name]: field === 'is_show_rank' ? call.number('updateContent') : call.text('updateContent') })
  },
  'POST /zevo/api/applet/personal/addProvinceCity': (call) => {
    profileOf(call).area = { province: call.text('province'), city: call.text('city') }
  },
  'POST /zevo/api/applet/personal/get_burst_goods': call =>
    firstOf(call.user.company_id === 601 ? goods.slice(0, 12).map(({ cover }) => ({ img: cover })) : [], call),
  'POST /zevo/api/applet/personal/get_excellent_site': call =>
    firstOf(call.world.accounts.filter(({ platform }) => platform === 8 && call.user.company_id === 601).map(({ nickname }) => ({ avatar_url: avatarOf(nickname) })), call),
  'GET /api/user/v1/company_charm/list': ({ user }) =>
    ({ list: (user.company_id === 601 ? [1, 2, 3, 4, 5, 6, 7] : []).map(id => ({ id, img: `/images/banner/company-${id}.png`, sort: id })) }),
} satisfies Answers
