import { digitsOf, phoneDigits } from '@/core/figures/text'
import { cleanField } from './clean-field'

/**
 * For a number that may be pasted from the address book: `@input.capture` around its field, so that this comes before the
 * field is read. The field has no `maxlength`, which would cut the number before its blanks are gone.
 */
export function tidyPhone({ target }: Event): void {
  cleanField(target as HTMLInputElement, typed => phoneDigits(typed).slice(0, 11))
}

/** The same for a code of digits, as Chinese keyboards may write them. */
export function tidyCode({ target }: Event): void {
  cleanField(target as HTMLInputElement, digitsOf)
}
