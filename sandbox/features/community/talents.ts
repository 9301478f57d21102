/*
 * Answers the ranking boards, company pages, visitor lists and contact requests of the talent
 * area. Most data comes from a shared, fixed list of companies, which the handlers sort, slice and
 * reshape but do not change. The world's own companies are looked up first and take their figures
 * from ownCompany. Company pages also read the editable profile from profileOf, so edits made
 * there show up here.
 */
import type { Answers, Call } from '../../answers'
import type { Given } from '../../given'
import type { TalentCompany } from '../../world/talents'
import { open, refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { id, idOrNone, int, text } from '../../takes'
import { randomOf } from '../../world/random'
import { ownCompany, talentCompanies, talentFields } from '../../world/talents'
import { profileOf } from './rank-profile'

/** The companies of a board; each board has its own order. */
function boardOf(world: Call['world'], board: string, own?: Call['user']) {
  // The generator is made from the board's text, which joins the rank type, date, province and
  // category with commas. The handlers for the list and for the user's own place must build this
  // text alike, or they would use different boards.
  const random = randomOf(`board ${board}`)
  return talentCompanies.map((company, index) => {
    // The user's company takes over slot 16 of the list instead of being added, so the board keeps
    // its length. Without a user or company the original entry stays.
    const isOwn = !!own?.company_id && index === 16
    const { company_id, name, image, city, categories, ranked, visits, accounts, goods } = isOwn ? ownCompany(world, own) : company
    // The random draws happen in the order of these fields, so moving or adding one shifts all
    // later values. How many are drawn depends on the index and not on the user, so replacing slot
    // 16 does not disturb the order. The id is the slot before sorting; the place on the board is
    // the position in the result.
    return {
      id: index + 1,
      company_id,
      agency_name: name,
      image,
      city,
      cat_list: categories,
      rank_count: ranked,
      effect_num: visits,
      show_site: accounts,
      burst_goods: goods,
      is_change: index % 7 === 6 ? 'new' : random.between(-4, 4),
      is_self: isOwn ? 1 : 0,
      order: random.between(0, 1000),
    }
  }).sort((a, b) => a.order - b.order)
}

/** The rankings' data of users without a company. */
const nobody: TalentCompany = { company_id: 0, name: '', image: '', categories: [], accounts: 0, goods: 0, ranked: 0, visits: 0 }
/**
 * Finds the figures of a company by id. Id 0 from a user without a company gives the empty record,
 * so their own page works instead of failing.
 */
function companyOf({ world, user }: Pick<Call, 'world'> & Partial<Pick<Call, 'user'>>, id: number): TalentCompany {
  if (!id && user?.company_id === 0)
    return nobody
  // The world's companies come before the shared list, and an id in neither is refused with 404.
  return world.companies.some(company => company.id === id)
    ? ownCompany(world, { company_id: id })
    : talentCompanies.find(({ company_id }) => company_id === id) ?? refuse(404, '用户不存在')
}

/**
 * Gives the value to sort by for each accepted key. The two products serve for ordering alone and
 * are not shown: 3 goods and 10 rankings score 30 for pay_amount.
 */
const sorts: Partial<Record<string, (company: TalentCompany) => number>> = {
  rank_num: ({ ranked }) => ranked,
  burst_num: ({ goods }) => goods,
  visit_num: ({ visits }) => visits,
  pay_amount: ({ goods, ranked }) => goods * ranked,
  follower_count: ({ accounts, visits }) => accounts * visits,
}
const sorted = (companies: readonly TalentCompany[], key: string) =>
  [...companies].sort((a, b) => (sorts[key]?.(b) ?? 0) - (sorts[key]?.(a) ?? 0))

/**
 * These are the accepted values for orderBy. created_at has no entry in sorts, so it leaves the
 * companies in the order given.
 */
const visitorOrders = ['created_at', 'rank_num', 'burst_num', 'visit_num']
/** The visitors and contacts of the company. */
function visitorsOf(companies: readonly TalentCompany[], { text, page }: Given) {
  // Sorting comes before paging, so the order holds across pages.
  const { list, has_more } = page(sorted(companies, text('orderBy')))
  // The index counts within the page, so the first two rows of any page are marked new and every
  // fourth row, beginning with the first, has rank_num 0.
  return {
    data: list.map(({ company_id, name, image, accounts, goods, ranked, visits }, index) => ({
      company_id,
      image,
      agency_name: name,
      has_talent_site: accounts,
      has_burst_goods: goods,
      burst_num: goods * 940,
      rank_num: index % 4 ? ranked : 0,
      visit_num: visits,
      is_new: index < 2 ? 1 : 0,
      created_at: '2026-05-30 18:20:00',
    })),
    next_page: has_more,
  }
}

/** The boards where most companies of the demo stood. */
const boards: Record<number, string> = { 13: '抖音销售榜', 14: '快手销售榜', 15: '抖音类目榜', 17: '全网地域榜' }

/**
 * The optional province and category of rank_list become the last two parts of the board's text.
 * The user is optional there, and without one no row is marked as the user's own.
 */
export default {
  'GET /zevo/api/v1/rank/rank_list': takes({ rank_type: int, rank_date: text, 'province?': text, 'categoryId?': text }, open(({ world, user, text }) => boardOf(world, ['rank_type', 'rank_date', 'province', 'categoryId'].map(text).join(), user))),
  'POST /zevo/api/applet/rank/rank_self': takes({ rankType: int, rankDate: text }, ({ world, user, text }) => {
    // Since the board is sorted already, the index of the user's row is the place counted from 0,
    // and 1 is added for the text.
    const place = boardOf(world, [text('rankType'), text('rankDate'), '', ''].join(), user).findIndex(({ is_self }) => is_self)
    return { image: '/images/icon/rank.png', text: `您的机构当前第${place + 1}名，完善主页可提升曝光`, button: '我的主页' }
  }),
  'GET /zevo/api/applet/rank/get_company_category': () => ({ id: 0 }),

  'POST /zevo/api/v1/rank/look_user_info': takes({ companyId: idOrNone, 'rankType?': idOrNone }, open(({ world, user, number }) => {
    const company = companyOf({ world, user }, number('companyId'))
    const isOwn = user?.company_id === company.company_id
    // People looking at their own company use their own record. For another company the profile is
    // read through its person in charge, and companies that have no such person get no profile.
    const head = isOwn ? user : world.people.find(({ company_id, role_name }) => company_id === company.company_id && role_name === '公司负责人')
    // Reading a profile for the first time also creates and stores it, so this lookup can add an
    // entry to the world.
    const profile = head && profileOf({ world, user: head })
    // The group belongs to the person who is looking, not to the company being looked at.
    const group = world.groups.find(({ id }) => id === user?.group_id)
    // A profile wins even where it is empty. Province and city test for the profile itself, so one
    // without an area shows no place instead of falling back to the company's. Name and
    // description use ??, which keeps an empty text and falls back only without a profile.
    return {
      image: company.image,
      agency_name: profile?.name ?? company.name,
      province: profile ? profile.area?.province : company.province,
      city: profile ? profile.area?.city : company.city,
      identity_desc: profile?.self_desc ?? `${company.name}，专注${company.categories[0]?.text ?? '好物'}，欢迎商家带样品来谈`,
      cat_list: company.categories,
      rank_count_info: { company_id: company.company_id, rank_type: '上榜次数', count: company.ranked },
      burst_count: company.goods * 940,
      stay_days: 412,
      effect: company.visits,
      new_visitor_count: isOwn && company.visits ? 3 : 0,
      is_self: isOwn ? 1 : 0,
      other_phone: profile ? profile.other_phone : company.company_id % 2 ? '13800000000' : '',
      button_name: '获取微信',
      group_data: group && { group_name: group.name, user_up_name: world.people.find(({ id }) => id === group.leader)?.nickname },
    }
  })),
  'POST /zevo/api/applet/rank/visitor_record': takes({ companyId: idOrNone, rankType: id }, () => null),
  'GET /zevo/api/v1/personal/get_recommend_company': open(() => ({
    data: talentCompanies.slice(20, 25).map(({ company_id, image, name, city, categories, ranked, visits, accounts, goods }) =>
      ({ company_id, image, name, city, cat_list: categories, rank_num: ranked, visit_num: visits, site_is_show: accounts, burst_is_show: goods })),
    is_show: 0,
  })),
  'POST /api/user/v1/company_charm/look': takes({ company_id: id }, open(({ number }) =>
    ({ list: number('company_id') % 2 ? [1, 2, 3, 4].map(id => ({ id, img: `/images/banner/company-${id}.png` })) : [] }))),

  // Companies with an even id show their contact at once, the others only after an introduction.
  'POST /zevo/api/applet/rank/check_num': takes({ companyId: id, rankType: idOrNone, contactType: int }, ({ number }) => number('companyId') % 2
    ? refuse(2000, '', { info: [{ id: 1, introduce: '您好，我们有三个家居号，想和您长期合作' }, { id: 2, introduce: '您好，看到您常上榜，想请教选品' }], num: 0 })
    : { other_wechat: 'talent_wechat', other_phone: '13800000000' }),
  'POST /zevo/api/applet/rank/contact_other': takes({ companyId: id, rankType: idOrNone, contactType: int, introduceId: id, introduce: text }, () => ({ other_wechat: 'talent_wechat', other_phone: '13800000000' })),

  'GET /zevo/api/v1/rank/label_user_list': takes({ agency_type: -1, expert_area: -1, page_method: 1, order_value: 'desc', order_key: text, has_burst_goods: int, has_talent_site: int, city: int, cat: int, page: int, paginate: int }, open(({ number, text, page }) => {
    // A value of -1 means no preference, so the filter passes any company.
    const wanted = (name: string, value: number) => number(name) === -1 || number(name) === value
    // Math.sign turns a count into 0 or 1 to match the request: 5 accounts become 1 and pass
    // has_talent_site 1, while 0 accounts pass 0. A category matches when it is any of the
    // company's own. All filters run before paging, so pages are full.
    const { list, has_more } = page(sorted(talentCompanies, text('order_key')).filter(company =>
      wanted('city', Number(company.city)) && (number('cat') === -1 || company.categories.some(({ id }) => id === number('cat')))
      && wanted('has_talent_site', Math.sign(company.accounts)) && wanted('has_burst_goods', Math.sign(company.goods))))
    // The site and burst lists tell just whether there is something: one empty object if the count
    // is above 0, otherwise an empty list.
    return {
      list: list.map(({ company_id, image, name, province, city, categories, ranked, visits, accounts, goods }) => ({
        company_id,
        image,
        name,
        province,
        city,
        category: categories.map(({ text }) => ({ name: text })),
        rank_num: ranked,
        visit_num: visits,
        site: accounts ? [{}] : [],
        burst: goods ? [{}] : [],
      })),
      has_more,
    }
  })),
  'POST /zevo/api/applet/rank/check_user_info': takes({ company_id: idOrNone }, ({ user, number }) => ({ is_self: number('company_id') === user.company_id ? 1 : 0 })),
  'POST /zevo/api/v1/rank/check_visitor_record': takes({ orderBy: visitorOrders, companyId: idOrNone, page: int, paginate: int }, call => visitorsOf(call.number('companyId') ? talentCompanies.slice(0, 32) : [], call)),
  'POST /zevo/api/v1/rank/get_contact_list': takes({ orderBy: visitorOrders, page: int, paginate: int, listType: [1, 2] }, (call) => {
    // A user without a company gets the same answer shape with no rows, and no notice.
    if (!call.user.company_id)
      return visitorsOf([], call)
    // List type 2 covers five companies and adds a notice, while type 1 covers the next four. The
    // two slices do not overlap.
    return call.number('listType') === 2
      ? { ...visitorsOf(talentCompanies.slice(3, 8), call), notice_status: 1, notice_msg: '完善机构主页，查看全部联系过您的机构' }
      : visitorsOf(talentCompanies.slice(8, 12), call)
  }),

  'POST /zevo/api/v1/rank/my_rank_list_total': takes({ company_id: idOrNone }, (call) => {
    const { image, name, city, ranked } = companyOf(call, call.number('company_id'))
    // The city can be the text "null", which is shown as empty. Days are half the rankings rounded
    // up, so 7 give 4. The best place of 3 matches the lowest rank_number that my_rank_list
    // produces.
    return { image, name, city: city === 'null' ? '' : city, total_num: ranked, days: Math.ceil(ranked / 2), min_num: ranked ? 3 : 0 }
  }),
  'POST /zevo/api/applet/rank/my_rank_list': takes({ company_id: idOrNone, rankType: int, page: int, paginate: int }, ({ world, user, number, page }) => {
    const { ranked } = companyOf({ world, user }, number('company_id'))
    // Each board gets fewer rows than the one before: with 12 rankings they have 6, 4, 3 and 3.
    // Boards that were not asked for become empty lists instead of being filtered out first, so a
    // board keeps its place and row count either way. A rankType of 0 asks for all. Object keys
    // are strings, hence Number(board). Date.UTC accepts days below 1 and moves into the month
    // before, and reading the date back in UTC keeps time zones from shifting it.
    const rows = Object.entries(boards).flatMap(([board, rank_type_name], place) => number('rankType') && number('rankType') !== Number(board)
      ? []
      : Array.from({ length: Math.ceil(ranked / (place + 2)) }, (_, day) => ({
          rank_type_name,
          rank_date: new Date(Date.UTC(2026, 4, 30 - day)).toISOString().slice(0, 10),
          rank_number: day % 9 + 3,
        })))
    const { list, has_more } = page(rows)
    return { data: list, next_page: has_more }
  }),

  'GET /zevo/api/v1/site/get_site': takes({ index: text, site_id: id }, open(({ world, text }) => {
    // The id arrives as text and account ids are numbers, so they are compared as text.
    const known = world.accounts.find(({ id }) => String(id) === text('site_id'))
    // An unknown id still gets an answer. Its name is made from the id, so the name and the avatar
    // built from it stay the same on each call.
    const nick_name = known?.nickname ?? `南枝好物${text('site_id')}`
    return {
      avatar_url: avatarOf(nick_name),
      nick_name,
      with_fusion_shop_entry: true,
      type: 1,
      home_url: `https://v.douyin.com/${text('site_id')}/`,
      douyin_unique_id: `talent${text('site_id')}`,
      signature: known ? '每天一道家常菜' : '',
      total_favorited: '128.4w',
      following_count: 86,
      follower_count: known?.followers ?? 52_300,
      aweme_count: 317,
    }
  })),
  'GET /api/douyin_account/v1/account/rand_quality_account': open(() => ({
    list: Array.from({ length: 4 }, (_, index) => {
      // Each position draws from its own range, such as 2000 to 2899 for index 2, so the four ids
      // in one answer cannot be equal.
      const id = Math.floor(Math.random() * 900) + index * 1000
      // The remainder keeps the index within the list for any id. Two accounts may therefore land
      // on the same company, and the id in the avatar's text tells them apart.
      const company = talentCompanies[id % talentCompanies.length]!
      return {
        company: { company_id: company.company_id },
        account: { site_info_id: id, avatar_url: avatarOf(`${company.name}${id}`), nick_name: `${company.name}的小店`, format_total_favorited: '36.2w', format_follower_count: '4.1w' },
      }
    }),
  })),
  'GET /zevo/v1/common/get_goods_list_filter': takes({ field: 'category' }, open(() => [{ list: talentFields.map(({ id, text }) => ({ key: id, value: text })) }])),
} satisfies Answers
