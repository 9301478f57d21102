// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { kocApplicationPageUrl } from './application-pages'
import { kocApplication, kocApplicationDetail, reviewReason } from './koc-application'

// Names count only with their full prefix. What can't be read becomes -1, a state that no branch
// matches, while null becomes 0.
test.each<[string, object, number]>([
  ['a full name', { state: 'KOC_APPLICATION_STATE_WAIT_BIND' }, 2],
  ['a number', { state: 2 }, 2],
  ['a digit in a text', { state: '2' }, 2],
  ['a name of later days', { state: 'KOC_APPLICATION_STATE_ON_HOLIDAY' }, -1],
  ['a bare name', { state: 'WAIT_BIND' }, -1],
  ['nothing', {}, -1],
  ['null', { state: null }, 0],
])('a state can come as %s', (_, sent, state) => {
  expect(kocApplication(sent).state).toBe(state)
})

test('a detail contains only the fields that were sent, and reviews give their reason', () => {
  const { latest_reviews: [review] = [], ...rest } = kocApplicationDetail({
    latest_reviews: [{ type: 'KOC_REVIEW_TYPE_IP', result: 'KOC_REVIEW_RESULT_REJECTED', reason_codes: ['粉丝不足', '类目不符'], remark: '其他' }],
  })
  expect(rest).toEqual({})
  expect(review).toMatchObject({ type: 2, result: 2 })
  // Looks for the key itself, since `toEqual` above doesn't tell a missing key from one set to
  // undefined.
  expect(review).not.toHaveProperty('score')
  // The codes win over the remark, which is used only when there are none, as in the next line.
  expect(reviewReason(review!)).toBe('粉丝不足、类目不符')
  expect(reviewReason({ reason_codes: [], remark: '其他' })).toBe('其他')
})

// State 4 has no page of its own and, like the unknown -1, leads to the list. The & in the id must
// be encoded, or the id would end after the a.
test.each([
  [14, 'koc-four-piece/main?applicationId=a%26b'],
  [7, 'ip-bind/main?apply_id=a%26b'],
  [12, 'apply-authorization/main?applicationId=a%26b'],
  [4, 'apply-progress/main?apply_id=a%26b'],
  [-1, 'apply-progress/main?apply_id=a%26b'],
])('an application in state %i continues at %s', (state, address) => {
  expect(kocApplicationPageUrl({ state, application_id: 'a&b' })).toBe(`/subpackages/packageForLiveSlice/${address}`)
})
