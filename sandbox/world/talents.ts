import type { Person } from './people'
import type { World } from './world'
import { avatarOf } from '../pictures'
import { companyName } from './company'
import { randomOf } from './random'

/** Companies that others meet in the rankings; the demo company is one of them. */
const names = ['橙子优选', '南枝直播', '杭州小满优选文化传媒有限公司', '禾木食品馆', '广州山茶生活电子商务科技股份有限公司（直播部）', '夜航电商', '番茄家居', '阿布严选', '棉花糖美妆', '周末户外', '晴天母婴', '白塔家清']
const cities = ['110100', '310100', '330100', '440100', '440300', '510100', 'null', undefined]
/** What they sell. */
export const talentFields = ['食品饮料', '服饰内衣', '美妆护肤', '母婴宠物', '家居百货', '3C数码'].map((text, index) => ({ id: index + 1, text }))
const FIRST = 9000

export interface TalentCompany {
  company_id: number
  name: string
  image: string
  province?: string
  city?: string
  categories: { id: number, text: string }[]
  accounts: number
  goods: number
  ranked: number
  visits: number
}

export const talentCompanies: readonly TalentCompany[] = Array.from({ length: 47 }, (_, index) => {
  const name = `${names[index % names.length]}${index < names.length ? '' : `${Math.floor(index / names.length) + 1}店`}`
  const city = cities[index % cities.length]
  const random = randomOf(`company ${index}`)
  return {
    company_id: FIRST + index,
    name,
    image: avatarOf(name),
    city,
    province: city && city !== 'null' ? `${city.slice(0, 2)}0000` : city,
    categories: talentFields.slice(0, index % 5),
    accounts: index % 3 * 6,
    goods: index % 2 * 13,
    ranked: random.between(1, 90),
    visits: random.between(0, 2400),
  }
})

/** How the company of the one who asks shows itself. */
export const ownCompany = (world: World, { company_id }: Pick<Person, 'company_id'>): TalentCompany => {
  const name = companyName(world, company_id)
  return { company_id, name, image: avatarOf(name), province: '330000', city: '330100', categories: talentFields.filter(({ id }) => id % 4 === 1), accounts: 8, goods: 12, ranked: 16, visits: 1280 }
}
