/*
 * Checks that content types, course fields and lists are read correctly from answers of different
 * shapes.
 */
import { expect, test } from 'vitest'
import { courseItems, readCourse, sectionContentTypes } from './courses'

test.each([
  ['IMAGE, video ,audio', ['1', '3', '2']],
  [['图文', '图片'], ['1']],
  [undefined, ['2']],
  [[], ['2']],
])('a section of %o holds %o', (given, types) => {
  expect(sectionContentTypes(given)).toEqual(types)
})

test('a course is read correctly, whichever names its fields have', () => {
  // `purchased: 1` is read as false, because only a real `true` counts as bought.
  expect(readCourse({ course_id: 42, title: '选书', purchased: 1 })).toMatchObject({ id: '42', name: '选书', purchased: false, currentPriceFen: 0 })
  expect([[1], { list: [1] }, { data: [1] }, { data: { courses: [1] } }, undefined].map(answer => courseItems(answer).length)).toEqual([1, 1, 1, 1, 0])
})
