/*
 * Serves the region data for the address form and keeps the delivery addresses of the users. The
 * nested table of regions is turned once into a tree with full codes, from which both location
 * files are answered. The addresses live in one array per world and are changed in place. The
 * endpoints reach them through `addressesOf` or `chosen`, which limit them to the user's own, and
 * adding and editing share `save`.
 */
import type { Answers, Call } from '../../answers'
import { open, refuse, takes } from '../../answers'
import { id, text, words } from '../../takes'
import { perWorld } from '../../world/world'

// --- Regions ----------------------------------------------------------------------------------

const regions: Record<string, Record<string, string[]>> = {
  '11 北京市': { '01 北京市': ['01 东城区', '05 朝阳区', '08 海淀区'] },
  '33 浙江省': { '01 杭州市': ['06 西湖区', '08 滨江区', '10 余杭区'], '02 宁波市': ['03 海曙区', '12 鄞州区'], '07 金华市': ['02 婺城区', '82 义乌市'] },
  '44 广东省': { '01 广州市': ['06 天河区', '13 番禺区'], '03 深圳市': ['05 南山区', '06 宝安区'], '06 佛山市': ['04 禅城区', '05 南海区'], '19 东莞市': [], '51 潮州市': ['02 湘桥区', '03 潮安区'] },
  '51 四川省': { '01 成都市': ['04 锦江区', '07 武侯区'], '07 绵阳市': ['03 涪城区'] },
}
/**
 * Splits at the space, so a region's name must not contain one.
 */
const named = (entry: string) => entry.split(' ') as [digits: string, name: string]

/**
 * Codes are put together from two digits per level, filled up with zeros: 33 gives 330000 for the
 * province, 01 below it 330100 for the city, and 06 below that 330106 for the district.
 */
const provinces = Object.entries(regions).map(([province, cities]) => {
  const [first, label] = named(province)
  return {
    label,
    value: `${first}0000`,
    children: Object.entries(cities).map(([city, counties]) => {
      const [second, label] = named(city)
      // A city without districts, such as 东莞市, gets an empty `counties` array.
      return { label, value: `${first}${second}00`, counties: counties.map(named).map(([third, label]) => ({ label, value: first + second + third })) }
    }),
  }
})
const cities = provinces.flatMap(({ children }) => children)
/**
 * Turns places into a map from code to name, for example 330100 to 杭州市.
 */
const namesOf = (places: { label: string, value: string }[]) => Object.fromEntries(places.map(({ label, value }) => [value, label]))

// --- Addresses --------------------------------------------------------------------------------

const fields = ['contact_name', 'contact_phone', 'province', 'city', 'district', 'address', 'code'] as const
/**
 * The texts follow from `fields`, which also drives the check and the copying in `save`; a name
 * added there takes part in all three.
 */
type Address = Record<typeof fields[number], string> & { id: number, user_id: number, is_default: number }

/**
 * The function builds a new array for each world, so changes in one world don't show in another.
 */
const all = perWorld<Address[]>(() => [
  { id: 1, user_id: 1001, contact_name: '程橙', contact_phone: '13800000001', province: '浙江省', city: '杭州市', district: '西湖区', address: '文三路 90 号 3 幢 502 室', code: '330000,330100,330106', is_default: 1 },
  { id: 2, user_id: 1001, contact_name: '橙子优选仓库', contact_phone: '13800000002', province: '浙江省', city: '金华市', district: '义乌市', address: '国际商贸城五区 86 号门二楼仓库（样品请放前台，周日不收货）', code: '330000,330700,330782', is_default: 0 },
])
const addressesOf = ({ world, user }: Call) => all(world).filter(address => address.user_id === user.id)
/**
 * Searching among the user's own addresses means that someone else's id is refused just like an
 * unknown one.
 */
const chosen = (call: Call) => addressesOf(call).find(({ id }) => id === call.number('id')) ?? refuse(5701, '地址不存在')

/**
 * Compares by identity, so `chosen` must be the stored object and not a copy. The user's other
 * addresses lose the mark in the same pass.
 */
function makeDefault(call: Call, chosen: Address) {
  for (const address of addressesOf(call))
    address.is_default = Number(address === chosen)
}

/** Adds or changes an address. Some cities have no districts. */
function save(call: Call, known?: Address) {
  // The check comes before any change, so a refused request leaves the list as it was.
  if (fields.some(field => field !== 'district' && !call.text(field)))
    refuse(5702, '请填写完整的收货地址')
  const addresses = all(call.world)
  // The 0 covers an empty list, where the first id becomes 1; with ids 1 and 2 present the next is
  // 3.
  const address = known ?? { id: Math.max(0, ...addresses.map(({ id }) => id)) + 1, user_id: call.user.id } as Address
  if (!known)
    addresses.push(address)
  // The mark is cleared first and set again below if requested. Editing the default address
  // without `is_default` therefore leaves the user without a default.
  Object.assign(address, Object.fromEntries(fields.map(field => [field, call.text(field)])), { is_default: 0 })
  // A new address must already be in the list here, because `makeDefault` walks through the stored
  // addresses.
  if (call.number('is_default'))
    makeDefault(call, address)
  // The app shows this text to the user.
  return Response.json({ code: 1000, msg: '保存成功', data: null })
}

// --- What they take --------------------------------------------------------------------------
const address = { 'user_id?': id, contact_name: words, contact_phone: text, province: text, city: text, district: text, address: words, code: text, is_default: [0, 1] }

/**
 * The default info is built from the user's own name and phone, not from the stored addresses.
 */
export default {
  'GET /images/json/location_map.json': open(() => Response.json({
    province_list: namesOf(provinces),
    city_list: namesOf(cities),
    county_list: namesOf(cities.flatMap(({ counties }) => counties)),
  })),
  'GET /images/json/location_province_city.json': open(() => Response.json({ data: provinces })),

  'GET /zevo/v1/address/address_list': takes({ 'paginate?': '100', 'page?': '1', 'page_method?': '2' }, call => ({ list: addressesOf(call) })),
  'GET /zevo/v1/address/get_address_default_info': ({ user }) => ({ contact_name: user.nickname, contact_phone: user.phone, is_default: 1 }),
  'POST /zevo/v1/address/address_add': takes(address, call => save(call)),
  'POST /zevo/v1/address/address_edit': takes({ ...address, id }, call => save(call, chosen(call))),
  'POST /zevo/v1/address/address_edit_default': takes({ id }, call => makeDefault(call, chosen(call))),
  'POST /zevo/v1/address/address_delete': takes({ id }, (call) => {
    const addresses = all(call.world)
    // `chosen` refuses an unknown id before `splice` runs. Otherwise `indexOf` could give -1, and
    // `splice` would remove the last address.
    addresses.splice(addresses.indexOf(chosen(call)), 1)
  }),
} satisfies Answers
