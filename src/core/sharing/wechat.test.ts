// @vitest-environment jsdom
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { storage } from '@/phone/storage'
import { getWechatCode } from '@/phone/wechat'
import { modals, toastText } from '@/runtime/feedback'
import { LoginTokenStore } from '../login/login-token'
import { getWechatOpenid, launchWechatMiniProgram, navigateToWechatMiniProgram, shareMiniProgramToWechat } from './wechat'

vi.mock('@/settings', async original => ({ ...await original<object>(), buildEnv: 'test', wechatAppId: 'wx-own', wechatGhId: 'gh_own' }))

const fetch = vi.fn(async (_address: string) => Response.json({ code: 0, http: 200, data: { openid: 'o1' } }))
vi.stubGlobal('fetch', fetch)
const calls = window.phone!.calls

beforeEach(() => {
  calls.length = 0
  window.phoneSetup = {}
  localStorage.clear()
  LoginTokenStore.clearLoginToken()
})

test.each([
  [{}, 'gh_own', '/subpackages/packageForWorkBox/toolbox/main'],
  [{ appId: 'wx-other', path: '/a' }, 'gh_own', '/subpackages/packageForWorkBox/toolbox/main'],
  [{ appId: 'wx-own', path: '/a' }, 'gh_own', '/a'],
  [{ appId: 'wx-other', ghId: 'gh_other', path: '/a' }, 'gh_other', '/a'],
])('%o opens %s at %s', async (target, userName, path) => {
  expect(await launchWechatMiniProgram({ ...target, extraData: { recent_tool_key: 'roi' } })).toBe(true)
  expect(calls).toMatchObject([{ name: 'launchMiniProgram', args: [{ userName, path, type: 0, extraData: { recent_tool_key: 'roi' } }] }])
})

test('without WeChat nothing opens, and the user reads why', async () => {
  window.phoneSetup = { wechat: { installed: false } }
  expect(await launchWechatMiniProgram({})).toBe(false)
  expect([calls.length, toastText.value]).toEqual([0, '未安装微信,无法打开对应小程序'])
})

test('a guest is asked to log in first, and nothing opens', async () => {
  const jump = () => navigateToWechatMiniProgram({ appId: 'gh_food', path: 'p' }, true)
  const asked = jump()
  expect(modals.map(modal => modal.content)).toEqual(['您还未登录，是否立即前往登录？'])
  modals[0]!.answer('cancel')
  await asked
  expect(calls).toEqual([])

  LoginTokenStore.saveLoginToken('bearer', 'a')
  await jump()
  expect(calls).toMatchObject([{ name: 'launchMiniProgram', args: [{ userName: 'gh_food', path: 'p', type: 0 }] }])
  await expect(navigateToWechatMiniProgram({ appId: '' })).rejects.toThrow('appId是必须参数')
})

test('test builds share the preview of the mini-program, unless the card says otherwise', async () => {
  await shareMiniProgramToWechat({ title: 't', path: 'p' })
  await shareMiniProgramToWechat({ title: 't', path: 'p', type: 0 })
  expect(calls.map(({ args }) => args[0])).toMatchObject([{ userName: 'gh_own', type: 2 }, { userName: 'gh_own', type: 0 }])
})

test('the openid is requested only once; a refused login stores nothing', async () => {
  window.phoneSetup = { wechat: { code: '' } }
  await expect(getWechatOpenid()).rejects.toThrow()
  expect(storage.get('vqr-wx-openid')).toBeUndefined()

  window.phoneSetup = {}
  expect([await getWechatOpenid(), await getWechatOpenid()]).toEqual(['o1', 'o1'])
  expect(fetch).toHaveBeenCalledOnce()
})

test('the app stops waiting for WeChat a moment after the user is back, not before', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  window.phoneSetup = { wechat: { code: null } }
  const ended = vi.fn()
  getWechatCode().catch(ended)
  const turn = (hidden: boolean) => {
    vi.spyOn(document, 'hidden', 'get').mockReturnValue(hidden)
    document.dispatchEvent(new Event('visibilitychange'))
  }
  turn(true)
  await vi.advanceTimersByTimeAsync(60_000)
  turn(false)
  await vi.advanceTimersByTimeAsync(500)
  turn(true)
  await vi.advanceTimersByTimeAsync(60_000)
  expect(ended).not.toHaveBeenCalled()
  turn(false)
  await vi.advanceTimersByTimeAsync(2000)
  expect(ended).toHaveBeenCalledOnce()
})
