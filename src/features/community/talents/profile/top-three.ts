import { computed, shallowRef, watch } from 'vue'
import { refusalText, wasTold } from '@/core/requests/refusal'
import { showRequestErrorToast } from '@/core/requests/request'
import { usePagedList } from '@/ui/lists/paged-list'

const FOLDED = 3
interface Page<Row> { data: Row[], total: number, next_page: boolean }

/** Shows the first three rows, then more on demand, page by page. When all are shown, the list can be folded again. */
export function useTopThree<Row>(load: (page: number) => Promise<Page<Row>>) {
  const list = usePagedList(async (page) => {
    const { data, total, next_page } = await load(page)
    return { list: data, total, has_more: next_page }
  })
  watch(list.failure, failure => failure !== undefined && !wasTold(failure) && showRequestErrorToast(refusalText(failure)))
  const isOpen = shallowRef(false)
  const rows = computed(() => isOpen.value ? list.rows.value : list.rows.value.slice(0, FOLDED))
  const hasMore = computed(() => !isOpen.value || !list.ended.value)

  return {
    rows,
    isKnown: computed(() => list.answered.value || list.failed.value),
    /** The text of the button under the rows; empty when there are only three rows or fewer. */
    label: computed(() => (list.total.value ?? 0) <= FOLDED ? '' : hasMore.value ? `更多（共${list.total.value}个）` : '收起'),
    async toggle() {
      if (!isOpen.value) {
        isOpen.value = true
      }
      else if (hasMore.value) {
        await list.more()
      }
      else {
        isOpen.value = false
        await list.reload()
      }
    },
  }
}
