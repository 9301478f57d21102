/** Takes out of a text field what may not stand in it, and gives what is left. The cursor stays where somebody types. */
export function cleanField(field: HTMLInputElement, clean: (typed: string) => string): string {
  const cleaned = clean(field.value)
  if (field.value !== cleaned) {
    const cursor = clean(field.value.slice(0, field.selectionStart ?? undefined)).length
    field.value = cleaned
    field.setSelectionRange(cursor, cursor)
  }
  return cleaned
}
