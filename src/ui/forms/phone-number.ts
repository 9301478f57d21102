import { digitsOf, phoneDigits } from '@/core/figures/text'
import { cleanField } from './clean-field'

/**
 * Cleans a number that was pasted from the address book. Use `@input.capture` around the field, so that this runs before
 * the field is read. Set no `maxlength`: it would cut the number before the spaces are removed.
 */
export function tidyPhone({ target }: Event): void {
  cleanField(target as HTMLInputElement, typed => phoneDigits(typed).slice(0, 11))
}

/**
 * Cleans a code of digits, as Chinese keyboards may type wide ones. When the code gets longer than `longest`, the digits
 * that were typed last are removed, as with `maxlength`.
 */
export function tidyCode(event: Event, longest = Infinity): void {
  // The keyboard is still composing a word. When it has finished, `v-model` causes another event.
  if ((event as InputEvent).isComposing)
    return
  const field = event.target as HTMLInputElement
  const cursor = field.selectionStart ?? field.value.length
  const after = digitsOf(field.value.slice(cursor)).slice(0, longest)
  const before = digitsOf(field.value.slice(0, cursor)).slice(0, longest - after.length)
  if (field.value !== before + after) {
    field.value = before + after
    field.setSelectionRange(before.length, before.length)
  }
}
