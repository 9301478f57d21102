/*
 * Builds the addresses of the learning centre's pages and opens them. A course page needs an id;
 * without one the user only sees a message.
 */
import { showToast } from '@/runtime/feedback'
import { push } from '@/runtime/navigation'
import { buildQuery } from '@/runtime/query'

export const learningCenterPaths = {
  home: '/subpackages/packageForLearningCenter/home/main',
  course: '/subpackages/packageForLearningCenter/course/main',
  section: '/subpackages/packageForLearningCenter/section/main',
}

/** Opens a page with those parameters that have a value. */
export function navigateWithQuery(path: string, params: Record<string, string | number | undefined>) {
  // An empty text becomes undefined, the same as a parameter that wasn't given; a 0 is kept.
  const query = buildQuery(Object.fromEntries(Object.entries(params).map(([name, value]) => [name, value === '' ? undefined : value])))
  return push(query ? `${path}?${query}` : path)
}

export function openCourse(courseId: string | number | undefined, categoryName = '', { trackReported = false } = {}): void {
  // An id of 0 or an empty text counts as missing, too.
  if (!courseId)
    return showToast('课程信息缺失')
  void navigateWithQuery(learningCenterPaths.course, { id: courseId, categoryName, trackReported: trackReported ? 1 : undefined })
}
