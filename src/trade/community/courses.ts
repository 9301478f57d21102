/*
 * Requests courses, categories and course details from the learning centre and turns the answers
 * into records with one fixed set of names. The readers share small helpers: one takes the first
 * field name that has a value, another finds the list wherever it sits, so courses, chapters and
 * sections all accept the same differences. The last part reports views of courses and sections
 * both to the back end's events and to the tracker, and gives callers nothing to wait for.
 */
import type { Read } from '@/core/requests/answer'
import { getTracker, safeTrack } from '@/core/analytics/tracker'
import { fields, listOf, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { learningEventIds } from '@/settings'
import { reportTrackEvents, unixSecondsText } from '../operator/track-events'

/**
 * Courses of the learning centre. Its service uses several names for the same field, and some answers have an extra
 * record around them.
 */
type Given = Record<string, unknown>

/**
 * The order of the names is their priority. 0 and false count as values; only a missing, null or
 * empty field passes the search on to the next name.
 */
const firstText = (given: Given, ...names: string[]) => text(names.map(name => given[name]).find(value => value !== undefined && value !== null && value !== ''))
/**
 * Falls back to an empty record, so that callers can read fields from the result without checking
 * it. A `data` that is itself a list is left to `courseItems`.
 */
const inner = (given: Given): Given => typeof given.data === 'object' && given.data && !Array.isArray(given.data) ? given.data as Given : {}

export function readCourse(value: unknown) {
  const given = fields(value)
  return {
    id: firstText(given, 'id', 'course_id'),
    name: firstText(given, 'name', 'title', 'course_name'),
    intro: firstText(given, 'intro', 'description', 'course_intro'),
    cover: firstText(given, 'cover', 'cover_url', 'course_cover'),
    categoryId: text(given.category_id),
    categoryName: text(given.category_name),
    originalPriceFen: number(given.original_price_fen),
    currentPriceFen: number(given.current_price_fen),
    purchased: given.purchased === true,
    totalSectionCount: number(given.total_section_count),
    graphicSectionCount: number(given.graphic_section_count),
    videoSectionCount: number(given.video_section_count),
  }
}
export type Course = Read<typeof readCourse>

/** Finds the list in an answer, at any place. */
export function courseItems(answer: unknown): unknown[] {
  if (Array.isArray(answer))
    return answer
  // For some courses this is a text.
  if (typeof answer !== 'object' || !answer)
    return []
  const given = fields(answer)
  const data = inner(given)
  // The first array wins, even an empty one: `{ list: [], data: [1] }` gives no items. Without any
  // array the result is an empty list, so callers can map it directly.
  return [given.list, given.courses, given.data, data.list, data.courses].find(Array.isArray) ?? []
}

interface CourseQuery { categoryId?: string, cursor?: string, pageSize?: number, ids?: readonly string[] }

/**
 * An empty category, cursor or list of ids is left out of the payload instead of being sent empty.
 */
export const listCourses = ({ categoryId, cursor, pageSize = 10, ids = [] }: CourseQuery = {}): Promise<{ list: Course[], next_cursor: string }> => requestV3({
  url: '/api/study_center/v1/course/list',
  method: 'POST',
  payload: { page_size: pageSize, ...categoryId && { category_id: categoryId }, ...cursor && { cursor }, ...ids.length && { ids } },
  read: (value) => {
    // A bare array has no fields for a cursor, so the cursor is then looked up in an empty record.
    const given = Array.isArray(value) ? {} : fields(value ?? {})
    return {
      list: listOf(readCourse)(courseItems(value)),
      next_cursor: firstText(given, 'cursor', 'next_cursor') || firstText(inner(given), 'cursor', 'next_cursor'),
    }
  },
})

const category = record({ category_id: text, category_name: text })
export const listCourseCategories = (): Promise<{ id: string, name: string }[]> => requestV3({
  url: '/api/study_center/v1/category/list',
  read: (value) => {
    const given = fields(value ?? {})
    // The inner record is used only if `tabs` is missing or null at the top; an empty list there
    // is final.
    return listOf(category)(given.tabs ?? inner(given).tabs).map(({ category_id, category_name }) => ({ id: category_id, name: category_name }))
  },
})

// --- A course with its sections ---------------------------------------------------------------

/** 1 picture, 2 text, 3 video. */
const contentTypes: Readonly<Record<string, string>> = { 1: '1', image: '1', img: '1', 图片: '1', 图文: '1', 3: '3', video: '3', 视频: '3' }

export function sectionContentTypes(value: unknown): string[] {
  const given = Array.isArray(value) ? value : String(value ?? '').split(',')
  // Spaces and capitals don't matter, and anything unknown counts as text: "IMAGE, video ,audio"
  // gives 1, 3 and 2. A missing value becomes one empty entry and so also 2.
  const types = given.map(type => contentTypes[String(type).trim().toLowerCase()] ?? '2')
  // Repeated types are merged in the order of their first appearance. Only an empty array needs
  // the fallback here.
  return types.length ? [...new Set(types)] : ['2']
}

function section(value: unknown) {
  const given = fields(value)
  return {
    id: firstText(given, 'id', 'section_id'),
    name: firstText(given, 'name', 'title', 'section_name'),
    /** True: the section can be opened only after buying the course. */
    isLocked: given.access_status === 'COURSE_ACCESS_STATUS_LOCKED',
    contentTypes: sectionContentTypes(given.content_types ?? given.content_type ?? given.type),
  }
}
export type CourseSection = Read<typeof section>

/** A section without a chapter gets a chapter of its own. */
function chapter(value: unknown, place: number) {
  const given = fields(value)
  // `node_type` is read only if `item_type` has no value. The section's id and name also serve as
  // those of its chapter.
  if (['2', 'section'].includes(firstText(given, 'item_type', 'node_type'))) {
    const only = section(given)
    return { id: only.id, name: only.name, isSection: true, sections: [only] }
  }
  // `place` counts from 0, so a third chapter without id and name gets the id "chapter-2" and the
  // name "第3章".
  return {
    id: text(given.id) || `chapter-${place}`,
    name: firstText(given, 'name', 'title') || `第${place + 1}章`,
    isSection: false,
    sections: courseItems(given.children ?? given.sections).map(section),
  }
}

export const getCourseDetail = (id: string) => requestV3({
  url: '/api/study_center/v1/course/detail',
  payload: { id },
  read: (value) => {
    const whole = fields(value)
    // The details may be in `data` or directly in the answer; the course itself may be in `card`,
    // in `course` or among the details. The status and the introduction are looked for in the
    // details first, then in `course`.
    const given = fields(whole.data ?? whole)
    const own = fields(given.course ?? {})
    const course = readCourse(given.card ?? given.course ?? given)
    const status = firstText(given, 'display_status') || firstText(own, 'display_status')
    // A course without a status counts as on sale; only a status that reads as the number 0 takes
    // it off sale.
    return {
      course: { ...course, categoryName: text(given.title) || course.categoryName },
      /** HTML. */
      introduction: (firstText(given, 'course_introduction') || firstText(own, 'course_introduction')).trim(),
      customerServiceId: text(given.customer_service_id) || '0',
      isOnSale: status === '' || Number(status) !== 0,
      chapters: courseItems(given.catalog ?? given.content ?? given.chapters).map(chapter),
    }
  },
})
export type CourseDetail = Awaited<ReturnType<typeof getCourseDetail>>

// --- Course views -----------------------------------------------------------------------------

export const reportLearningEvent = (event_id: string | undefined, data_id = ''): void => {
  // A failed report is swallowed, so that it can't disturb the page; without an event id nothing
  // is sent.
  if (event_id)
    void reportTrackEvents([{ event_id, event_time: unixSecondsText(), data_id }]).catch(() => {})
}

/** `entry`: the page from which the course was opened. */
export function trackCourseView(course_id: string, entry: 'learning_center_home' | 'course_detail' | 'promotion_task'): void {
  reportLearningEvent(learningEventIds.course, course_id)
  safeTrack(getTracker(), 'view_course', { course_id, entry })
}

/**
 * The section's id comes first here. Both ids are strings, so the compiler won't notice if they
 * are swapped.
 */
export function trackSectionView(section_id: string, course_id: string): void {
  reportLearningEvent(learningEventIds.section, section_id)
  safeTrack(getTracker(), 'view_section', { course_id, section_id })
}
