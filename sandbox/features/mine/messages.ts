/*
 * Makes up an inbox from a few fixed texts; the messages are generated anew for each request and
 * never stored. The only state is a set of user ids for each world: read_all adds the caller, and
 * both unread_count and scene_category_list look there to decide what still counts as unread.
 * Nothing takes an id out again.
 */
import type { Answers } from '../../answers'
import { takes } from '../../answers'
import { id, idOrNone, int, text } from '../../takes'
import { dateTimeOf } from '../../world/time'
import { perWorld } from '../../world/world'

const categories = [
  { id: 1, name: '订单通知', scenes: ['爆单提醒', '每日战报'] },
  { id: 2, name: '橱窗通知', scenes: ['降佣提醒', '升佣结果'] },
  { id: 3, name: '系统公告', scenes: [] },
]
const HOUR = 60 * 60 * 1000
const texts = [
  ['昨日战报', '昨日成交订单已更新，点击查看各账号表现。'],
  ['商品降佣提醒', '橱窗内有商品明日降佣，↵请及时更换高佣链接。'],
  ['双旦大促', '精选好物佣金加码中[[emoji:emoji-33-celebrate]]\r\n记得更新橱窗。'],
]
/**
 * Looked up by category id minus 1, so the order has to follow the ids in categories.
 */
const links = ['/pages/index/main', '/subpackages/packageForWorkBox/shopwindow-increase/main', '']
const readers = perWorld(() => new Set<number>())

/**
 * Category 3 has 3 messages, the others 46. The message ids depend only on category, scene and
 * position, so they stay the same between requests while the times move along with the clock.
 */
const messages = (category: number, scene: string) => Array.from({ length: category === 3 ? 3 : 46 }, (_, index) => {
  const at = Date.now() - (index + 1) * 7 * HOUR
  // The texts rotate with the category: category 1 starts at texts[1], category 3 at texts[0]. The
  // scene goes into the id only.
  return { inbox_message_id: `${category}-${scene}-${index}`, title: texts[(category + index) % 3]![0], content: texts[(category + index) % 3]![1], created_at_text: dateTimeOf(at).slice(5, 16), jumplink: links[category - 1] }
})

/**
 * Scene ids are positions counted from 1, as strings. A category that is not found has no scenes
 * and gives an empty list rather than a refusal.
 */
export default {
  'POST /api/message/v1/inbox_messages/unread_count': ({ world, user }) => readers(world).has(user.id) ? { has_unread: 0 } : { has_unread: 1, unread_count_text: '3' },
  'POST /api/message/v1/inbox_messages/scene_category_list': ({ world, user }) => ({
    items: categories.map(({ id, name }) => {
      // Scene '0' affects only the id, so the preview has the same text as the first message of
      // the list in whichever scene is opened.
      const [latest] = messages(id, '0')
      // Category 3 is always read. For the others the unread number is the category id, so 1 and 2
      // add up to the 3 that unread_count reports.
      const isRead = readers(world).has(user.id) || id === 3
      return {
        scene_category_id: id,
        scene_category_name: name,
        scene_category_icon: `/images/menu/${id + 10}.png`,
        last_title: latest!.title,
        last_content: latest!.content,
        last_display_time: latest!.created_at_text,
        has_unread: isRead ? 0 : 1,
        unread_count_text: isRead ? '' : String(id),
      }
    }),
  }),
  'POST /api/message/v1/inbox_messages/read_all': ({ world, user }) => {
    readers(world).add(user.id)
    return null
  },
  'POST /api/message/v1/inbox_messages/scene_list': takes({ scene_category_id: id }, ({ number }) =>
    ({ items: (categories.find(({ id }) => id === number('scene_category_id'))?.scenes ?? []).map((scene_name, index) => ({ scene_id: String(index + 1), scene_name })) })),
  'POST /api/message/v1/inbox_messages/message_list': takes({ page_method: 1, cursor: text, page_size: int, order_key: 'created_at', order_value: 'desc', scene_category_id: id, scene_id: idOrNone }, (call) => {
    const { list, next_cursor } = call.page(messages(call.number('scene_category_id'), call.text('scene_id')))
    return { items: list, next_cursor }
  }),
} satisfies Answers
