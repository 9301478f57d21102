/*
 * Checks the account form's rules as tables of platform, change and expected message, where an
 * empty message means the form can be saved. The last test compares the update built for five
 * platforms.
 */
import { expect, test } from 'vitest'
import { accountProblem, updateOf } from './account-form'

const form = { unique_id: '123', nick_name: '橙子', avatar_url: '', follower_count: '' }

test.each([
  [3, {}, ''],
  [3, { nick_name: ' ' }, '请填写账号ID和账号名称'],
  [3, { follower_count: '1.5' }, '请输入非负整数'],
  [6, { unique_id: '' }, '请填写QQ账号'],
  [6, { nick_name: '' }, '请填写QQ昵称'],
  [6, { unique_id: 'a1' }, 'QQ账号仅支持数字'],
  [7, { follower_count: '0012' }, ''],
  [7, { follower_count: '9'.repeat(20) }, '微博粉丝数量请输入非负整数'],
])('on platform %i, %j: "%s"', (platform, change, problem) => {
  // The platform name is used only in the labels of QQ and Weibo, so on platform 3 it has no
  // effect.
  expect(accountProblem(platform, platform === 6 ? 'QQ' : '微博', { ...form, ...change })).toBe(problem)
})

test.each([
  [3, { unique_id: '' }, ''],
  [3, { nick_name: '' }, '请填写账号名称'],
  [6, { unique_id: '', nick_name: '' }, '请填写QQ昵称'],
])('an account that exists, on platform %i, %j: "%s"', (platform, change, problem) => {
  // With `form` as the data before, a missing id is no problem, but a known name can't be emptied.
  expect(accountProblem(platform, 'QQ', { ...form, ...change }, form)).toBe(problem)
})

test('only changed fields are sent, and none that the platform gives itself', () => {
  const changed = { ...form, nick_name: '橙子书摘 ', follower_count: '7' }
  // Index 0 sends the unchanged form, which leaves only the keys.
  expect([3, 3, 1, 6, 7].map((platform, index) => updateOf(platform, '9', 's', index ? changed : form, form))).toEqual([
    { platform: 3, account_id: '9', snap: 's' },
    { platform: 3, account_id: '9', snap: 's', nick_name: '橙子书摘', avatar_url: '', follower_count: 7 },
    { platform: 1, account_id: '9', snap: 's' },
    { platform: 6, account_id: '9', snap: 's', nick_name: '橙子书摘', avatar_url: '' },
    { platform: 7, account_id: '9', snap: 's', nick_name: '橙子书摘', avatar_url: '', follower_count: '7' },
  ])
})
