/*
 * Opens a page, taps 分享 and polls the phone's recorded calls until there is exactly one
 * `shareCard`, with the page's path and a title that isn't empty.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'

test('a page can be shared as a card from its header', async () => {
  const app = await openPage('subpackages/packageForLearningCenter/home/main')
  await app.tap('分享')
  await expect.poll(() => app.phone.calls('shareCard')).toMatchObject([{ args: [{ path: '/subpackages/packageForLearningCenter/home/main', title: expect.stringMatching(/./) }] }])
})
