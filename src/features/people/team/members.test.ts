/*
 * Checks the helpers that turn a member, a role or a filled-in form into the text a page shows.
 * The tests vary single fields of a complete object, so a changed result points to the field that
 * caused it.
 */
import type { TeamMember } from './api'
import { expect, test } from 'vitest'
import { describeRole, groupPathOf, identityOf, missingIn } from './members'

const member: TeamMember = { id: 1, avatar: '', nickname: '', identity_type: 2, is_founder: 2, role_info: undefined, group_info: undefined }

test('a row shows the group\'s path, and the position of members other than the founder', () => {
  expect(groupPathOf({ ...member, group_info: { group_path: '直播组->晚场->周末' } })).toBe('直播组 > 晚场 > 周末')
  expect([groupPathOf(member), identityOf(member), identityOf({ ...member, is_founder: 1 })]).toEqual(['', '上级', ''])
  // With identity type 1, a role also named 员工 gives an empty text; 运营专员 differs, so the identity
  // 员工 is shown.
  expect(['员工', '运营专员'].map(role_name => identityOf({ ...member, identity_type: 1, role_info: { role_name } }))).toEqual(['', '员工'])
})

test('a role that sees no commission says so, even if it has a rate', () => {
  const role = { role_id: 1, role_name: '', account_role: 2, permission_list: ['选品权限'], brokerage_off: 1, brokerage_rate: 40 }
  expect(describeRole(role)).toBe('小组数据&选品权限& 佣金可见40%')
  expect(describeRole({ ...role, brokerage_off: 2 })).toBe('小组数据&选品权限& 佣金不可见')
})

// Rows with two blanks fix the order: group, nickname, phone, role. An id of 0 counts as missing.
test.each([
  [{}, undefined],
  [{ role_id: 0 }, '请选择角色'],
  [{ role_id: 0, phone: '' }, '请输入员工手机号'],
  [{ phone: '', nickname: '' }, '请输入昵称'],
  [{ nickname: '', group_id: 0 }, '请选择分组'],
])('the first missing field gives the error: %o', (blank, message) => {
  expect(missingIn({ user_id: 1, phone: '1', nickname: 'a', group_id: 1, role_id: 1, role_name: '', ...blank })).toBe(message)
})
