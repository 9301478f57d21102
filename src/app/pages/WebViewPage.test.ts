/*
 * Checks what the web view page does with the address stored as `official`: which ones it frames,
 * in what form, and which it leaves to the browser or refuses.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'

const PAGE = 'subpackages/packageForspecial/web-view/main'

test('the app\'s own pages are told the client and have no access to the app', async () => {
  const app = await openPage('pages/mine/main', { storage: { official: '/docs/guide?a=1' } })
  await app.page.route('**/docs/guide*', route => route.fulfill({
    contentType: 'text/html',
    body: '<h1>指南</h1><script>try { top.document.title = parent.localStorage.length } catch { document.body.append("out of reach ", location.search) }</script>',
  }))
  // Only the part after "#" changes, so the running app navigates without loading anew.
  await app.page.goto(app.page.url().replace(/#.*/, `#/${PAGE}`))
  // The framed script writes this text only when reaching for the parent's storage throws; the
  // query keeps its `a=1`.
  await app.page.frameLocator('iframe').getByText('out of reach ?a=1&track_ck=app-velquarin').waitFor()
  expect(await app.page.title()).toBe('velquarin')
  expect(await app.phone.fire('share')).toMatchObject({ title: '金币当钱花，好物触手达' })
})

test('a page of the operator with an http:// link is opened by https, as the built app allows nothing else', async () => {
  const app = await openPage(PAGE, { storage: { official: 'http://h5.velquarin.example:8443/guide' } })
  await expect.poll(() => app.page.locator('iframe').getAttribute('src')).toMatch(/^https:\/\/h5\.velquarin\.example:8443\/guide/)
})

test('a foreign page can be opened in the browser; other addresses aren\'t opened at all', async () => {
  const app = await openPage(PAGE, { storage: { official: 'https://elsewhere.example/a' } })
  await app.tap('在浏览器中打开')
  await expect.poll(() => app.phone.calls()).toContainEqual({ name: 'openExternal', args: ['https://elsewhere.example/a'] })

  const script = await openPage(PAGE, { storage: { official: 'javascript:alert(1)' } })
  // Without waiting for the page, a count of 0 could just mean that nothing is drawn yet.
  await script.at(PAGE)
  expect(await script.page.locator('iframe').count()).toBe(0)
})
