import { shallowRef } from 'vue'
import { LoginTokenStore } from '@/core/login/login-token'
import { key, listOf, patchOf, text } from '@/core/requests/answer'
import { recall } from '@/core/requests/recall'
import { storage } from '@/phone/storage'
import { retryWhenBack } from '@/ui/loading/network-return'
import { withUntold } from '../../search/search/search-history'
import { clearWxSearches, listWxSearches, uploadWxSearches } from '../api'

/** Storage key of the words on this phone, the newest first. */
const LOCAL_KEY = 'wx_history_list'
/** Storage key: since the last visit as a guest, the words were sent to the back end. */
const UPLOADED_KEY = 'wx_first_add_local_history'
const MOST = 10

/** The back end calls the word `content`, the phone `keyword`. */
interface StoredWord { id?: string | number, content?: string, keyword?: string }
/** Only the back end's words have an id. */
interface Word { id?: string | number, keyword: string }

const wordOf = ({ id, content, keyword }: StoredWord): Word => ({ id, keyword: content || keyword || '' })
const readable = (words: StoredWord[]) => words.map(wordOf).filter(({ keyword }) => keyword)
const localWords = () => readable(recall(LOCAL_KEY, listOf(patchOf({ id: key, content: text, keyword: text }))) ?? [])

/** Sends this phone's words to the back end: once after a log-in, later only if there are new ones. */
async function handOver(): Promise<void> {
  const words = localWords()
  if (storage.get(UPLOADED_KEY) === true ? words.every(({ id }) => id) : !words.length)
    return
  await uploadWxSearches({ content: words.map(({ keyword }) => keyword) })
  storage.set(UPLOADED_KEY, true)
  storage.set(LOCAL_KEY, [])
}

/** The search history for WeChat Channels: the user's, or for guests that of this phone. */
export function useWxSearchHistory() {
  const words = shallowRef<Word[]>([])
  let question = 0
  /** The last refresh failed, at least in part. */
  let isLost = false

  function keep(next: Word[]) {
    words.value = next
    storage.set(LOCAL_KEY, next)
  }

  async function refresh(): Promise<void> {
    const mine = ++question
    if (!LoginTokenStore.getLoginStatus()) {
      storage.set(UPLOADED_KEY, false)
      words.value = localWords()
      return
    }
    const isTold = await handOver().then(() => true, () => false)
    const known = await listWxSearches().catch(() => undefined)
    if (mine !== question)
      return
    isLost = !isTold || !known
    const shown = known ? readable(known.list) : words.value
    words.value = isTold ? shown : withUntold(shown, localWords())
  }
  retryWhenBack(() => isLost, refresh)

  return {
    words,
    refresh,
    /** The word is sent to the back end at the next visit. */
    record(keyword: string): void {
      const known = words.value.find(word => word.keyword === keyword)
      keep([known ?? { keyword }, ...words.value.filter(word => word.keyword !== keyword)].slice(0, MOST))
    },
    /** Without a word, removes all. Rejects when the back end couldn't remove them. */
    async remove(keyword?: string): Promise<void> {
      question++
      if (LoginTokenStore.getLoginStatus()) {
        const ids = words.value.filter(word => word.keyword === keyword).flatMap(({ id }) => id || [])
        await Promise.all(keyword ? ids.map(id => clearWxSearches({ id })) : [clearWxSearches({ all: true })])
      }
      keep(keyword ? words.value.filter(word => word.keyword !== keyword) : [])
    },
  }
}
