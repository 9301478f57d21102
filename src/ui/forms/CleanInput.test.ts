// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { createApp, h, nextTick, shallowRef } from 'vue'
import CleanInput from './CleanInput.vue'

/** Allows at most four digits. */
const clean = (typed: string) => typed.replace(/\D/g, '').slice(0, 4)

/** Opens a field that holds 100, with a function that types into it. */
function open() {
  const text = shallowRef('100')
  const root = document.createElement('div')
  // Each emitted text is written back into `text`, which closes the loop that `v-model` would
  // form.
  createApp(() => h(CleanInput, { clean: typed => clean(typed), modelValue: text.value, 'onUpdate:modelValue': typed => text.value = typed }))
    .mount(root)
  const field = root.querySelector('input')!
  async function press(keys: string, isComposing = false) {
    // `setRangeText` fires no event, so the next line sends one. With 'end', the cursor lands
    // behind the keys, and a second press continues there.
    field.setRangeText(keys, field.selectionStart!, field.selectionEnd!, 'end')
    field.dispatchEvent(new InputEvent('input', { isComposing }))
    await nextTick()
  }
  return { text, field, press }
}

test.each<[string, string[], string]>([
  ['digits', ['2', '3'], '123|0'],
  ['what may not stand there', ['a', '2'], '12|00'],
  ['a pasted text', ['2,3'], '123|0'],
])('%s in the middle of a number', async (_name, all, expected) => {
  const { text, field, press } = open()
  field.setSelectionRange(1, 1)
  for (const keys of all)
    await press(keys)
  const cursor = field.selectionStart!
  // The bar marks the cursor. With the keys 2 and 3, 1|00 becomes 12|00, then 123|00, of which
  // `clean` keeps 1230. A cursor that jumped to the end would give 1230|.
  expect(`${field.value.slice(0, cursor)}|${field.value.slice(cursor)}`).toBe(expected)
  expect(text.value).toBe(field.value)
})

test('an unfinished word isn\'t cleaned until it is complete; a new value from outside is shown', async () => {
  const { text, field, press } = open()
  await press('yi', true)
  expect([field.value, text.value]).toEqual(['100yi', '100'])
  field.dispatchEvent(new CompositionEvent('compositionend'))
  await nextTick()
  expect([field.value, text.value]).toEqual(['100', '100'])
  text.value = '7'
  await nextTick()
  expect(field.value).toBe('7')
  // The user taps 确定 before the word is complete.
  await press('5y', true)
  // During composition the field keeps the raw 75y, but the model already holds the cleaned 75.
  expect([field.value, text.value]).toEqual(['75y', '75'])
})
