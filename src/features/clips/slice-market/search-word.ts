import { shallowRef, watch } from 'vue'
import { debounce } from '@/core/figures/timing'

/** ms after the last letter. */
const TYPING = 300

/** The typed word, and the word that is searched for: it follows after a moment, or at once after `search`. */
export function useSearchWord() {
  const keyword = shallowRef('')
  const searched = shallowRef('')
  const search = () => { searched.value = keyword.value.trim() }
  watch(keyword, debounce(search, TYPING))
  return { keyword, searched, search }
}
