import { shallowRef, watch } from 'vue'
import { debounce } from '@/core/figures/timing'

/** ms after the last letter. */
const TYPING = 300

/** A word that is typed, and the one that is searched for: a moment later, or at once by `search`. */
export function useSearchWord() {
  const keyword = shallowRef('')
  const searched = shallowRef('')
  const search = () => { searched.value = keyword.value.trim() }
  watch(keyword, debounce(search, TYPING))
  return { keyword, searched, search }
}
