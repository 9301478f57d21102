/*
 * Builds the demo catalogue once, when the module loads: the shelves are multiplied out into
 * products, one for each thing in each size, with figures drawn from seeded random numbers, so
 * that they come out the same in each run. Showcases are then picked from that catalogue when an
 * account is first asked for, and kept. Orders, materials and live streams point to these same
 * product objects, so a change to one of them shows everywhere.
 */
import { randomOf } from './random'

/**
 * One object stands for a shop, and all products that it sells share it. Scores run from 430 to
 * 500, that is 4.30 to 5.00 points.
 */
export interface Shop {
  id: number
  name: string
  /** Hundredths of a point. */
  score: number
}

/**
 * Sets and `includes` elsewhere compare products by reference, so pass these objects on and don't
 * copy them.
 */
export interface Goods {
  /** The platforms' id. */
  id: string
  /** The selection library's id of the goods in its promotion. */
  activityGoodsId: string
  /**
   * Starts with the first two characters of the shop's name and ends with the size.
   */
  title: string
  /** What it is, without the brand and the praise of the title. */
  kind: string
  /**
   * The id is the shelf's position plus 1, so moving a shelf renumbers the categories.
   */
  category: { id: number, name: string }
  shop: Shop
  /** Cents. */
  price: number
  /** Hundredths of a percent: what sellers get now … */
  rate: number
  /** … what they could get … */
  bestRate: number
  /** … and what they get for sales that an advertisement brought; 0 when there is none. */
  adRate: number
  /** The merchant will soon pay less. */
  isCutSoon: boolean
  /** Paid to the seller on top, for each sale. */
  coins: number
  /** By all sellers. */
  sales: number
  cover: string
}

/** A product's name, its praise, and its lowest and highest price in yuan. */
type Thing = [name: string, praise: string, lowest: number, highest: number]

/**
 * The position of a shelf, a thing and a size goes into the product's ids and its cover path, so
 * add new entries at the end. A shelf has room for 100 things and a thing for 10 sizes before
 * numbers collide.
 */
