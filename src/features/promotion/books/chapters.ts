/*
 * Serves the reading and copying of a book's chapters from one shared store of texts. Both actions
 * go through `fetchText`, which answers from the store, joins a running request or starts a new
 * one. Reading shows its outcome in `text` or `problem`, copying in toasts.
 */
import type { Chapter } from './api'
import { shallowReactive, shallowRef } from 'vue'
import { copyText } from '@/phone/clipboard'
import { showToast } from '@/runtime/feedback'
import { stayingOn } from '@/runtime/navigation'
import { getChapterText } from './api'
import { isBookId } from './book-text'

const EMPTY = '本章暂无可复制内容'
const FAILED = '正文加载失败，请重试'

/** The texts of a book's chapters, each fetched once. */
export function useChapters(bookId: string) {
  const texts = new Map<string, string>()
  const fetches = new Map<string, Promise<string>>()
  /** Chapters whose text is being loaded. */
  const busy = shallowReactive(new Set<string>())

  function fetchText(id: string): Promise<string> {
    const known = texts.get(id)
    if (known)
      return Promise.resolve(known)
    const running = fetches.get(id) ?? getChapterText(bookId, id).then((text) => {
      // An empty text isn't stored, so the next attempt asks the back end again.
      if (text)
        texts.set(id, text)
      return text
    }).finally(() => {
      // Runs after the entries below are made, since `finally` is never called synchronously.
      // Failures are cleared too, which makes a retry possible.
      fetches.delete(id)
      busy.delete(id)
    })
    fetches.set(id, running)
    busy.add(id)
    return running
  }

  // --- Reading ----------------------------------------------------------------------------------

  const current = shallowRef<Chapter>()
  const text = shallowRef('')
  const problem = shallowRef('')

  async function open(chapter: Chapter) {
    if (!isBookId(chapter.item_id.trim()))
      return showToast('章节信息异常，请重试')
    current.value = chapter
    text.value = ''
    problem.value = ''
    const found = await fetchText(chapter.item_id).catch(() => undefined)
    // Another chapter was opened meanwhile, or this one closed.
    if (current.value !== chapter)
      return
    text.value = found ?? ''
    // `undefined` stands for a failed request, '' for a chapter without text; each has its own
    // message.
    problem.value = found ? '' : found === '' ? EMPTY : FAILED
  }

  async function copy({ item_id }: Chapter) {
    if (!isBookId(item_id.trim()))
      return showToast('章节信息异常，请重试')
    if (busy.has(item_id))
      return showToast('正文加载中…')
    // Taken before the wait, so that a user who has left the page meanwhile gets neither a changed
    // clipboard nor a toast.
    const isHere = stayingOn()
    const found = await fetchText(item_id).catch(() => undefined)
    if (!isHere())
      return
    if (!found)
      return showToast(found === '' ? EMPTY : FAILED)
    await copyText(found).then(() => showToast('已复制本章正文', { icon: 'success' }), () => showToast('复制失败，请重试'))
  }

  return { busy, current, text, problem, open, copy, close: () => { current.value = undefined } }
}
