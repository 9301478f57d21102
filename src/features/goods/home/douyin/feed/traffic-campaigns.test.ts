// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { createTrafficCampaignController, remainingText, rewardText } from './traffic-campaigns'

// If only one bound is set, it is the exact reward: 1234 and 0 give 12.34元, without 起.
test.each([
  [1000, 5000, '10元起'],
  [0, 1250, '12.50元'],
  [1234, 0, '12.34元'],
  [2000, 2000, '20元'],
  [0, 0, '--'],
])('a reward from %i to %i cents', (min_campaign_price, max_campaign_price, expected) => {
  expect(rewardText({ min_campaign_price, max_campaign_price })).toBe(expected)
})

test('a campaign without an end date never ends, even if it has a number of days left', () => {
  expect(remainingText({ end_time: '0', finish_end_days: 3 })).toBe('长期有效')
  expect(remainingText({ end_time: '1790000000', finish_end_days: 3 })).toBe('距结束还有 3 天')
})

// A text in place of the list makes loading the categories fail, while the campaigns still load,
// as an empty list.
test('categories that could not be loaded are loaded by the next pull', async () => {
  let categories: unknown = 'broken'
  vi.stubGlobal('fetch', async (address: string) =>
    new Response(JSON.stringify({ code: 1000, data: { list: address.includes('get_category_tree_list') ? categories : [] } })))
  setActivePinia(createPinia())
  // The controller sets up watchers, so outside a component it gets a scope of its own. `reload`
  // is called directly, because `initialize` works only once.
  const campaigns = effectScope().run(createTrafficCampaignController)!
  await campaigns.reload()
  expect(campaigns.state.categories).toEqual([])
  categories = [{ id: 3, text: '食品' }]
  await campaigns.reload()
  expect(campaigns.state.categories).toMatchObject([{ text: '食品' }])
})