const shelves: { name: string, picture: string, sizes: string[], shops: string[], things: Thing[] }[] = [
  { name: '食品', picture: 'food', sizes: ['250g', '500g', '家庭装1kg'], shops: ['麦田食集', '山海小食铺', '禾木粮仓'], things: [
    ['手工牛轧糖', '花生奶香软糯不粘牙', 16, 49],
    ['冻干草莓脆', '整颗无添加儿童零食', 19, 69],
    ['黑芝麻丸', '九蒸九晒独立小包', 29, 99],
    ['海苔肉松卷', '酥脆咸香办公室零食', 15, 45],
    ['原味坚果礼盒', '每日混合果仁送礼', 39, 129],
    ['糯玉米真空装', '现摘现煮早餐代餐', 19, 59],
    ['老坛酸菜粉', '酸辣开胃免煮速食', 12, 39],
    ['桂花藕粉', '手工切片冲泡即食', 25, 79],
    ['低糖全麦面包', '整箱早餐欧包', 18, 49],
    ['高山红心柚', '现摘现发皮薄多汁', 22, 59],
  ] },
  { name: '家居', picture: 'home', sizes: ['单件', '两件装', '四件套'], shops: ['木棉家居', '一间杂货', '白屿生活馆'], things: [
    ['加厚法兰绒毯', '午睡盖毯不掉毛', 29, 119],
    ['可折叠收纳箱', '衣服玩具整理神器', 19, 79],
    ['免打孔置物架', '厨房浴室壁挂沥水', 15, 69],
    ['竹纤维毛巾', '吸水柔软不掉毛', 12, 49],
    ['恒温杯垫', '三档调温办公室暖杯', 35, 89],
    ['静音挂钟', '客厅简约免打孔', 29, 99],
    ['防滑浴室垫', '吸盘按摩老人儿童', 16, 45],
    ['天然乳胶枕', '护颈透气成人枕芯', 59, 199],
    ['手持挂烫机', '家用小型便携熨斗', 69, 259],
    ['感应小夜灯', '人体感应充电走廊', 12, 59],
  ] },
  { name: '女装', picture: 'clothes', sizes: ['S-M', 'L-XL', '2XL-3XL'], shops: ['南枝衣橱', '云禾女装', '拾光小铺'], things: [
    ['羊毛混纺大衣', '中长款宽松显瘦', 199, 599],
    ['高腰直筒裤', '垂感百搭小个子', 49, 129],
    ['灯芯绒衬衫', '复古叠穿外套', 59, 149],
    ['碎花连衣裙', '收腰法式茶歇裙', 69, 199],
    ['针织开衫', '软糯薄款空调衫', 49, 159],
    ['轻薄羽绒服', '短款立领可收纳', 129, 399],
    ['百褶半身裙', '高腰垂坠显腿长', 45, 129],
    ['纯棉打底衫', '圆领长袖不起球', 29, 89],
    ['加绒卫衣', '连帽宽松学生款', 59, 159],
    ['防晒冰丝外套', '轻薄透气可调帽檐', 39, 119],
  ] },
  { name: '美妆', picture: 'beauty', sizes: ['正装', '两支装', '礼盒装'], shops: ['青柚美妆', '半山花房', '晴天优选'], things: [
    ['氨基酸洁面乳', '温和控油不紧绷', 29, 89],
    ['补水面膜', '玻尿酸保湿十片装', 19, 99],
    ['丝绒口红', '显白不沾杯持久', 29, 129],
    ['防晒喷雾', '清爽不黏腻户外', 35, 99],
    ['极细眉笔', '防水防汗不晕染', 15, 49],
    ['护手霜礼盒', '滋润留香便携六支', 25, 89],
    ['卸妆膏', '温和乳化不糊眼', 39, 119],
    ['香氛身体乳', '秋冬保湿持久留香', 29, 99],
    ['蓬松洗发水', '控油去屑细软塌', 35, 109],
    ['美妆蛋套装', '干湿两用不吃粉', 12, 39],
  ] },
  { name: '母婴', picture: 'baby', sizes: ['小号', '中号', '大号'], shops: ['小满母婴', '豆芽童品', '月牙湾母婴'], things: [
    ['婴儿纯棉连体衣', '无骨缝制四季哈衣', 29, 89],
    ['儿童保温杯', '带吸管幼儿园水壶', 39, 129],
    ['云柔纸尿裤', '超薄干爽透气整箱', 49, 169],
    ['大颗粒积木', '益智拼装早教玩具', 39, 199],
    ['宝宝辅食碗', '吸盘硅胶防摔餐具', 19, 69],
    ['防踢被睡袋', '恒温分腿四季通用', 69, 199],
    ['磁力画板', '彩色大号可擦写', 25, 79],
    ['儿童雨衣', '带书包位小学生', 29, 89],
    ['护脊书包', '减负大容量轻便', 79, 259],
    ['安抚玩偶', '可啃咬陪睡毛绒', 19, 69],
  ] },
  { name: '数码', picture: 'digital', sizes: ['标准版', '升级版', '旗舰版'], shops: ['星野数码', '纸飞机数码', '北岸配件'], things: [
    ['无线蓝牙耳机', '半入耳长续航降噪', 59, 259],
    ['快充数据线', '编织耐拉三合一', 12, 45],
    ['桌面手机支架', '折叠升降直播追剧', 15, 59],
    ['迷你投影仪', '家用卧室高清便携', 199, 899],
    ['磁吸充电宝', '小巧快充可上飞机', 59, 199],
    ['降噪头戴耳机', '重低音学习办公', 99, 399],
    ['直播补光灯', '美颜柔光落地三脚架', 39, 159],
    ['领夹麦克风', '一拖二降噪收音', 49, 229],
    ['机械键盘', '热插拔静音红轴', 99, 299],
    ['智能手环', '血氧睡眠监测防水', 79, 249],
  ] },
  { name: '运动户外', picture: 'sport', sizes: ['单人款', '双人款', '家庭款'], shops: ['野径户外', '晨跑研究所', '山谷营地'], things: [
    ['加厚瑜伽垫', '防滑静音健身垫', 35, 119],
    ['速开帐篷', '防雨防晒公园野餐', 99, 359],
    ['折叠露营椅', '轻便靠背承重好', 39, 149],
    ['计数跳绳', '无绳有绳两用', 15, 49],
    ['保温冷藏箱', '车载户外保鲜', 69, 259],
    ['筋膜枪', '深层放松静音按摩', 89, 299],
    ['速干运动套装', '透气跑步两件套', 59, 169],
    ['防水登山包', '大容量减负徒步', 79, 269],
    ['野餐垫', '防潮加厚可机洗', 25, 89],
    ['运动水壶', '大容量耐高温', 19, 69],
  ] },
  { name: '日用', picture: 'daily', sizes: ['一提', '两提', '整箱'], shops: ['南城好物', '日常研究社', '白塔日化'], things: [
    ['竹浆抽纸', '加厚柔韧母婴可用', 19, 69],
    ['洗衣凝珠', '持久留香除菌除螨', 25, 89],
    ['厨房油污净', '免拆洗去重油', 15, 49],
    ['一次性洗脸巾', '加厚棉柔干湿两用', 12, 59],
    ['免手洗平板拖把', '刮水拖一拖净', 39, 129],
    ['抽绳垃圾袋', '加厚不漏家用', 9, 39],
    ['除湿袋', '衣柜可挂吸潮防霉', 12, 45],
    ['电动牙刷', '软毛声波情侣款', 49, 199],
    ['驱蚊液套装', '无香婴儿可用', 19, 59],
    ['密封保鲜盒', '冰箱收纳食品级', 19, 79],
  ] },
]

