// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { createApp, nextTick } from 'vue'
import DatePicker from './DatePicker.vue'

/**
 * The 31st, because a turn to a shorter month then has to cut the day.
 */
const value = new Date(2025, 6, 31).getTime()
const maxDate = new Date(2026, 2, 20).getTime()

function openPicker(props: object) {
  // A fresh document for each picker, as `button` and the wheel queries search all of it.
  document.body.innerHTML = '<div id="app"></div><div id="app-overlays"></div>'
  const picked = vi.fn()
  const picker = createApp(DatePicker, { value, maxDate, ...props, onConfirm: picked }).mount('#app') as InstanceType<typeof DatePicker>
  picker.open()
  return picked
}
const button = (name: string) => [...document.querySelectorAll('button')].find(({ textContent }) => textContent?.trim() === name)!

test.each<[string, object, string, string[]]>([
  ['a day', { showDay: true }, '2025-07-31', ['年', '月', '日']],
  ['a month stands for its first day', {}, '2025-07-01', ['年', '月']],
])('%s; two taps confirm once', async (_name, props, expected, wheels) => {
  vi.useFakeTimers()
  const picked = openPicker(props)
  await nextTick()
  await nextTick()
  expect([...document.querySelectorAll('[role=listbox]')].map(wheel => wheel.getAttribute('aria-label'))).toEqual(wheels)
  const confirm = button('确定')
  confirm.click()
  confirm.click()
  await vi.advanceTimersByTimeAsync(200)
  // `value` is local midnight, but what is confirmed is midnight UTC of the same calendar day. A
  // second call here would mean that the second tap had counted too.
  expect(picked.mock.calls).toEqual([[Date.parse(`${expected}T00:00Z`)]])
  vi.useRealTimers()
})

test('arrow keys turn a wheel, and the new value is confirmed', async () => {
  vi.useFakeTimers()
  const picked = openPicker({ showDay: true })
  await vi.advanceTimersByTimeAsync(0)
  const months = document.querySelector('[aria-label=月]')!
  months.querySelector<HTMLElement>('[aria-selected=true]')!.focus()
  // The months go 7 → 6 → 5 → 6 → 1 → 1 → 2: `Home` leads to January, where `ArrowUp` has nowhere
  // to go. February then limits the day to the 28th.
  for (const key of ['ArrowUp', 'ArrowUp', 'ArrowDown', 'Home', 'ArrowUp', 'ArrowDown']) {
    // The key goes to whatever has the focus, so each step works only if the focus followed the
    // selection in the step before.
    document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }))
    await vi.advanceTimersByTimeAsync(0)
    expect(document.activeElement).toBe(months.querySelector('[aria-selected=true]'))
  }
  button('确定').click()
  await vi.advanceTimersByTimeAsync(200)
  expect(picked.mock.calls).toEqual([[Date.parse('2025-02-28T00:00Z')]])
  vi.useRealTimers()
})
