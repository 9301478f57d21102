/*
 * Runs whole account changes against a made-up back end and checks which requests go out, in which
 * order, and what stays stored. The request functions are replaced by one that looks up its answer
 * by path and records each call. Many tests first let a change fail, then alter the answers and
 * resume it, so the order of the steps within a test matters.
 */
import type { requestV3 } from '@/core/requests/request'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { LoginTokenStore } from '@/core/login/login-token'
import { Refused } from '@/core/requests/refusal'
import { useUserStore } from '@/trade/people/user'
import { changeAccount, getPendingAccountOperation, resumeAccountOperation } from './operations'

/** The back end's answers by path, and all requests. */
const { answers, asked } = vi.hoisted(() => ({ answers: new Map<string, unknown>(), asked: [] as { path: string, payload: Record<string, unknown> }[] }))
vi.mock('@/core/requests/request', async (original) => {
  const request = vi.fn(({ url, method = 'GET', payload = {}, read = (data: unknown) => data }: Parameters<typeof requestV3>[0]) => {
    // Only the method and the last two parts of the address count: a list of channels becomes
    // "POST weixin_channels_account/list".
    const path = `${method} ${url.split('/').slice(-2).join('/')}`
    asked.push({ path, payload: payload as Record<string, unknown> })
    const answer = answers.get(path)
    return answer instanceof Error ? Promise.reject(answer) : Promise.resolve(typeof answer === 'function' ? read((answer as () => unknown)()) : read(answer ?? {}))
  })
  // The module's other exports stay real.
  return { ...await original<object>(), requestV3: request, requestV2: request, requestLegacy: request }
})
/**
 * Empties the record as it reads it, so the next call gives only later requests. Some tests call
 * it just for that.
 */
const paths = () => asked.splice(0).map(({ path }) => path)

const LIST = 'GET site_info/get_site_list'
const channel = { id: 71, finder_id: 'sph1', nick_name: '橙子优选' }
const douyin = { platform: 1, account_id: '9', site_info_id: '70' }

// The refused new accounts that `operations.ts` remembers aren't reset here, so the test that
// needs one uses an id of its own, sph3.
beforeEach(() => {
  setActivePinia(createPinia())
  answers.clear()
  asked.length = 0
  // A new map for each test, so no unfinished change is carried over through it.
  const kept = new Map<string, string>()
  vi.stubGlobal('localStorage', { getItem: (key: string) => kept.get(key) ?? null, setItem: (key: string, value: string) => kept.set(key, value), removeItem: (key: string) => kept.delete(key) })
  Object.assign(LoginTokenStore, { tokenType: 'Bearer', accessToken: 'x' })
  // User and company must be set, as stored changes belong to both. The company 601 comes back in
  // the answers about deleted accounts.
  useUserStore().$patch({ id: 1001, company_id: 601 })
})

// sph1 is in the list, so the first call goes straight to telling the traffic business. sph2
// isn't, so it is created in between.
test('an account that is there already isn\'t made twice', async () => {
  answers.set('POST weixin_channels_account/list', { list: [channel] })
  await changeAccount('create', { platform: 3, unique_id: 'sph1', nick_name: '橙子优选' })
  await changeAccount('create', { platform: 3, unique_id: 'sph2', nick_name: '新号', avatar_url: 'a', follower_count: 5 })
  // The service has its own names: `unique_id` is sent as `finder_id` and `avatar_url` as
  // `head_img`.
  expect(asked.find(({ path }) => path === 'POST weixin_channels_account/create')!.payload).toEqual({ finder_id: 'sph2', nick_name: '新号', head_img: 'a', follower_count: 5 })
  expect(paths()).toEqual(['POST weixin_channels_account/list', 'POST promote/sync_created_account', 'POST weixin_channels_account/list', 'POST weixin_channels_account/create', 'POST promote/sync_created_account'])
  expect(getPendingAccountOperation()).toBeUndefined()
})

