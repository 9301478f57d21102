import type { Read } from '@/core/requests/answer'
import type { Course } from '@/trade/community/courses'
import { fields, listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { courseItems, readCourse } from '@/trade/community/courses'
import { parseRichText } from '@/ui/media/rich-text'

const isShown = (value: unknown) => value === true || String(value) === '1' || value === 'true'

/** Empty when the operator hides them. */
export const listFeaturedCourses = (): Promise<Course[]> => requestV3({
  url: '/api/study_center/v1/course/featured_list',
  read: (value) => {
    const given = fields(value ?? {})
    const shown = given.show ?? (given.data as Record<string, unknown> | undefined)?.show
    return isShown(shown) ? listOf(readCourse)(courseItems(value)) : []
  },
})

// --- A section --------------------------------------------------------------------------------

/** Videos in the text have their own player, which would ignore the limits of the course. */
function withoutVideos(html: string): string {
  const body = parseRichText(html)
  body.querySelectorAll('video, [data-w-e-type="video"]').forEach(video => video.remove())
  return body.textContent?.trim() || body.querySelector('img[src]') ? body.innerHTML : ''
}

const mark = record({ id: text, name: text, start_second: (value: unknown) => value === undefined || value === '' ? Number.NaN : Number(value) })
/** A mark in a section's video; `start` is in seconds. */
export interface SectionMark { id: string, name: string, start: number }

export const getSectionDetail = (id: string) => requestV3({
  url: '/api/study_center/v1/section/detail',
  payload: { id },
  read: (value) => {
    const whole = fields(value ?? {})
    const given = fields(whole.data ?? whole)
    const isLocked = given.access_status === 'COURSE_ACCESS_STATUS_LOCKED'
    const open = (value: unknown) => isLocked ? '' : text(value)
    const isVideo = given.content_asset_type === 'CONTENT_ASSET_TYPE_VIDEO' && !!open(given.video_url)
    return {
      id: text(given.id || given.section_id),
      name: text(given.name || given.title || given.section_name),
      isLocked,
      /** HTML. */
      content: isVideo ? withoutVideos(open(given.content)) : open(given.content),
      isVideo,
      videoUrl: open(given.video_url),
      poster: open(given.video_cover_url),
      /** The user can't jump in the video, or change its speed. */
      disableSeek: !!given.disable_seek,
      disableSpeed: !!given.disable_speed,
      marks: (isLocked ? [] : listOf(mark)(given.segments))
        .filter(({ id, name, start_second }) => id && name && start_second >= 0 && Number.isFinite(start_second))
        .map(({ id, name, start_second: start }): SectionMark => ({ id, name, start }))
        .sort((a, b) => a.start - b.start),
    }
  },
})
export type SectionDetail = Awaited<ReturnType<typeof getSectionDetail>>

// --- What the user has bought -----------------------------------------------------------------

const order = record({ pay_order_id: text, amount_fen: number, course: readCourse })
export type CourseOrder = Read<typeof order>
export const listCourseOrders = (page: number) => requestV3({
  url: '/api/study_center/v1/course_order/list',
  method: 'POST',
  payload: { page, page_size: 10 },
  read: record({ list: listOf(order), total: number }),
})

/** Whether the order is completed and the user owns the course. */
export const isOrderDone = async (pay_order_id: string) => {
  const { order_status, purchased } = await requestV3({
    url: '/api/study_center/v1/course_order/status',
    payload: { pay_order_id },
    read: record({ order_status: text, purchased: Boolean }),
  })
  return order_status === 'COURSE_ORDER_STATUS_COMPLETED' && purchased
}

/** The adviser of a course. `source` is always 1 here, also for positions with which other pages send 2. */
export const getCourseCustomerService = (id: string) => requestV3({
  url: '/api/user_center/v1/customer_service_position/get_customer_service',
  payload: { id, source: 1 },
  read: patchOf({ qrcode_url: text }),
})
