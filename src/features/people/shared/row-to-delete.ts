import type { Ref, ShallowRef } from 'vue'
import { shallowRef, watch } from 'vue'

/** The row that a question asks about. The question closes when a newer list lacks the row: it was deleted elsewhere. */
export function useRowToDelete<Row>({ rows }: { rows: Readonly<Ref<readonly Row[]>> }, idOf: (row: Row) => unknown): ShallowRef<Row | undefined> {
  const rowToDelete = shallowRef<Row>()
  watch(rows, (present) => {
    if (rowToDelete.value && !present.some(row => idOf(row) === idOf(rowToDelete.value!)))
      rowToDelete.value = undefined
  })
  return rowToDelete
}
