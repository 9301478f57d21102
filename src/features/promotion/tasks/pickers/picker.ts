import type { PageAnswer } from '@/ui/lists/paged-list'
import { computed, shallowRef, watch } from 'vue'
import { debounce } from '@/core/figures/timing'
import { usePagedList } from '@/ui/lists/paged-list'

/** Chooses one row of a long list that can be searched. */
export function usePicker<Row>(load: (page: number, keyword: string) => Promise<PageAnswer<Row>>, keyOf: (row: Row) => string) {
  const shown = shallowRef(false)
  const keyword = shallowRef('')
  /** Kept as a row, because the loaded rows may not include it. */
  const chosen = shallowRef<Row>()
  const isChosen = (row: Row) => chosen.value !== undefined && keyOf(row) === keyOf(chosen.value)
  let asked = ''
  const list = usePagedList<Row>((page) => {
    asked = keyword.value.trim()
    return load(page, asked)
  }, { immediate: false })
  watch(keyword, debounce(() => {
    if (shown.value && keyword.value.trim() !== asked)
      void list.restart()
  }, 300))

  return {
    list,
    shown,
    keyword,
    /** With its latest data, if it is among the loaded rows. */
    chosen: computed(() => list.rows.value.find(isChosen) ?? chosen.value),
    isChosen,
    toggle(row: Row) {
      chosen.value = isChosen(row) ? undefined : row
    },
    /** `before`: the row chosen so far; it stays chosen until the user changes it. */
    open(before?: Row) {
      keyword.value = ''
      chosen.value = before
      shown.value = true
      return list.restart()
    },
  }
}

export type Picker<Row> = ReturnType<typeof usePicker<Row>>
