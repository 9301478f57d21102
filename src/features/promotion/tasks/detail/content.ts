import type { ContentModule, ProjectDetail } from '../project'
import type { Course } from '@/trade/community/courses'
import { listCourses } from '@/trade/community/courses'

type Category = ProjectDetail['detail_config']['categories'][number]
export type Courses = ReadonlyMap<string, Course>

const AT_ONCE = 100
const idsOf = ({ course }: ContentModule) => course?.course_ids.filter(Boolean) ?? []

/** All courses that a project's content names. */
export async function loadCourses(categories: readonly Category[]): Promise<Courses> {
  const ids = [...new Set(categories.flatMap(({ modules }) => modules.flatMap(idsOf)))]
  const chunks = Array.from({ length: Math.ceil(ids.length / AT_ONCE) }, (_, place) => ids.slice(place * AT_ONCE, (place + 1) * AT_ONCE))
  const answers = await Promise.all(chunks.map(ids => listCourses({ ids, pageSize: ids.length })))
  return new Map(answers.flatMap(({ list }) => list.map(course => [course.id, course])))
}

export const coursesOf = (module: ContentModule, courses: Courses): Course[] => idsOf(module).flatMap(id => courses.get(id) ?? [])

/** Leaves out modules whose courses no longer exist, and categories that are empty then. */
export function shownContent(categories: readonly Category[], courses: Courses | undefined): { category: Category, modules: ContentModule[] }[] {
  const isShown = (module: ContentModule) => !module.course || (idsOf(module).length > 0 && (!courses || coursesOf(module, courses).length > 0))
  return categories.map(category => ({ category, modules: category.modules.filter(isShown) })).filter(({ modules }) => modules.length)
}
