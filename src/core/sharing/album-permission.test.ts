// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { albumPermission, requestAlbumPermission } from '@/phone/album'
import { getSystemInfo } from '@/phone/system'
import { hideToast, modals, toastText } from '@/runtime/feedback'
import { ensureAlbumPermission } from './album-permission'

vi.mock('@/phone/system', { spy: true })
vi.mock('@/phone/album')

type State = 'granted' | 'denied' | 'undetermined'

test.each<['ios' | 'android', State, State | 'fails', string]>([
  ['ios', 'granted', 'fails', 'runs'],
  ['ios', 'undetermined', 'granted', 'runs'],
  ['ios', 'undetermined', 'denied', '请开启相册权限'],
  ['ios', 'denied', 'granted', '请开启相册权限'],
  ['android', 'denied', 'granted', 'runs'],
  ['android', 'denied', 'denied', '需要存储权限才能保存到相册，请在设置中开启权限'],
  ['android', 'undetermined', 'fails', '权限请求失败，请手动开启权限'],
])('%s, %s, asked: %s → %s', async (platform, before, asked, outcome) => {
  hideToast()
  vi.mocked(getSystemInfo).mockReturnValue({ platform } as ReturnType<typeof getSystemInfo>)
  vi.mocked(albumPermission).mockResolvedValue(before)
  vi.mocked(requestAlbumPermission).mockImplementation(async () => {
    if (asked === 'fails')
      throw new Error('no answer')
    return asked
  })
  const save = vi.fn()
  const ensured = ensureAlbumPermission(save)
  await vi.waitFor(() => expect([save.mock.calls.length && 'runs', toastText.value, modals[0]?.content]).toContain(outcome))
  modals[0]?.answer('cancel')
  await ensured
  expect(save).toHaveBeenCalledTimes(outcome === 'runs' ? 1 : 0)
})
