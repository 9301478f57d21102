/*
 * Opens the app once as the founder, walks through eight pages and compares the path of each
 * page's share card. The first page keeps its own query, the second shares itself without it, and
 * the others send the receiver to a different page with `share=true`.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../sandbox/world/people'

const BOARD = '/subpackages/packageForfunct/home-page/main'

test('a user who comes through a shared card counts for the person who shared it, even right after the start', async () => {
  // Must match the form in which the sandbox builds the founder's code.
  const code = `code=VQ${founder.id}`
  const app = await openPage('subpackages/packageForfunct/experts-detail/main?companyId=601&rankType=13', { as: founder })
  for (const [address, path] of [
    ['', `/subpackages/packageForfunct/experts-detail/main?companyId=601&rankType=13&${code}`],
    ['subpackages/packageForWorkBox/shopwindow-increase/main?platform=douyin', `/subpackages/packageForWorkBox/shopwindow-increase/main?${code}`],
    ['subpackages/packageForAccountList/main/main', `/pages/index/main?share=true&${code}`],
    ['subpackages/packageForspecial/address-manage/main', `/pages/inspection/main?share=true&${code}`],
    ['subpackages/packageFormine/rank-methods/main', `${BOARD}?share=true&${code}`],
    ['subpackages/packageFormine/rank-set-baseInfo/main?type=name', `/pages/index/main?share=true&${code}`],
    ['subpackages/packageFormine/set-rank-excellent-good/main', `/pages/index/main?share=true&${code}`],
    ['subpackages/packageFormine/edit-mine-info/main?page_type=account-setting', `/pages/index/main?share=true&${code}`],
  ] as const) {
    // An empty address means the page that is already open.
    if (address) {
      // Changing the hash moves to the page without restarting the app.
      await app.page.evaluate(address => location.hash = `#/${address}`, address)
      await app.at(address)
    }
    // Polls because the path is ready only after the code has loaded.
    await expect.poll(() => app.phone.fire('share')).toMatchObject({ path })
  }
})
