/*
 * Checks that a new run of a guarded action hides the toast of its previous run, but not one shown
 * between runs.
 */
import { expect, test } from 'vitest'
import { showToast, toastText } from '@/runtime/feedback'
import { guarded } from './guarded'

test('a second try takes back what the first one has said, but nothing that others say', async () => {
  const outcomes = ['许愿失败，请重试', '', '']
  const wish = guarded(async () => {
    const text = outcomes.shift()
    if (text)
      showToast(text)
  })
  await wish()
  expect(toastText.value).toBe('许愿失败，请重试')
  await wish()
  expect(toastText.value).toBe('')

  // The run before this showed nothing, so there is no old toast to hide.
  showToast('登录信息已过期，请重新登录', { rank: 'last' })
  await wish()
  expect(toastText.value).toBe('登录信息已过期，请重新登录')
})
