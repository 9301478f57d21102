/*
 * Serves the feedback a user has sent: creating, updating, reading one entry and paging through
 * the list. The entries live in one array for each world, seeded with 26 rows and shared by its
 * users, so each read or update first narrows it to the caller's own rows. New entries go in at
 * the front, which keeps the array newest first without sorting.
 */
import type { Answers, Call } from '../../answers'
import { refuse, takes } from '../../answers'
import { id, int, listOf, text, words } from '../../takes'
import { DAY } from '../../world/time'
import { perWorld } from '../../world/world'

interface Feedback {
  id: number
  user_id: number
  feedback_type: number
  content: string
  contact_phone: string
  media_list: unknown[]
  /** 1 pending, 2 in progress, 3 done. */
  status: 1 | 2 | 3
  handle_result: string
  created_at: number
}

const texts = [
  '橱窗里升佣之后的商品，希望可以按预估收益排序，现在要一个一个点开看',
  '昨天下午开始，快手账号的订单一直没有同步，重新授权之后还是一样',
  '提现页面的字太小',
  '有达人盗用我们的素材带货，附上对方主页的截图和视频，请核实处理',
  '建议增加夜间模式',
]
const results = ['', '', '感谢反馈，新版本已支持跟随系统字号，请更新后查看。']

/**
 * Ids run from 100 down to 75 while the times go back 2.2 days a row from 0.1 days ago, so a
 * higher id is always newer. Index 0 is pending, index 1 in progress, the rest done.
 */
const all = perWorld(() => Array.from({ length: 26 }, (_, index): Feedback => ({
  id: 100 - index,
  user_id: 1001,
  feedback_type: index % 5 + 1,
  content: texts[index % 5]!,
  contact_phone: index % 2 ? '13800000001' : '',
  media_list: index % 5 === 3 ? [{ media_type: 1, url: '/images/goods/food/feedback.png' }, { media_type: 2, url: '/images/uploads/evidence.mp4' }] : [],
  status: index < 1 ? 1 : index < 2 ? 2 : 3,
  handle_result: results[index % 3]!,
  created_at: Math.floor((Date.now() - (index * 2.2 + 0.1) * DAY) / 1000),
})))
const feedbackOf = ({ world, user }: Call) => all(world).filter(({ user_id }) => user_id === user.id)
/**
 * Someone else's id gets the same 404 as an id that does not exist, because the search covers the
 * caller's rows only.
 */
const chosen = (call: Call) => feedbackOf(call).find(({ id }) => id === call.number('id')) ?? refuse(404, '反馈不存在')

/**
 * Builds a new object from the four editable fields, so an update cannot overwrite id, owner,
 * status or time.
 */
function contentOf({ number, text, records }: Call) {
  if (text('content').length < 5)
    refuse(5003, '描述至少5个字')
  return { feedback_type: number('feedback_type'), content: text('content'), contact_phone: text('contact_phone'), media_list: records('media_list').map(item => ({ media_type: item.number('media_type'), url: item.text('url') })) }
}

// --- What they take --------------------------------------------------------------------------
const content = { feedback_type: int, content: words, contact_phone: text, media_list: listOf({ media_type: int, url: text }) }

export default {
  'POST /api/user/v1/feedback/create': takes(content, (call) => {
    const feedback = all(call.world)
    // The length is read before the insertion: with the 26 seeded rows the first new id is 127,
    // then 128. This stays unique only while no rows are removed.
    feedback.unshift({ id: 101 + feedback.length, user_id: call.user.id, ...contentOf(call), status: 1, handle_result: '', created_at: Math.floor(Date.now() / 1000) })
  }),
  'POST /api/user/v1/feedback/update': takes({ ...content, id }, (call) => {
    const feedback = chosen(call)
    if (feedback.status !== 1)
      refuse(5004, '反馈已在处理中')
    // The arguments are evaluated first, so a refusal for short content leaves the stored row as
    // it was.
    Object.assign(feedback, contentOf(call))
  }),
  'GET /api/user/v1/feedback/detail': takes({ id }, chosen),
  'POST /api/user/v1/feedback/list': takes({ cursor: text, page_size: int }, (call) => {
    const { list, next_cursor } = call.page(feedbackOf(call))
    // Each row is copied before the summary of at most 20 characters is added, so the stored entry
    // does not gain that field.
    return { list: list.map(row => ({ ...row, content_summary: row.content.slice(0, 20) })), next_cursor }
  }),
} satisfies Answers
