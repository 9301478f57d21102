import { randomOf } from './random'

export interface Goods {
  id: string
  title: string
  category: string
  shop: string
  /** Cents. */
  price: number
  /** Hundredths of a percent: what sellers get now … */
  rate: number
  /** … and what they could get. */
  bestRate: number
  sales: number
  cover: string
}

const shelves: { category: string, price: [number, number], things: string[] }[] = [
  { category: '食品', price: [990, 12_900], things: ['手工牛轧糖', '冻干草莓脆', '黑芝麻丸', '湿烤鳗鱼丝', '原味坚果礼盒', '低温酸奶块', '糯玉米真空装', '老坛酸菜粉'] },
  { category: '家居', price: [1290, 25_900], things: ['加厚法兰绒毯', '可折叠收纳箱', '免打孔置物架', '竹纤维毛巾', '恒温杯垫', '静音挂钟', '防滑浴室垫', '天然乳胶枕'] },
  { category: '女装', price: [3990, 39_900], things: ['羊毛混纺大衣', '高腰直筒裤', '灯芯绒衬衫', '碎花连衣裙', '针织开衫', '轻薄羽绒服', '百褶半身裙', '纯棉打底衫'] },
  { category: '美妆', price: [1990, 29_900], things: ['氨基酸洁面乳', '补水面膜十片装', '丝绒口红', '防晒喷雾', '眉笔三支装', '护手霜礼盒', '卸妆膏', '身体乳'] },
  { category: '母婴', price: [1590, 49_900], things: ['婴儿纯棉连体衣', '儿童保温杯', '云柔纸尿裤', '益智积木', '宝宝辅食碗', '防踢被睡袋', '磁力画板', '儿童雨衣'] },
  { category: '数码', price: [1990, 59_900], things: ['无线蓝牙耳机', '快充数据线', '桌面手机支架', '迷你投影仪', '磁吸充电宝', '降噪头戴耳机', '补光灯', '领夹麦克风'] },
]
const kinds = ['', '升级款 ', '两件装 ']
const shops = ['山海生活馆', '一间杂货', '木棉家居', '晴天优选', '南城好物', '拾光小铺', '麦田食集', '青柚旗舰店']

/** 144 products. */
export const goods: Goods[] = shelves.flatMap(({ category, price, things }) => things.flatMap(thing => kinds.map((kind, index) => {
  const random = randomOf(thing + kind)
  const rate = random.between(5, 30) * 100
  const id = `36${String(random.between(10 ** 9, 10 ** 10 - 1))}${index}`
  return {
    id,
    title: `${kind}${thing} 包邮`,
    category,
    shop: random.pick(shops),
    price: Math.round(random.between(...price) / 100) * 100 + 90,
    rate,
    bestRate: random.chance(0.35) ? rate + random.between(2, 12) * 100 : rate,
    sales: random.between(12, 86_000),
    cover: `/images/goods/${category}/${id}.png`,
  }
})))
