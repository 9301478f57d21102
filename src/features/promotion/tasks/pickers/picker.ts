import type { PageAnswer } from '@/ui/paged-list'
import { computed, shallowRef, watch } from 'vue'
import { debounce } from '@/core/figures/timing'
import { usePagedList } from '@/ui/paged-list'

/** One of many rows of the back end, which can be searched. */
export function usePicker<Row>(load: (page: number, keyword: string) => Promise<PageAnswer<Row>>, keyOf: (row: Row) => string) {
  const shown = shallowRef(false)
  const keyword = shallowRef('')
  const chosenKey = shallowRef('')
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
    /** Only what has been loaded can be confirmed. */
    chosen: computed(() => list.rows.value.find(row => keyOf(row) === chosenKey.value)),
    isChosen: (row: Row) => keyOf(row) === chosenKey.value,
    toggle(row: Row) {
      chosenKey.value = keyOf(row) === chosenKey.value ? '' : keyOf(row)
    },
    /** `before`: the key of the row in force. */
    open(before = '') {
      keyword.value = ''
      chosenKey.value = before
      shown.value = true
      return list.restart()
    },
  }
}

export type Picker<Row> = ReturnType<typeof usePicker<Row>>