test('a change that the traffic business didn\'t get is sent later, and blocks other changes until then', async () => {
  // The account itself can be deleted, but telling the traffic business fails, so the change stays
  // stored at its last step.
  answers.set('POST account/list', { list: [{ id: 8, red_id: 'r' }] }).set('DELETE promote/clear_account', new Error('500'))
  await expect(changeAccount('delete', { platform: 4, account_id: '8' })).rejects.toThrow('500')
  expect(getPendingAccountOperation()).toMatchObject({ kind: 'delete', phase: 'sync' })
  await expect(changeAccount('update', { platform: 4, account_id: '8', snap: 's' })).rejects.toThrow('有未完成的账号操作，请返回账号列表点击重试')
  answers.delete('DELETE promote/clear_account')
  paths()
  await resumeAccountOperation()
  // In the phase `sync` the account isn't looked up or deleted again.
  expect(paths()).toEqual(['DELETE promote/clear_account'])
  expect(getPendingAccountOperation()).toBeUndefined()
})

// Each row gives the kind of change, the accounts still listed at the retry, the refusal, the text
// the user gets, and the phase that stays stored. Undefined means the change was dropped. Statuses
// 429 and 500 keep it for another try; 400 drops it here, because the deleted account is gone and
// an update is dropped in either case.
test.each([
  ['another phone has deleted it', 'update', [], new Refused({ code: 404, http: 400 }), '原账号不存在，请刷新列表', undefined],
  ['it is still there', 'update', [channel], new Refused({ code: 9, http: 400 }), '400: 9', undefined],
  ['it may succeed later', 'update', [], Object.assign(new Error('busy'), { statusCode: 429 }), 'busy', 'sync'],
  ['the account is still being promoted', 'delete', [], new Refused({ code: 9, http: 400 }), '400: 9', undefined],
  ['it is busy', 'delete', [], new Refused({ code: 9, http: 500, data: { message: '系统繁忙' } }), '500: 9', 'sync'],
] as const)('a change that the traffic business refuses: %s', async (_name, kind, left, refusal, text, phase) => {
  const telling = kind === 'update' ? 'PUT promote/sync_account' : 'DELETE promote/clear_account'
  // The first try has to get past the account's own service and fail without an answer; only then
  // is there a stored change to resume.
  answers.set('POST weixin_channels_account/list', { list: [channel] }).set(telling, new Error('no answer'))
  await expect(changeAccount(kind, { platform: 3, account_id: '71', nick_name: '新名' })).rejects.toThrow('no answer')
  answers.set('POST weixin_channels_account/list', { list: left }).set(telling, refusal)
  await expect(resumeAccountOperation()).rejects.toThrow(text)
  expect(getPendingAccountOperation()?.phase).toBe(phase)
})

// With an empty list there is nothing to delete at the source, and code 404 for an account that is
// gone counts as success.
test('a deletion is done when the traffic business knows no such account', async () => {
  answers.set('POST weixin_channels_account/list', { list: [] }).set('DELETE promote/clear_account', new Refused({ code: 404, http: 400 }))
  await changeAccount('delete', { platform: 3, account_id: '71' })
  expect(getPendingAccountOperation()).toBeUndefined()
})

test('a new account that was refused for good can be corrected', async () => {
  const added = { platform: 3, unique_id: 'sph3', nick_name: '违禁名' }
  // A refusal for good drops the stored change but remembers "3:sph3", so the next create with
  // that id updates the account found, instead of only telling the traffic business again.
  answers.set('POST promote/sync_created_account', new Refused({ code: 9, http: 400 }))
  await expect(changeAccount('create', added)).rejects.toThrow('400: 9')
  answers.delete('POST promote/sync_created_account')
  answers.set('POST weixin_channels_account/list', { list: [{ id: 72, finder_id: 'sph3', nick_name: '违禁名' }] })
  paths()
  await changeAccount('create', { ...added, nick_name: '新名' })
  // The first request is the lookup. The update takes the id 72 from it, as the caller of a create
  // doesn't know one.
  expect(asked.slice(1)).toMatchObject([
    { path: 'POST weixin_channels_account/update', payload: { id: '72', nick_name: '新名' } },
    { path: 'POST promote/sync_created_account', payload: { nick_name: '新名' } },
  ])
})

