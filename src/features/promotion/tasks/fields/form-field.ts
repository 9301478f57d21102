/** How many of the same a form takes: books, keywords, works. */
export const MOST = 5

/** A question of a form, whoever thought it up. */
export interface FormField {
  /** Its value and what is wrong with it stand under this. */
  key: string
  label: string
  control: 'text' | 'textarea' | 'select' | 'image' | 'video' | 'date'
  inputMode?: 'numeric' | 'tel'
  required: boolean
  /** Empty: the usual words for its control. */
  placeholder: string
  options: readonly { label: string, value: unknown }[]
  maxLength?: number
  /** A picture of where to find the answer. */
  help?: string
}

export type FieldValues = Readonly<Record<string, unknown>>
export type FieldErrors = Readonly<Record<string, string>>

/** What a field shows of its value. */
export function shownValue({ options, control }: FormField, value: unknown): string {
  const option = control === 'select' && options.find(option => String(option.value) === String(value))
  return option ? option.label : String(value ?? '')
}
