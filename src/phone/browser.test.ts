// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest'

/* Tests the phone layer as in a seller's browser: the built app contains no simulated phone. */

const open = vi.spyOn(window, 'open')
const saved = vi.fn<(name: string) => void>()
// A download ends in a click on a link, so the click only notes the link's `download` name.
HTMLAnchorElement.prototype.click = function () { saved(this.download) }
URL.createObjectURL = () => 'blob:1'

beforeEach(() => {
  // Modules work out constants such as `hasAds` while loading, so each test imports them afresh,
  // after `DEV` is stubbed.
  vi.resetModules()
  vi.stubEnv('DEV', false)
  saved.mockClear()
  delete window.phone
})

const picture = new Blob(['a'], { type: 'image/jpeg' })

test('a browser has no WeChat, no ads and no notifications', async () => {
  const [ads, wechat, push, { canExit }] = await Promise.all([import('./ads'), import('./wechat'), import('./push'), import('./device')])
  expect(window.phone).toBeUndefined()
  expect([ads.hasAds, canExit, await wechat.isWechatInstalled(), await push.getPushClientId()]).toEqual([false, false, false, ''])
  // The unit isn't empty, so this gets past the check for a missing unit.
  await expect(ads.showRewardedAd('unit')).rejects.toThrow()
  await expect(wechat.getWechatCode()).rejects.toThrow()
  await expect(wechat.launchMiniProgram({ userName: 'gh_1', path: '', type: 0 })).rejects.toThrow()
})

test('saved files and shared pictures are downloaded', async () => {
  const [{ saveToAlbum }, { shareImage }] = await Promise.all([import('./album'), import('./share')])
  await saveToAlbum({ kind: 'image', blob: picture })
  // This blob has no type, so `extensionOf` falls back to "mp4"; "image/jpeg" above gives "jpeg".
  await saveToAlbum({ kind: 'video', blob: new Blob(['b']) })
  await shareImage({ image: picture })
  expect(saved.mock.calls).toEqual([['velquarin.jpeg'], ['velquarin.mp4'], ['image.jpeg']])
})

test('a foreign page opens in a tab without access to the app, and the promise resolves when the user is back', async () => {
  const { showWebPage } = await import('./device')
  const tab = { opener: window }
  open.mockReturnValueOnce(tab as unknown as Window)
  // Not awaited yet: the tab opens and the listener is added before the first pause, but the
  // promise stays pending until the event below.
  const shown = showWebPage('https://elsewhere.example/')
  expect([open.mock.lastCall, tab.opener]).toEqual([['https://elsewhere.example/'], null])
  document.dispatchEvent(new Event('visibilitychange'))
  await shown

  // `window.open` returns null for a blocked tab, which makes `openTab` return false.
  open.mockReturnValueOnce(null)
  await expect(showWebPage('https://elsewhere.example/'), 'kept from it by the browser').rejects.toThrow()
})
