import { shallowRef } from 'vue'
import { LoginTokenStore } from '@/core/login/login-token'
import { key, listOf, neededText, optional, record } from '@/core/requests/answer'
import { recall } from '@/core/requests/recall'
import { storage } from '@/phone/storage'
import { addGoodsHotWords, deleteGoodsHotWords, getGoodsHotWords } from '@/trade/goods/selection'
import { useUserStore } from '@/trade/people/user'
import { retryWhenBack } from '@/ui/loading/network-return'

/** A search word. `id` is missing until the back end knows the word. */
interface SearchHistoryEntry { id?: string | number, keyword: string }

/** Storage key of the words on this phone, the newest first. */
const LOCAL_KEY = 'history_list'
/** Storage key: since the last visit as a guest, the words were sent to the back end. */
const UPLOADED_KEY = 'first_add_local_history'
const MOST = 10

const localWords = (): SearchHistoryEntry[] => recall(LOCAL_KEY, listOf(record({ id: optional(key), keyword: neededText }))) ?? []

/** Adds words that the back end doesn't know yet, so that they are kept and sent again. */
export const withUntold = <Word extends { keyword: string }>(shown: readonly Word[], local: readonly Word[]): Word[] =>
  [...local.filter(({ keyword }) => !shown.some(word => word.keyword === keyword)), ...shown].slice(0, MOST)

/** Resolves to false while the back end doesn't know all words. */
async function tellServer(isNewest: boolean): Promise<boolean> {
  const words = localWords()
  if (!words.length)
    return true
  const user = await useUserStore().whoIsHere()
  if (!user)
    return false
  const isKnown = storage.get(UPLOADED_KEY) === true
  await addGoodsHotWords({
    user_id: user.company_id,
    keyword: words.map(({ keyword }, index) => ({ title: keyword, is_update: !isKnown || (isNewest && !index) ? 1 : 0 })),
  })
  storage.set(UPLOADED_KEY, true)
  return true
}

const listServerWords = async () =>
  (await getGoodsHotWords()).list.flatMap(({ id, keyword }) => keyword ? [{ id, keyword }] : [])

/** The search history: the user's, or for guests that of this phone. */
export function useSearchHistory() {
  const words = shallowRef<SearchHistoryEntry[]>([])
  let question = 0
  /** The last refresh failed, at least in part. */
  let isLost = false

  function keep(entries: SearchHistoryEntry[]) {
    words.value = entries
    storage.set(LOCAL_KEY, entries)
  }

  async function refresh({ isNewest = false } = {}): Promise<void> {
    const mine = ++question
    if (!LoginTokenStore.getLoginStatus()) {
      storage.set(UPLOADED_KEY, false)
      words.value = localWords()
      return
    }
    const isTold = await tellServer(isNewest).catch(() => false)
    const known = await listServerWords().catch(() => undefined)
    if (mine !== question)
      return
    isLost = !isTold || !known
    const shown = known ?? words.value
    words.value = isTold ? shown : withUntold(shown, localWords())
  }

  retryWhenBack(() => isLost, refresh)

  return {
    words,
    refresh,
    record(keyword: string): Promise<void> {
      const others = words.value.filter(entry => entry.keyword !== keyword)
      keep([{ keyword }, ...others].slice(0, MOST))
      return refresh({ isNewest: true })
    },
    /** Without a word, removes all. Rejects when the back end couldn't remove them. */
    async remove(keyword?: string): Promise<void> {
      question++
      if (LoginTokenStore.getLoginStatus()) {
        const isWord = (entry: SearchHistoryEntry) => entry.keyword === keyword
        const id = words.value.find(isWord)?.id ?? (keyword && (await listServerWords()).find(isWord)?.id)
        if (id || !keyword)
          await deleteGoodsHotWords(id ? { id } : {})
      }
      keep(keyword ? words.value.filter(entry => entry.keyword !== keyword) : [])
    },
  }
}
