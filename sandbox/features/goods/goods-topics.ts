/*
 * Builds the topics once, when the module loads, by pairing the goods' categories with the ideas,
 * and answers the endpoints that list and open them. The collection list narrows topics by
 * category and title, while the split, base info and product endpoints find a single one through
 * topicOf. The position of an idea matters beyond its own row: it becomes part of the topic's id
 * and decides the banner, the sale date and the rebate. Only the joined companies come from the
 * request's world.
 */
import type { Answers, Call } from '../../answers'
import type { Goods } from '../../world/goods'
import { open, takes } from '../../answers'
import { flag, id, int, text, words } from '../../takes'
import { goods } from '../../world/goods'
import { goodsRecord } from '../../world/goods-record'
import { goodsFilter } from './goods'
import { joined } from './goods-home'

/**
 * Prices are in hundredths of a yuan and rates in hundredths of a percent, so 10_000 is 100元 and
 * 2000 is 20%. The last idea fits nothing, which gives every category an empty topic.
 */
const ideas: [title: string, subtitle: string, fits: (product: Goods) => boolean][] = [
  ['高佣好物', '佣金率20%起，好卖又好赚', ({ bestRate }) => bestRate >= 2000],
  ['带货激励专场', '出单另得金币', ({ coins }) => coins > 0],
  ['百元以内的日常之选，直播间里最容易成交的那些小东西', '', ({ price }) => price < 10_000],
  ['大家都在卖', '近30天销量靠前', ({ sales }) => sales > 2000],
  ['新店开张', '只在这里', () => false],
]
/**
 * A position in ideas, so it must move along with the row it points to.
 */
const REBATE = 1

const categories = [...new Map(goods.map(({ category }) => [category.id, category.name]))]
/**
 * Category 3 with the idea at position 2 gets the id 302. Ids stay distinct as long as there are
 * at most 100 ideas.
 */
const topics = categories.flatMap(([category, name]) => ideas.map(([title, sub_title, fits], idea) => ({
  id: category * 100 + idea,
  category,
  idea,
  title: `${name}·${title}`,
  sub_title,
  products: goods.filter(product => product.category.id === category && fits(product)),
})))
/**
 * An unknown id gets the first topic instead of an error.
 */
const topicOf = ({ number }: Pick<Call, 'number'>) => topics.find(({ id }) => id === number('product_focus_id')) ?? topics[0]!

/** The parts of a topic: all goods, cheap ones and the others. */
const splits = [
  { id: 1, title: '精选', has: () => true },
  { id: 2, title: '50元以下', has: ({ price }: Goods) => price < 5000 },
  { id: 3, title: '50元以上', has: ({ price }: Goods) => price >= 5000 },
]

export default {
  'GET /zevo/v1/product_focus/get_product_focus_cagetory_list': open(() => categories.map(([category_id, category_name]) => ({ category_id, category_name }))),
  'GET /zevo/v2/product_focus/get_product_focus_collection_list': takes({ page: int, paginate: int, title: words, category_id: text }, open(({ text, number, page }) => page(topics
    .filter(({ category, title }) => category === number('category_id') && title.includes(text('title')))
    .map(({ id, title, sub_title, products }) => ({ id, title, sub_title, goods: products.slice(0, 6).map(goodsRecord) }))))),

  'GET /zevo/v1/product_focus/get_product_focus_split_list': takes({ product_focus_id: id }, open(call => topicOf(call).products.length > 5 ? splits.map(({ id, title }) => ({ id, title })) : [])),
  'GET /zevo/v1/product_focus/get_base_info': takes({ product_focus_id: id, terminal: 'applet' }, open((call) => {
    const { id, idea, title } = topicOf(call)
    return { title, on_sale_at: idea ? '' : '12月20日 10:00 上新', banner: idea === 2 ? '' : `/images/banner/theme-${id}.png` }
  })),
  'POST /zevo/v1/product_focus/report_focus_view_record': takes({ product_focus_id: id }, open(() => null)),
  'GET /zevo/v1/product_focus/get_wechat_product_focus_product_list': takes({ ...goodsFilter, page: int, paginate: int, 'next_page?': flag, product_focus_id: id, product_focus_split_id: text, order_num_format_short: 1 }, open((call) => {
    const { text, number, user, world } = call
    const { id, idea, products } = topicOf(call)
    const order = text('order_key') === 'order_num_24h' ? 'order_num_1d' : text('order_key')
    // Sorts by the record's field of that name. Without such a field the last six characters of
    // the product's id give a fixed order. Higher values come first, unless order_value is 'asc',
    // which flips the sign.
    const value = (product: Goods) => Number((goodsRecord(product) as Record<string, unknown>)[order] ?? product.id.slice(-6))
    const isJoined = !!user && joined(world).has(user.company_id)
    return {
      ...call.page(products
        .filter(product => product.title.includes(text('q'))
          && (!number('product_focus_split_id') || splits.find(({ id }) => id === number('product_focus_split_id'))?.has(product))
          && (!number('is_sample') || goodsRecord(product).is_sample)
          && (!number('has_material_tag') || goodsRecord(product).has_material_tag))
        .sort((a, b) => (value(b) - value(a)) * (text('order_value') === 'asc' ? -1 : 1))
        .map(product => ({ ...goodsRecord(product), product_focus_id: id }))),
      is_rebate_pallet: idea === REBATE,
      rebate_participation: { is_eligible: !!user?.company_id, is_joined: isJoined, can_confirm: !!user?.company_id && !isJoined },
    }
  })),
} satisfies Answers
