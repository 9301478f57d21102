/*
 * Answers the study centre's requests from a course list built once at load, with ids "1" to "12".
 * Purchases are the state kept per world; prices, sections and lock status are worked out on
 * request from the course and its buyer. Lists turn courses into cards, and the detail and section
 * calls go through one section builder, so a section has the same id, type and lock in both. The
 * user may be absent in the browsing calls and is then looked up as user 0.
 */
import type { Answers, Call } from '../../answers'
import { open, refuse, takes } from '../../answers'
import { id, int, listOf, text } from '../../takes'
import { perWorld } from '../../world/world'

const names = ['从零开始做小说推广：选书、口播、剪辑一次讲清楚', '关键词怎么起', '橱窗升佣三步走', '短视频脚本写作', '直播间话术入门', '投流基础', '账号定位与选品', '家居类目实操', '食品类目实操', '剪辑进阶', '合规带货必修课', '团队管理']
const categories = [{ category_id: 'c1', category_name: '小说推广' }, { category_id: 'c2', category_name: '短视频带货' }, { category_id: 'c3', category_name: '直播' }]

/**
 * Parity sets the price: index 0 (id "1") costs 990 fen and index 1 (id "2") is free. The section
 * counts must agree with sectionOf, where places 0, 2, 4 and 6 are graphic and 1, 3 and 5 are
 * video, which makes 4 and 3 out of 7.
 */
const courses = names.map((name, index) => ({
  id: String(index + 1),
  name,
  intro: index % 3 ? '七天跑通第一条爆款' : '',
  cover: `/images/cover/course-${index + 1}.png`,
  ...categories[index % categories.length],
  original_price_fen: index % 2 ? 0 : 19_900,
  current_price_fen: index % 2 ? 0 : 990,
  total_section_count: 7,
  graphic_section_count: 4,
  video_section_count: 3,
}))

/** The courses that each user has paid for. Payment happens in the mini-program, so here opening it counts as paying. */
const ordersOf = perWorld(() => new Map<number, string[]>())
/**
 * A buyer without an entry counts as owning course "3", which is a priced one, so there is an
 * unlocked paid course and a filled order list from the start.
 */
const paidBy = ({ world, user }: Pick<Call, 'world'> & { user?: Call['user'] }) => ordersOf(world).get(user?.id ?? 0) ?? ['3']
/**
 * Callers use the result without a check, because an unknown id ends in the 404 refusal.
 */
const named = (id: string) => courses.find(course => course.id === id) ?? refuse(404, '课程不存在')
const cardOf = (call: Parameters<typeof paidBy>[0], course: typeof courses[number]) => ({ ...course, purchased: paidBy(call).includes(course.id) })

const sectionNames = ['认识平台规则', '选品的四个标准', '拍摄前的准备', '十五秒脚本模板', '剪辑实操', '发布与复盘']
/**
 * A free course is open throughout, and place 0 is open for everybody. For course "1" at 990 fen,
 * places 1 to 6 stay locked until its id is among the paid ones.
 */
const isOpen = (call: Parameters<typeof paidBy>[0], course: typeof courses[number], place: number) => !course.current_price_fen || place === 0 || paidBy(call).includes(course.id)

/**
 * The place runs from 0 to 6. Place 0 is the introduction and has no entry in sectionNames, so
 * place 1 reads entry 0 and place 6 reads entry 5.
 */
function sectionOf(call: Parameters<typeof paidBy>[0], course: typeof courses[number], place: number) {
  return {
    id: `${course.id}-${place}`,
    name: place ? sectionNames[place - 1] : '课程导学',
    content_type: place % 2 ? 'video' : '图文',
    access_status: isOpen(call, course, place) ? 'COURSE_ACCESS_STATUS_OPEN' : 'COURSE_ACCESS_STATUS_LOCKED',
  }
}

export default {
  'GET /api/study_center/v1/course/featured_list': open(call => ({ show: 1, list: courses.slice(0, 6).map(course => cardOf(call, course)) })),
  'GET /api/study_center/v1/category/list': open(() => ({ tabs: categories })),
  'POST /api/study_center/v1/course/list': takes({ page_size: int, 'category_id?': id, 'cursor?': text, 'ids?': listOf(id) }, open((call) => {
    // Course ids are strings and includes compares strictly, so the requested ids are made strings
    // first.
    const ids = call.list('ids').map(String)
    // An empty id list or category sets no limit, and both limits apply when both are given.
    // Filtering comes before paging so that the cursor counts matching courses.
    const { list, next_cursor } = call.page(courses.filter(({ id, category_id }) =>
      (!ids.length || ids.includes(id)) && (!call.text('category_id') || category_id === call.text('category_id'))))
    return { list: list.map(course => cardOf(call, course)), cursor: next_cursor }
  })),
  'GET /api/study_center/v1/course/detail': takes({ id }, open((call) => {
    const course = named(call.text('id'))
    const at = (place: number) => sectionOf(call, course, place)
    // The catalog shows three shapes of entry: a bare section, a named chapter and a chapter
    // without a name. Together they hold places 0 to 6 once, in order.
    return {
      card: cardOf(call, course),
      display_status: 1,
      customer_service_id: 301,
      course_introduction: '<p>适合想把短视频带货做成副业的新手。</p>',
      catalog: [{ item_type: '2', ...at(0) }, { id: 'a', name: '基础', children: [at(1), at(2), at(3)] }, { children: [at(4), at(5), at(6)] }],
    }
  })),
  'GET /api/study_center/v1/section/detail': takes({ id }, open((call) => {
    // This undoes the id made in sectionOf: "3-2" gives course "3" and place 2. An id without a
    // dash leaves the place empty, which Number turns into 0, the introduction.
    const [courseId = '', place = ''] = call.text('id').split('-')
    const course = named(courseId)
    const section = sectionOf(call, course, Number(place))
    const isVideo = section.content_type === 'video'
    return {
      ...section,
      content: `<p>这一节讲<b>${section.name}</b>，看完可以直接照做。</p><p><img src="/images/banner/course-section.png"></p><p><a href="/pages/tools/main?from=course">打开工具箱</a></p><p><a href="https://study.example/notes">课堂笔记</a></p><ul><li>准备样品</li><li>写好脚本</li></ul>`,
      content_asset_type: isVideo ? 'CONTENT_ASSET_TYPE_VIDEO' : 'CONTENT_ASSET_TYPE_TEXT',
      video_url: isVideo ? '/images/video/course.mp4' : '',
      video_cover_url: '/images/banner/course-video.png',
      segments: isVideo ? [{ id: 1, name: '开场', start_second: 0 }, { id: 2, name: '示范', start_second: 1 }, { id: 3, name: '总结', start_second: 2 }] : [],
    }
  })),
  'POST /api/study_center/v1/course_order/list': takes({ page: int, page_size: int }, (call) => {
    // The orders are derived from the paid ids, and one id without a course makes the whole list
    // fail with 404.
    const { list, total } = call.page(paidBy(call).map(named))
    return {
      list: list.map(({ id, name, cover, total_section_count, graphic_section_count, video_section_count }) => ({
        pay_order_id: `2026052900${id}`,
        amount_fen: 990,
        course: { course_id: id, name, cover_url: cover, total_section_count, graphic_section_count, video_section_count },
      })),
      total,
    }
  }),
  'GET /api/study_center/v1/course_order/status': takes({ pay_order_id: id }, () => ({ order_status: 'COURSE_ORDER_STATUS_COMPLETED', purchased: true })),
} satisfies Answers
