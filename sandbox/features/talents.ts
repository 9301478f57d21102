/*
 * Builds ranking boards of companies from fixed lists and random draws, anew for each request and
 * without storing them. The list handler returns a whole board, while rank_self builds one only to
 * find the caller's place. Both name a board by joining type, date, province and category in this
 * order, and they must keep doing so to mean the same board.
 */
import type { Answers, Call } from '../answers'
import { open } from '../answers'
import { avatarOf } from '../pictures'
import { randomOf } from '../world/random'

const names = ['橙子优选', '南枝直播', '小满好物社', '禾木食品馆', '山茶生活', '夜航电商', '番茄家居', '阿布严选', '棉花糖美妆', '周末户外', '晴天母婴', '白塔家清']
const cities = ['110100', '310100', '330100', '440100', '440300', '510100', 'null', undefined]
const fields = ['食品饮料', '服饰内衣', '美妆护肤', '母婴宠物', '家居百货', '3C数码']

/** The companies of a board; each board has its own order. */
function companiesOf(board: string, own?: Call['user']) {
  const random = randomOf(`board ${board}`)
  return Array.from({ length: 47 }, (_, index) => {
    // Names repeat after 12 entries, and a number keeps them distinct: index 12 becomes 橙子优选2店.
    const name = `${names[index % names.length]}${index < names.length ? '' : `${Math.floor(index / names.length) + 1}店`}`
    // The caller's company takes a fixed row before sorting, so its final place depends on the
    // order drawn for that row. Without a user, the row stays an ordinary company.
    const isOwn = !!own && index === 16
    return {
      id: index + 1,
      company_id: isOwn ? own.company_id : 9000 + index,
      agency_name: name,
      image: avatarOf(name),
      city: cities[index % cities.length],
      cat_list: fields.slice(0, index % 5).map(text => ({ text })),
      rank_count: random.between(1, 90),
      effect_num: `${random.between(1, 99)}w`,
      show_site: index % 3,
      burst_goods: index % 2,
      is_change: index % 7 === 6 ? 'new' : random.between(-4, 4),
      is_self: isOwn ? 1 : 0,
      order: random.between(0, 1000),
    }
  }).sort((a, b) => a.order - b.order)
}

export default {
  'GET /zevo/api/v1/rank/rank_list': open(({ user, text }) => companiesOf(['rank_type', 'rank_date', 'province', 'categoryId'].map(text).join(), user)),
  'POST /zevo/api/applet/rank/rank_self': ({ user, text }) => {
    // The row of the caller is part of any board built with a user, so the index is found; it
    // counts from 0, hence the + 1 in the text.
    const place = companiesOf([text('rankType'), text('rankDate'), '', ''].join(), user).findIndex(({ is_self }) => is_self)
    return { image: '/images/icon/rank.png', text: `您的机构当前第${place + 1}名，完善主页可提升曝光`, button: '我的主页' }
  },
  'GET /zevo/api/applet/rank/get_company_category': () => ({ id: 0 }),
} satisfies Answers
