// @vitest-environment jsdom
import type { Permission } from '@/phone/permissions'
import { afterEach, expect, test, vi } from 'vitest'
import { storage } from '@/phone/storage'
import { getSystemInfo } from '@/phone/system'
import { modals } from '@/runtime/feedback'
import { explainRequest, finishRequest, permissionNotice, withoutSettingsOffer } from './permission-notice'

vi.mock('@/phone/system', { spy: true })
const phone = (facts: object) => vi.mocked(getSystemInfo).mockReturnValue({ osVersion: '13', romName: '', ...facts } as ReturnType<typeof getSystemInfo>)

const refused = (...names: string[]): Permission[] => names.map(name => ({ name, granted: false }))
const granted = (...names: string[]): Permission[] => names.map(name => ({ name, granted: true }))

afterEach(() => {
  for (const modal of [...modals])
    modal.answer('cancel')
})

const album = '用于将生成的合作电子协议/商家资料/编辑后的'
test.each<[string, Permission[], Permission[], string | undefined, string | undefined]>([
  ['the camera refused', refused('CAMERA'), refused('CAMERA'), '相机', '开启相机权限后，才能使用相机拍摄照片/视频，用于拍摄身份证完成商家认证，或实时拍摄商品素材、上传头像或发布内容'],
  ['two of a kind refused', refused('READ_MEDIA_IMAGES', 'READ_MEDIA_VIDEO'), refused('READ_MEDIA_IMAGES', 'READ_MEDIA_VIDEO'), '写入相册', '开启写入相册权限后，才能使用相关功能'],
  ['one of two refused', refused('CAMERA', 'CALL_PHONE'), [...granted('CAMERA'), ...refused('CALL_PHONE')], '相机、拨打电话', undefined],
  ['granted long ago', granted('CAMERA'), granted('CAMERA'), undefined, undefined],
  ['nothing that the app can explain', refused('BLUETOOTH'), refused('BLUETOOTH'), undefined, undefined],
  ['answered for something else', refused('CAMERA'), [], '相机', undefined],
])('%s', async (_name, asked, answered, notice, dialog) => {
  phone({})
  explainRequest(asked)
  expect(permissionNotice.value?.name).toBe(notice)
  const finished = finishRequest(answered)
  expect(modals.map(modal => modal.content)).toEqual(dialog ? [dialog] : [])
  modals[0]?.answer('cancel')
  await finished
  expect(permissionNotice.value).toBeUndefined()
})

test.each([['12', `${album}图片保存到您的相册`], ['13', undefined], ['', undefined]])('writing to storage on Android %s: %s', (osVersion, explain) => {
  phone({ osVersion })
  explainRequest(refused('WRITE_EXTERNAL_STORAGE'))
  expect(permissionNotice.value?.explain).toBe(explain)
})

test('a dialog that closes late doesn\'t remove the notice of a newer request', async () => {
  phone({})
  explainRequest(refused('CAMERA'))
  const first = finishRequest(refused('CAMERA'))
  explainRequest(refused('CALL_PHONE'))
  modals[0]!.answer('cancel')
  await first
  expect(permissionNotice.value?.name).toBe('拨打电话')
})

test('a caller that explains a refusal itself gets no second dialog', async () => {
  phone({})
  await withoutSettingsOffer(async () => explainRequest(refused('READ_MEDIA_IMAGES')))
  await finishRequest(refused('READ_MEDIA_IMAGES'))
  expect([modals.length, permissionNotice.value]).toEqual([0, undefined])
})

test('on HarmonyOS, a refused permission is remembered until it is granted', async () => {
  phone({ romName: 'HarmonyOS' })
  const refusals = () => storage.get('harmony-refuse-permission')
  storage.set('harmony-refuse-permission', { damaged: 1 })
  void finishRequest(refused('CAMERA', 'CALL_PHONE'))
  expect(refusals()).toEqual(['CAMERA', 'CALL_PHONE'])
  void finishRequest(granted('CAMERA'))
  expect(refusals()).toEqual(['CALL_PHONE'])
})
