import type { Page } from './page'
import { computed, shallowReactive, shallowRef } from 'vue'
import { frontPage } from './navigation'
import { lastTapAt } from './taps'

export interface ToastOptions {
  /** In ms; a long text stays longer. */
  duration?: number
  /** Shows a tick above the text. */
  icon?: 'success'
  /**
   * `last`: no other toast replaces it, as it explains the failures that follow. `unasked`: the user hasn't tapped for
   * it, so it doesn't replace a toast that is newer than the last tap.
   */
  rank?: 'usual' | 'last' | 'unasked'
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
  /** The colours of the page that opened it. */
  colours: Record<string, string>
  answer: (answer: ModalAnswer) => void
}

export const toastText = shallowRef('')
export const toastIcon = shallowRef<ToastOptions['icon']>()
/** Counts toasts, so that a repeated text is shown as a new one. */
export const toastNumber = shallowRef(0)
export const modals = shallowReactive<Modal[]>([])

let toastTimer: ReturnType<typeof setTimeout> | undefined
/** The last toast. */
const lastToast: { rank: ToastOptions['rank'], at: number } = { rank: 'usual', at: 0 }
let lastModal = 0

/** The time to read one character, in ms. */
const READING = 150

function mayReplace(rank: ToastOptions['rank']): boolean {
  if (!toastText.value || rank === 'last')
    return true
  return lastToast.rank !== 'last' && (rank !== 'unasked' || lastToast.rank === 'unasked' || lastToast.at < lastTapAt())
}

/** Shows a short text above everything. A later toast replaces it; for exceptions, see `rank`. */
export function showToast(text: string, { duration = 2000, icon, rank = 'usual' }: ToastOptions = {}): void {
  if (!mayReplace(rank))
    return
  clearTimeout(toastTimer)
  Object.assign(lastToast, { rank, at: performance.now() })
  toastText.value = text
  toastIcon.value = icon
  toastNumber.value++
  toastTimer = setTimeout(hideToast, Math.max(duration, text.length * READING))
}

export function hideToast(): void {
  clearTimeout(toastTimer)
  toastText.value = ''
}

/** Hides a toast that the user has read, unless another one has followed or it explains the failures to come. */
export function hideOldToast(number: number): void {
  if (toastNumber.value === number && lastToast.rank !== 'last')
    hideToast()
}

export const announcements = shallowReactive<{ id: number, text: string }[]>([])
let lastAnnouncement = 0

/** Announces a change to screen readers, for the front page only. Toasts are announced anyway. */
export function announce(text: string, page = frontPage()): void {
  if (page !== frontPage())
    return
  const news = { id: ++lastAnnouncement, text }
  announcements.push(news)
  // Removed, so that screen readers don't find old texts at the page's end.
  setTimeout(() => announcements.splice(announcements.indexOf(news), 1), 3000)
}

const covers = shallowReactive(new Map<Page | undefined, { text: string }>())
export const loadingText = computed(() => covers.get(frontPage())?.text)

/**
 * Blocks taps on the front page until the returned function is called or the page is left. The back key still works. A
 * late call doesn't unblock another page.
 *
 *     const hideLoading = showLoading()
 *     await send().finally(hideLoading)
 */
export function showLoading(text = '加载中'): () => void {
  // It is about the deed before this one, and would lie over the box.
  if (lastToast.rank !== 'last' && lastToast.at < lastTapAt())
    hideToast()
  const page = frontPage()
  const cover = { text }
  covers.set(page, cover)
  return () => {
    if (covers.get(page) === cover)
      covers.delete(page)
  }
}

const colourNames = ['--brand', '--warm', '--surface', '--line', '--text', '--text-2', '--text-3']

/** Some areas override these colours. */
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

/** For a login that ends: closes all questions, and hides the toast if one appears right after this call. */
export function dismissMessages(): void {
  const said = toastNumber.value
  lastToast.rank = 'usual'
  setTimeout(() => {
    if (toastNumber.value !== said)
      hideToast()
    for (const modal of [...modals])
      modal.answer('dismiss')
  })
}
