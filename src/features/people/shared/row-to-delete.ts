import type { Ref, ShallowRef } from 'vue'
import { shallowRef, watch } from 'vue'

/** The row whose deletion the user is asked to confirm. The question closes when a newer list no longer has the row. */
export function useRowToDelete<Row>({ rows }: { rows: Readonly<Ref<readonly Row[]>> }, idOf: (row: Row) => unknown): ShallowRef<Row | undefined> {
  const rowToDelete = shallowRef<Row>()
  watch(rows, (present) => {
    if (rowToDelete.value && !present.some(row => idOf(row) === idOf(rowToDelete.value!)))
      rowToDelete.value = undefined
  })
  return rowToDelete
}
