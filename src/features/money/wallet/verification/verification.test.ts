/*
 * Tests the identity-number check and the errors of the company form as plain functions, without
 * opening a page. Numbers run through `isIdCard` under a fixed clock, and typed text through
 * `limitIdCard`. Apart from the empty form, the form cases build on one complete form, so an
 * expected message can be traced to the part that was changed.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { companyErrors, emptyCompanyForm } from './company-form'
import { isIdCard, limitIdCard } from './id-card'

afterEach(() => void vi.useRealTimers())

// For the first number the weighted sum is 156, and 156 % 11 = 2 picks "X" from the check
// characters; a small "x" or a "1" in that place fails.
test.each([
  ['11010119900307002X', true],
  ['11010119900307002x', false],
  ['110101199003070021', false],
  ['330106199205180035', true],
  // An unknown region, a day that doesn't exist, and a birthday in the future.
  ['990101199003070020', false],
  ['110101199002300024', false],
  ['110101203003070026', false],
  // Old numbers without the century.
  ['110101850307002', true],
  ['110101050307002', true],
  ['110101300307002', true],
  ['11010119900307', false],
])('%s is an identity card: %s', (number, valid) => {
  // Month 5 is June, so today is 1 June 2026, and a birthday in 2030 stays in the future whenever
  // the tests run.
  vi.useFakeTimers({ now: new Date(2026, 5, 1) })
  expect(isIdCard(number)).toBe(valid)
})

test('a number with a small x or with blanks is corrected', () => {
  expect(['11010119900307002x', ' 110101 19900307 002X'].map(limitIdCard)).toEqual(['11010119900307002X', '11010119900307002X'])
})

const complete = {
  ...emptyCompanyForm,
  business_license_url: 'a',
  company_name: '橙子优选',
  legal_person: '陈小橙',
  id_card_name: '陈小橙',
  id_card_portrait_url: 'b',
  id_card_national_url: 'c',
  account_opening_permit_url: 'd',
}
const holder = { company_name: '橙子优选', legal_person: '陈小橙' }
/**
 * Sixteen characters is the shortest typed account that passes; the last case has fifteen.
 */
const typed = { ...complete, is_corporate_account: 2, account: '6222020200001846', bank_name: '示例银行', bank_branch: '文三路支行' }

test.each([
  ['a complete form', complete, holder, []],
  ['an empty one', emptyCompanyForm, { company_name: '', legal_person: '' }, ['请完善企业营业执照', '请完善身份证人像页', '请完善开户许可证/基本存款账户信息']],
  ['somebody else\'s identity card', { ...complete, id_card_name: '布晓禾' }, holder, ['法人身份证信息与营业执照信息不匹配']],
  ['another company\'s permit', complete, { ...holder, company_name: '半夏' }, ['开户许可证信息与营业执照信息不匹配']],
  ['a typed account', typed, holder, []],
  ['a typed account that is too short', { ...typed, account: '622202020000184' }, holder, ['银行账户填写错误']],
])('%s', (_name, form, permit, errors) =>
  expect(Object.values(companyErrors(form, permit)).filter(Boolean)).toEqual(errors))