/**
 * Shop ids count on across the shelves, from 5001 to 5024. The name is the key, so two shops of
 * the same name would become one.
 */
const shopsByName = new Map(shelves.flatMap(shelf => shelf.shops).map((name, index): [string, Shop] =>
  [name, { id: 5001 + index, name, score: randomOf(name).between(430, 500) }]))

/** 240 products. */
export const goods: Goods[] = shelves.flatMap(({ name, picture, sizes, shops, things }, shelf) =>
  things.flatMap(([thing, praise, lowest, highest], row) => sizes.map((size, step) => {
    // Seeded by name and size, so a product keeps its figures when others are added or moved. The
    // draws below depend on their order: one more in between changes all that follow in this
    // product.
    const random = randomOf(thing + size)
    // Unique in the catalogue: the third shelf's fifth thing in its second size gets 2 * 1000 + 4
    // * 10 + 1 = 2041.
    const number = shelf * 1000 + row * 10 + step
    // Always found, because the map was filled from the same shelves.
    const shop = shopsByName.get(random.pick(shops))!
    // 500 to 3000 in whole percents, that is 5 % to 30 %.
    const rate = random.between(5, 30) * 100
    // The id ends in 1000 + number, four digits that keep it unique whatever the random part is.
    // The price range is split evenly among the sizes, so a bigger one never costs less: for 16 to
    // 49 yuan, the second of three sizes and a draw of 0.5 give 16 + 33 * 1.5 / 3 = 32.5, rounded
    // to 33, less 10 cents: 3290. Sales spread evenly over the powers of ten from 10 to 99,999, so
    // a draw of 0.5 gives 1000.
    return {
      id: `36${random.between(10 ** 9, 10 ** 10 - 1)}${1000 + number}`,
      activityGoodsId: String(410_000 + number),
      title: `${shop.name.slice(0, 2)}${thing}${praise} ${size}`,
      kind: thing,
      category: { id: shelf + 1, name },
      shop,
      price: Math.round(lowest + (highest - lowest) * (step + random.next()) / sizes.length) * 100 - 10,
      rate,
      bestRate: random.chance(0.35) ? rate + random.between(2, 12) * 100 : rate,
      adRate: random.chance(0.3) ? random.between(2, 10) * 100 : 0,
      isCutSoon: random.chance(0.04),
      coins: random.chance(0.25) ? random.between(1, 20) * 5 : 0,
      sales: Math.floor(10 ** (1 + random.next() * 4)),
      cover: `/images/goods/${picture}/${number}.png`,
    }
  })))

/**
 * By account id, and shared by all worlds; what a world changes is kept apart from it.
 */
const showcases = new Map<number, Goods[]>()

/** The products in an account's showcase at the start, the best-selling first. */
export function showcaseOf(account: number): Goods[] {
  // The draw is seeded by account and product, so each product has its own chance of 30 %, about
  // 72 of the 240. `filter` makes a new array, which is why sorting it leaves the catalogue's
  // order alone.
  const showcase = showcases.get(account)
    ?? goods.filter(product => randomOf(`${account} ${product.id}`).chance(0.3)).sort((a, b) => b.sales - a.sales)
  showcases.set(account, showcase)
  // The cached array itself, so callers must copy it before they change or sort it. Orders favour
  // its front, which makes the best-selling products sell most here too.
  return showcase
}
