import type { Page } from './page'
import { computed, shallowReactive, shallowRef } from 'vue'
import { frontPage } from './navigation'

export interface ToastOptions {
  /** ms */
  duration?: number
}

export interface ModalOptions {
  title?: string
  content?: string
  confirmText?: string
  cancelText?: string
  showCancel?: boolean
  /** Confirming destroys something: its button is red. */
  warning?: boolean
}

/** `dismiss`: closed by the back key or by tapping beside it, without an answer. */
export type ModalAnswer = 'confirm' | 'cancel' | 'dismiss'

export interface Modal extends Required<ModalOptions> {
  id: number
  /** The colours of the page that asks. */
  colours: Record<string, string>
  answer: (answer: ModalAnswer) => void
}

export const toastText = shallowRef('')
/** The same text again is news as well: it gets a box of its own. */
export const toastNumber = shallowRef(0)
export const modals = shallowReactive<Modal[]>([])

let toastTimer: ReturnType<typeof setTimeout> | undefined
let lastModal = 0

/** A short text over everything; a later one replaces it. */
export function showToast(text: string, { duration = 2000 }: ToastOptions = {}): void {
  clearTimeout(toastTimer)
  toastText.value = text
  toastNumber.value++
  toastTimer = setTimeout(hideToast, duration)
}

export function hideToast(): void {
  clearTimeout(toastTimer)
  toastText.value = ''
}

export const announcements = shallowReactive<{ id: number, text: string }[]>([])
let lastAnnouncement = 0

/**
 * Tells who can't see it what has changed on the screen. Of a page that isn't in front nothing is told.
 * A toast is heard without it.
 */
export function announce(text: string, page = frontPage()): void {
  if (page !== frontPage())
    return
  const news = { id: ++lastAnnouncement, text }
  announcements.push(news)
  // Nobody comes across it later, at the end of a page.
  setTimeout(() => announcements.splice(announcements.indexOf(news), 1), 3000)
}

const covers = shallowReactive(new Map<Page | undefined, { text: string }>())
export const loadingText = computed(() => covers.get(frontPage())?.text)

/**
 * Holds off taps until the returned function is called, or until the page is left: the back key still works. A late answer
 * takes away the cover of its own page alone.
 *
 *     const hideLoading = showLoading()
 *     await send().finally(hideLoading)
 */
export function showLoading(text = '加载中'): () => void {
  const page = frontPage()
  const cover = { text }
  covers.set(page, cover)
  return () => {
    if (covers.get(page) === cover)
      covers.delete(page)
  }
}

const colourNames = ['--brand', '--warm', '--surface', '--line', '--text', '--text-2', '--text-3']

/** Some areas set them anew. */
function coloursOf(page?: Page): Record<string, string> {
  const style = page?.scroller && getComputedStyle(page.scroller)
  return style ? Object.fromEntries(colourNames.map(name => [name, style.getPropertyValue(name)])) : {}
}

export function showModal(options: ModalOptions): Promise<ModalAnswer> {
  return new Promise((resolve) => {
    const modal: Modal = {
      title: '',
      content: '',
      confirmText: '确定',
      cancelText: '取消',
      showCancel: true,
      warning: false,
      ...options,
      colours: coloursOf(frontPage()),
      id: ++lastModal,
      answer(answer) {
        const index = modals.indexOf(modal)
        if (index >= 0)
          modals.splice(index, 1)
        resolve(answer)
      },
    }
    modals.push(modal)
  })
}

/**
 * Takes back the open questions, and what is said from here to the next moment: the one whom all that concerns is going,
 * and what they had begun complains as it ends.
 */
export function hush(): void {
  const said = toastNumber.value
  setTimeout(() => {
    if (toastNumber.value !== said)
      hideToast()
    for (const modal of [...modals])
      modal.answer('dismiss')
  })
}