test('douyin is asked once to delete an account; the result is looked up', async () => {
  answers.set(LIST, { list: [{ info_base: { site_info_id: 70, author_id: '9' } }], total: 1 }).set('POST personal/deleteDou', new Error('no answer'))
  await expect(changeAccount('delete', douyin)).rejects.toThrow('no answer')
  // The phase was stored before the request went out, so a lost answer leads to a check and not to
  // a second deletion.
  expect(getPendingAccountOperation()).toMatchObject({ phase: 'verify_delete', source_site_id: '70' })
  paths()

  // The check gets no entry for 70 and can't decide, so the change stays stored.
  await expect(resumeAccountOperation()).rejects.toThrow('删除结果尚未确认，请稍后继续处理')
  // The entry of company 7 is ignored; only the one of 601 decides.
  answers.set('POST account/all', { list: [{ site_info_id: 70, company_id: 601, is_delete: 1 }, { site_info_id: 70, company_id: 7 }] })
  await resumeAccountOperation()
  expect(paths()).toEqual(['POST account/all', 'POST account/all', 'DELETE promote/clear_account'])
})

// Here the outcome is known, so nothing needs to be resumed: first Douyin's own answer says no,
// then the lookup shows the account with `is_delete` 0.
test('a delete that Douyin refused, or didn\'t do, leaves nothing behind', async () => {
  answers.set(LIST, { list: [{ site_info_id: 70, author_id: '9' }], total: 1 }).set('POST personal/deleteDou', { code: 5 })
  await expect(changeAccount('delete', douyin)).rejects.toThrow('原账号删除失败，请重试')
  expect(getPendingAccountOperation()).toBeUndefined()
  answers.set(LIST, { list: [] }).set('POST account/all', { list: [{ site_info_id: 70, company_id: 601, is_delete: 0 }] })
  await expect(changeAccount('delete', douyin)).rejects.toThrow('原账号仍存在，删除未成功，请重试')
  expect(getPendingAccountOperation()).toBeUndefined()
})

test('after a change of company nothing is written into the new one', async () => {
  // The company changes while the list is being loaded, so the check after that request stops the
  // change before anything is created.
  answers.set('POST account/list', () => {
    useUserStore().company_id = 602
    return { list: [] }
  })
  await expect(changeAccount('create', { platform: 4, unique_id: 'r' })).rejects.toThrow('登录机构已切换，请重新进入')
  expect(paths()).toEqual(['POST account/list'])
})

test.each([
  ['update', { platform: 3, account_id: '0' }, '账号主键无效，已停止操作'],
  ['create', { platform: 2, unique_id: 'k' }, '抖音快手请通过授权添加'],
  ['update', { platform: 1, account_id: '9', nick_name: '新名' }, '该平台基础资料只读'],
  ['update', { platform: 5, account_id: '9', nick_name: '新名' }, '原账号不存在，请刷新列表'],
] as const)('to %s %j: %s', async (kind, payload, text) => {
  // Only the Douyin row reads this list. For platform 5 the list comes back empty, so its account
  // isn't found.
  answers.set(LIST, { list: [{ site_info_id: 70, author_id: '9' }], total: 1 })
  await expect(changeAccount(kind, payload)).rejects.toThrow(text)
})

// Without name, picture or count to change there is nothing to do at the source. QQ accounts have
// no other source, and for a deletion only their key is sent.
test('a new picture alone, and accounts that are kept here, take one request', async () => {
  await changeAccount('update', { platform: 3, account_id: '71', snap: 's' })
  await changeAccount('delete', { platform: 6, account_id: '5' })
  expect(asked).toEqual([
    { path: 'PUT promote/sync_account', payload: { platform: 3, account_id: '71', snap: 's' } },
    { path: 'DELETE promote/delete_promotion_account', payload: { platform: 6, account_id: '5' } },
  ])
})

test('a user without a company reads that accounts need one', async () => {
  const user = useUserStore()
  user.$patch({ company_id: 0 })
  // Loading the user again changes nothing, so the company stays 0.
  vi.spyOn(user, 'loadUserInfo').mockResolvedValue(undefined)
  await expect(changeAccount('create', { platform: 3, unique_id: 'sph1' })).rejects.toThrow('推广账号属于机构，请先加入或创建机构')
})
