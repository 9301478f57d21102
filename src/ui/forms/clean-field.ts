/** Removes forbidden characters from a text field and returns the rest. The cursor keeps its position. */
export function cleanField(field: HTMLInputElement, clean: (typed: string) => string): string {
  const cleaned = clean(field.value)
  if (field.value !== cleaned) {
    const cursor = clean(field.value.slice(0, field.selectionStart ?? undefined)).length
    field.value = cleaned
    field.setSelectionRange(cursor, cursor)
  }
  return cleaned
}
