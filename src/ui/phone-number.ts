import { phoneDigits } from '@/core/figures/text'

/**
 * For a number that may be pasted from the address book: `@input.capture` around its field, so that this comes before the
 * field is read. The field has no `maxlength`, which would cut the number before its blanks are gone.
 */
export function tidyPhone({ target }: Event): void {
  const input = target as HTMLInputElement
  const digits = phoneDigits(input.value).slice(0, 11)
  if (digits !== input.value)
    input.value = digits
}
