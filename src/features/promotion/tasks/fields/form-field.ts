/** The most books, keywords or works that one form accepts. */
export const MOST = 5

/** A question of a form, ours or a platform's. */
export interface FormField {
  /** The key of its value and of its error. */
  key: string
  label: string
  control: 'text' | 'textarea' | 'select' | 'image' | 'video' | 'date'
  inputMode?: 'numeric' | 'tel'
  required: boolean
  /** Empty: the default text of its control. */
  placeholder: string
  options: readonly { label: string, value: unknown }[]
  maxLength?: number
  /** A picture of where to find the answer. */
  help?: string
}

export type FieldValues = Readonly<Record<string, unknown>>
export type FieldErrors = Readonly<Record<string, string>>

/** The text that a field shows for its value. */
export function shownValue({ options, control }: FormField, value: unknown): string {
  const option = control === 'select' && options.find(option => String(option.value) === String(value))
  return option ? option.label : String(value ?? '')
}
