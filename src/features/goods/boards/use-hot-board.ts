import type { BoardCategory, BoardFilters, BoardPlatform, BoardQuestion } from './boards'
import type { Query } from '@/runtime/types'
import type { PagedListState } from '@/ui/lists/paged-list'
import { computed, shallowRef, watch } from 'vue'
import { usePagedList } from '@/ui/lists/paged-list'
import { useLatestAnswer } from '@/ui/loading/latest-answer'
import { boardOf, knownCategory, noFilters } from './boards'

/** A board ends at this many goods. */
const MOST = 100

/** The board that the user looks at, its filters and its rows. */
export function useHotBoard<Goods>(platform: BoardPlatform<Goods>, { type, cat_id = '', first_cid = '' }: Query) {
  const beginningOf = (type: number): BoardQuestion =>
    ({ type, period: platform.periods(type)[0]!.key, category: '', subcategory: '', ...noFilters })

  const question = shallowRef(beginningOf(boardOf(type).type))
  /** The state of the filter sheet; a change of the period applies it, too. */
  const draft = shallowRef<BoardFilters>(noFilters)
  const tree = useLatestAnswer(platform.categories)
  const categories = computed(() => tree.answer.value ?? [])

  const list: PagedListState<Goods> = usePagedList<Goods>(async (page, cursor) => {
    const answer = await platform.load(question.value, page, cursor)
    const room = page === 1 ? MOST : MOST - list.rows.value.length
    return { ...answer, list: answer.list.slice(0, room) }
  }, { immediate: false, keyOf: platform.keyOf, isEnd: ({ has_more }, rows) => !has_more || rows >= MOST })

  function ask(change: Partial<BoardQuestion>): void {
    question.value = { ...question.value, ...change }
    void list.restart()
  }

  /** Another board or category starts with its first period and without filters. */
  function begin(change: Partial<BoardQuestion>): void {
    draft.value = noFilters
    ask({ ...beginningOf(question.value.type), ...change })
  }

  async function start(): Promise<void> {
    const before = question.value
    // The categories are needed first only if the link names one.
    if (Number(cat_id))
      await new Promise(resolve => watch(tree.busy, resolve, { once: true }))
    // The user may have asked for another board meanwhile.
    if (question.value.type === before.type && question.value.category === before.category)
      ask(knownCategory(categories.value, cat_id, first_cid))
  }
  void start()

  return {
    question,
    draft,
    tree,
    categories,
    list,
    changeType: (type: number) => type === question.value.type || begin(beginningOf(type)),
    changeCategory: (category: BoardCategory['id'], subcategory: BoardCategory['id'] = '') => begin({ category, subcategory }),
    changePeriod: (period: string) => period === question.value.period || ask({ period, ...draft.value }),
    confirmFilters: () => ask(draft.value),
  }
}
export type HotBoard<Goods> = ReturnType<typeof useHotBoard<Goods>>
