/*
 * Offers video ideas for products, one for each of the goods, as a list to filter and as single
 * details. The ideas are made once when the module loads and then shared by all requests, so
 * handlers must not change or reorder them.
 */
import type { Answers } from '../../answers'
import type { Goods } from '../../world/goods'
import { open, refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { id, int } from '../../takes'
import { goods } from '../../world/goods'
import { randomOf } from '../../world/random'

const HOUR = 3600
const authors = ['橙子的厨房', '阿木爱分享', '小满家的日常', '一个名字特别特别长的好物推荐官']

/**
 * The order counts are scaled from the day's sales: 10 a day give 60 for the week and 240 for the
 * month.
 */
function idea({ id, cover, title, sales, category }: Goods, index: number) {
  const random = randomOf(`idea ${id}`)
  const nickname = random.pick(authors)
  return {
    id: 9100 + index,
    video_title: `${title}，用过的都说好 #好物分享`,
    video_cover: cover,
    video_url: `/images/ideas/${index}.mp4`,
    old_video_url: `https://www.douyin.com/video/74${id.slice(-12)}`,
    video_duration: random.between(9, 90),
    publish_time: Math.floor(Date.now() / 1000) - random.between(1, 30 * 24) * HOUR,
    avatar: avatarOf(nickname),
    nickname,
    digg_count: random.between(800, 240_000),
    product_order_num_1d: sales,
    product_order_num_7d: sales * 6,
    product_order_num_30d: sales * 24,
    product_id: id,
    product_title: title,
    category: category.id,
  }
}
/**
 * The publish times count back from this moment, not from the request. Ids follow the position in
 * goods, starting at 9100.
 */
const ideas = goods.map(idea)

export default {
  'POST /api/creative_assistant/v1/tools/creative_inspiration_list': takes({ category_id: int, page_size: int, page: int, sort_type: int, start_publish_time: int, end_publish_time: int }, open((call) => {
    const [from, to, category, sort] = ['start_publish_time', 'end_publish_time', 'category_id', 'sort_type'].map(call.number) as [number, number, number, number]
    // Sort types above 3 go by orders of the day, the others by likes.
    const order = sort > 3 ? 'product_order_num_1d' : 'digg_count'
    // The filter makes a new array, so sorting in place leaves the shared ideas in order. Both
    // time bounds are inclusive and in seconds, and category 0 means all categories.
    return call.page(ideas
      .filter(({ publish_time, category: own }) => publish_time >= from && publish_time <= to && (!category || own === category))
      .sort((a, b) => b[order] - a[order]))
  })),
  'POST /api/creative_assistant/v1/tools/creative_inspiration_detail': takes({ id }, open(({ number }) => ({ detail: ideas.find(({ id }) => id === number('id')) ?? refuse(404, '视频不存在') }))),
} satisfies Answers
