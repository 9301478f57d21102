import { digitsOf, phoneDigits } from '@/core/figures/text'
import { cleanField } from './clean-field'

/**
 * Cleans a number that was pasted from the address book. Use `@input.capture` around the field, so that this runs before
 * the field is read. Set no `maxlength`: it would cut the number before the spaces are removed.
 */
export function tidyPhone({ target }: Event): void {
  cleanField(target as HTMLInputElement, typed => phoneDigits(typed).slice(0, 11))
}

/** The same for a code of digits, as Chinese keyboards may type wide ones. */
export function tidyCode({ target }: Event): void {
  cleanField(target as HTMLInputElement, digitsOf)
}
