import type { FieldErrors, FieldValues, FormField } from '../fields/form-field'

/** Keywords are grouped by book. */
export interface KeywordRow { id: number, value: string, error: string }
export interface KeywordGroup {
  id: number
  keywords: KeywordRow[]
  /** The answers about the book. */
  values: FieldValues
  errors: FieldErrors
}

let lastId = 0
export const createKeywordRow = (): KeywordRow => ({ id: ++lastId, value: '', error: '' })
export const createKeywordGroup = (): KeywordGroup => ({ id: ++lastId, keywords: [createKeywordRow()], values: {}, errors: {} })

/** How a form asks for its keywords; the checks return what is wrong. */
export interface KeywordQuestion {
  /** Missing when the platform has no such field: then no application is possible. */
  keyword?: Pick<FormField, 'label' | 'required' | 'placeholder' | 'inputMode'>
  fields: readonly FormField[]
  checkKeyword: (value: string) => string
  checkValues: (values: FieldValues) => FieldErrors
}

/** Marks all errors in every group; true when there are none. `isUnique`: a repeated keyword is an error. */
export function checkGroups(groups: KeywordGroup[], { checkKeyword, checkValues }: KeywordQuestion, isUnique: boolean): boolean {
  const taken = new Set<string>()
  for (const group of groups) {
    const values = group.keywords.map(({ value }) => value)
    for (const row of group.keywords) {
      const isDouble = isUnique && (taken.has(row.value) || values.filter(value => value === row.value).length > 1)
      row.error = checkKeyword(row.value) || (isDouble ? '关键词重复' : '')
    }
    values.forEach(value => taken.add(value))
    group.errors = checkValues(group.values)
  }
  return groups.every(({ keywords, errors }) => keywords.every(({ error }) => !error) && !Object.values(errors).some(Boolean))
}
