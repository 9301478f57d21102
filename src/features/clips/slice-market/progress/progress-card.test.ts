// @vitest-environment jsdom
import type { ProgressCard } from './progress-card'
import { expect, test } from 'vitest'
import { isOpenable } from './four-piece'
import { actionOf, factsOf, progressCard, reasonOf, reviewNews, statusOf } from './progress-card'

/**
 * Extra fields are spread last, so a case can override what progressCard built. Unless it does,
 * auth_type is 1, which stands for an account bound in the app.
 */
const card = (state: number, more: Partial<ProgressCard> = {}): ProgressCard =>
  ({ ...progressCard({ state, current_action: 0, application_id: '7' }, []), auth_type: 1, ...more })

/**
 * It carries both reason codes and a remark, while the expected reason names just the two codes.
 */
const refusal = (type: number) => [{ type, result: 2, reason_codes: ['粉丝不足', '类目不符'], remark: '其他' }]

test.each([
  [13, 2, '驳回待修改', '驳回原因：粉丝不足、类目不符'],
  [14, 3, '驳回待修改', '驳回原因：粉丝不足、类目不符'],
  // A review of another kind.
  [14, 2, '待提交四件套', ''],
  // The user has sent it again since.
  [15, 3, '待审核', ''],
])('in state %i, a refused review of type %i reads %s', (state, type, label, reason) => {
  const refused = card(state, reviewNews(state, refusal(type)))
  expect(statusOf(refused).label).toBe(label)
  expect(reasonOf(refused)).toBe(reason)
})

// State 4 drops 绑定期限 when auth_type is 2, but state 8 keeps it, because the boundHere list of that
// fact leaves state 8 out.
test.each<[number, Partial<ProgressCard>, string[]]>([
  [4, { auth_type: 2 }, ['绑定时间', '分成比例']],
  [4, {}, ['绑定时间', '分成比例', '绑定期限']],
  [8, { auth_type: 2 }, ['绑定时间', '分成比例', '绑定期限']],
  [3, {}, ['驳回时间']],
  [13, {}, []],
])('a card in state %i shows the facts for that state', (state, more, labels) => {
  expect(factsOf(card(state, more)).map(({ label }) => label)).toEqual(labels)
})

// The rows with an expired account pin the order of the checks in actionOf: in state 2 the account
// has to be repaired first, in state 13 it isn't looked at.
test.each<[string, number, Partial<ProgressCard>, string | undefined]>([
  ['is bound here', 2, {}, 'follow'],
  ['is bound by others', 2, { auth_type: 2 }, 'service'],
  ['waits for others', 7, { auth_type: 2 }, undefined],
  ['needs its account first', 2, { api_author_info: { is_expires3: 1 } }, 'repair'],
  ['has an account without a home page', 6, { api_author_info: { author_id: '0' } }, 'repair'],
  ['has an account whose 0 was left out', 6, { api_author_info: { is_expires3: 2 } }, 'repair'],
  ['has no data of its account', 6, { api_author_info: {} }, 'follow'],
  ['is under review, whatever its account', 13, { api_author_info: { is_expires3: 1 } }, 'follow'],
  ['is over', 5, {}, undefined],
  ['is in an unknown state', -1, {}, undefined],
])('an application that %s leads on', (_, state, more, action) => {
  expect(actionOf(card(state, more))).toBe(action)
})

// Both records have a remark, and the one of the application wins; created_at exists just in the
// older record and survives the merge.
test('data from the newer half of the service comes first', () => {
  const applies = [{ id: '7', created_at: 1, remark: '旧' }]
  expect(progressCard({ state: 3, current_action: 0, application_id: '7', remark: '新' }, applies)).toMatchObject({ created_at: 1, remark: '新' })
})

// The ending has to be followed by the end of the address, a ? or a #, so .xlsxx fails while
// .XLSX?v=2 passes. A relative address is refused even with the right ending and kind.
test.each([
  ['https://files.example/a.XLSX?v=2', 1, true],
  ['http://files.example/a.xls', 1, true],
  ['https://files.example/a.xlsx', 2, false],
  ['https://files.example/a.xlsxx', 1, false],
  ['/a.xlsx', 1, false],
])('%s of kind %i can be opened: %s', (material_url, link_type, openable) => {
  expect(isOpenable({ material_url, link_type })).toBe(openable)
})
