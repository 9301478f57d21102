import type { Answers } from '../answers'
import { open } from '../answers'

const province_list = { 330000: '浙江省', 440000: '广东省', 510000: '四川省' }
const city_list = {
  330100: '杭州市',
  330200: '宁波市',
  330700: '金华市',
  440100: '广州市',
  440300: '深圳市',
  440600: '佛山市',
  510100: '成都市',
  510700: '绵阳市',
}
const county_list = { 330106: '西湖区', 330108: '滨江区', 330782: '义乌市', 440106: '天河区', 440305: '南山区', 510104: '锦江区' }

export default {
  /** Keeps what a poster shows; the poster's page asks for it by the key. */
  'GET /api/user/v1/activity/params_encode': () => ({ key: 'k1' }),
  'GET /images/json/location_map.json': open(() => Response.json({ province_list, city_list, county_list })),
} satisfies Answers
