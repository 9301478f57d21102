/*
 * Keeps what a company shows about itself in the talent rankings: its profile, the goods and
 * accounts it hides, and its photos. All of this lives per world and changes in place, so an
 * update handler edits the same objects that later reads return. Reads of goods and accounts pass
 * through one function that marks the hidden rows and then pages them. Company 601 starts with a
 * filled profile and photos, while others start with a nearly empty profile.
 */
import type { Answers, Call } from '../../answers'
import type { World } from '../../world/world'
import { open, refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { id, idOrNone, int, listOf, text, words } from '../../takes'
import { companyName } from '../../world/company'
import { goods } from '../../world/goods'
import { perWorld } from '../../world/world'

/** The profile of a company in the talent rankings. */
interface Profile { name: string, self_desc: string, area?: { province: string, city: string }, show_rank: 0 | 1, other_phone: string, other_wechat: string }
/**
 * Keyed by company id and filled by profileOf on the first read, so colleagues share one profile.
 */
const profiles = perWorld(() => new Map<number, Profile>())

/**
 * Returns the stored object itself, not a copy. The update handlers depend on this: they assign to
 * the result and have no separate step for saving.
 */
export function profileOf({ world, user }: Pick<Call, 'world' | 'user'>): Profile {
  const known = profiles(world)
  const isNew = user.company_id !== 601
  // The defaults are built just once per company. From then on the name is the profile's own
  // value, which is why a rename has to write to both the company and the profile. For company 601
  // the phone comes from whichever member's profile is read first.
  const profile = known.get(user.company_id) ?? {
    name: companyName(world, user.company_id),
    self_desc: isNew ? '' : '专注零食与家居好物，三年短视频带货经验，寻找源头工厂长期合作',
    area: isNew ? undefined : { province: '330000', city: '330100' },
    show_rank: 1,
    other_phone: isNew ? '' : user.phone,
    other_wechat: '',
  }
  known.set(user.company_id, profile)
  return profile
}

/** The goods and accounts that the demo company hides from its profile. */
const hiddenItems = perWorld(() => new Set<string>())
/**
 * The set holds what is hidden, so an item that was never toggled counts as shown. Repeating a
 * call changes nothing. The callers prefix the id with "goods " or "account " to keep equal ids of
 * the two kinds apart.
 */
const toggleItem = (world: World, item: string, isShown: boolean) => isShown ? hiddenItems(world).delete(item) : hiddenItems(world).add(item)

/**
 * Marks each row with 1 or 0 under flagName, then pages the rows. Hidden rows get 0 just when
 * people look at their own company; for another company all rows are marked 1.
 */
function shownOf<Row>({ world, user, number, page }: Omit<Call, 'user'> & Partial<Pick<Call, 'user'>>, rows: Row[], itemOf: (row: Row) => string, flagName: string) {
  const isOwn = number('companyId') === user?.company_id
  // People without a company have nothing to show.
  const marked = (number('companyId') ? rows : []).map(row => ({ ...row, [flagName]: isOwn && hiddenItems(world).has(itemOf(row)) ? 0 : 1 }))
  // A non-zero isShow returns the hidden rows too, with their flag, and 0 leaves them out. The
  // filter runs before paging, so with 24 goods and 2 hidden the total is 24 or 22.
  const { list, total, has_more } = page(number('isShow') ? marked : marked.filter(row => row[flagName]))
  return { data: list, total, current_page: number('page'), next_page: has_more }
}

/**
 * The sort value is the position counted from 1. The handlers that move or delete photos number
 * the list again to keep it equal to the index plus 1.
 */
interface Photo { id: number, img: string, sort: number }
const photos = perWorld(() => [1, 2, 3, 4, 5, 6, 7].map((id): Photo => ({ id, img: `/images/banner/company-${id}.png`, sort: id })))
/** Only the demo company has photos. */
const photosOf = (world: World, { company_id }: Call['user']) => company_id === 601 ? photos(world) : []

/**
 * Prices are in cents. Dividing cents by 1,000,000 gives units of ten thousand yuan, so 2,000 sold
 * at 1,990 cents is 3.98 and shows as "4.0w". The rows are shared by all worlds, and shownOf
 * copies them before it adds a flag.
 */
const goodsRows = goods.slice(0, 24).map(({ id, cover, title, shop, price, sales }, index) => ({
  goods_id: id,
  img: cover,
  compress_image: cover,
  title,
  shopname: shop.name,
  price: (price / 100).toFixed(2),
  platform_type: index % 5 ? 2 : 1,
  platform_type_text: index % 5 ? '抖音' : '淘宝',
  all_count_format: String(sales),
  pay_amount_format: `${(sales * price / 1_000_000).toFixed(1)}w`,
  good_url: index % 4 ? `https://haohuo.jinritemai.com/views/product/item2?id=${id}` : '',
}))

// --- What they take --------------------------------------------------------------------------
const shown = { companyId: idOrNone, isShow: int, page: int, pagesize: int }

export default {
  'POST /zevo/api/applet/personal/get_rank_config': takes({ from: '2' }, profileOf),
  'POST /zevo/api/applet/personal/get_contact_info': profileOf,
  'POST /zevo/api/applet/personal/update_rank_config': takes({ updateField: text, updateContent: [0, 1, words] }, (call) => {
    const field = call.text('updateField')
    // The list limits which profile fields a request can write. The code below runs on without a
    // return, so it relies on refuse not coming back.
    if (!['is_show_rank', 'name', 'identity_desc', 'other_phone', 'other_wechat'].includes(field))
      refuse(5003, '参数错误')
    const company = call.world.companies.find(({ id }) => id === call.user.company_id)
    if (field === 'name' && company)
      company.name = call.text('updateContent')
    // Two request names differ from the profile's own and are translated; the rest pass unchanged.
    // A request with is_show_rank and 0 thus sets show_rank to the number 0, while the other
    // fields are stored as text.
    const name = { is_show_rank: 'show_rank', identity_desc: 'self_desc' }[field] ?? field
    Object.assign(profileOf(call), { [name]: field === 'is_show_rank' ? call.number('updateContent') : call.text('updateContent') })
  }),
  'POST /zevo/api/applet/personal/addProvinceCity': takes({ province: id, city: id }, (call) => {
    profileOf(call).area = { province: call.text('province'), city: call.text('city') }
  }),
  'POST /zevo/api/applet/personal/get_burst_goods': takes(shown, open(call =>
    shownOf(call, call.user?.company_id === 602 && call.number('companyId') === 602 ? [] : goodsRows, ({ goods_id }) => `goods ${goods_id}`, 'is_burst'))),
  'POST /zevo/api/applet/personal/update_burst_goods': takes({ goods_id: id, is_burst: int, platform_type: [1, 2] }, ({ world, text, number }) => { toggleItem(world, `goods ${text('goods_id')}`, number('is_burst') === 1) }),
  'POST /zevo/api/applet/personal/get_excellent_site': takes(shown, open(call => shownOf(
    call,
    call.world.accounts.filter(({ platform }) => platform === 8 && call.number('companyId') !== 602)
      .map(({ id, nickname, level, followers }) => ({ id, company_id: call.number('companyId'), avatar_url: avatarOf(nickname), nick_name: nickname, level, follower_count: followers })),
    ({ id }) => `account ${id}`,
    'is_show',
  ))),
  'POST /zevo/api/applet/personal/update_excellent_site': takes({ siteId: id, isShow: int }, ({ world, text, number }) => { toggleItem(world, `account ${text('siteId')}`, number('isShow') === 1) }),
  'POST /zevo/api/v1/personal/get_status_notice': () => ({ message: '展示优质账号，商家更愿意与您合作', is_button: true }),
  'GET /zevo/api/common/getDouWriting': takes({ textType: text }, open(() => ({
    rank_explain: { name: '榜单说明', content: ['销售榜按成交金额排名，每天上午更新前一天的数据。', '类目榜和地域榜按机构设置的类目与地区计算。'] },
    rank_note: { name: '上榜攻略', content: ['授权更多账号，订单数据更完整。', '完善机构主页，获得更多曝光。'] },
  }))),
  'POST /zevo/api/common/update_user': takes({ nickname: words }, ({ user, text }) => { user.nickname = text('nickname') }),

  'GET /api/user/v1/company_charm/list': takes({ page_size: int }, ({ world, user }) => ({ list: photosOf(world, user) })),
  'POST /api/user/v1/company_charm/create': takes({ img: listOf(text), sort: listOf(int) }, ({ world, user, list }) => {
    // For company 601 this is the stored array, so changes last. Others get a fresh empty array,
    // and what is pushed there is gone after the call.
    const photos = photosOf(world, user)
    // The new entries are built before push runs, so photos.length is still the old length: two
    // images added to 7 photos get positions 8 and 9. Adding the index keeps ids apart within one
    // upload, where the clock may not move.
    photos.push(...list('img').map((img, index) => ({ id: Date.now() + index, img, sort: photos.length + index + 1 })))
    return {}
  }),
  'POST /api/user/v1/company_charm/update_sort': takes({ id, sort: int, new_sort: int }, ({ world, user, number }) => {
    const photos = photosOf(world, user)
    // The photo is taken out first and then put in at new_sort minus 1, so it ends at exactly the
    // wanted position. Moving photo 2 to position 5 turns 1 2 3 4 5 6 7 into 1 3 4 5 2 6 7.
    const [moved] = photos.splice(photos.findIndex(({ id }) => id === number('id')), 1)
    photos.splice(number('new_sort') - 1, 0, moved!)
    photos.forEach((photo, index) => { photo.sort = index + 1 })
    return {}
  }),
  'POST /api/user/v1/company_charm/delete': takes({ id, sort: int }, ({ world, user, number }) => {
    const photos = photosOf(world, user)
    photos.splice(photos.findIndex(({ id }) => id === number('id')), 1)
    // Closes the gap in the positions, since new photos are numbered from the array's length.
    photos.forEach((photo, index) => { photo.sort = index + 1 })
    return {}
  }),
} satisfies Answers
