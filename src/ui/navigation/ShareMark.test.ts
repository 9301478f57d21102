import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'

test('a page that is worth showing around is sent as a card from its header', async () => {
  const app = await openPage('subpackages/packageForLearningCenter/home/main')
  await app.tap('分享')
  await expect.poll(() => app.phone.calls('shareCard')).toMatchObject([{ args: [{ path: '/subpackages/packageForLearningCenter/home/main', title: expect.stringMatching(/./) }] }])
})
