import { shallowReactive, shallowRef } from 'vue'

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
}

/** `dismiss`: closed by the back key or by tapping beside it, without an answer. */
export type ModalAnswer = 'confirm' | 'cancel' | 'dismiss'

export interface Modal extends Required<ModalOptions> {
  id: number
  answer: (answer: ModalAnswer) => void
}

export const toastText = shallowRef('')
export const loadingText = shallowRef<string>()
export const modals = shallowReactive<Modal[]>([])

let toastTimer: ReturnType<typeof setTimeout> | undefined
let lastModal = 0

/** A short text over everything; a later one replaces it. */
export function showToast(text: string, { duration = 2000 }: ToastOptions = {}): void {
  clearTimeout(toastTimer)
  toastText.value = text
  toastTimer = setTimeout(hideToast, duration)
}

export function hideToast(): void {
  clearTimeout(toastTimer)
  toastText.value = ''
}

/** Holds off taps until `hideLoading`. */
export function showLoading(text = '加载中'): void {
  loadingText.value = text
}

export function hideLoading(): void {
  loadingText.value = undefined
}

export function showModal(options: ModalOptions): Promise<ModalAnswer> {
  return new Promise((resolve) => {
    const modal: Modal = {
      title: '',
      content: '',
      confirmText: '确定',
      cancelText: '取消',
      showCancel: true,
      ...options,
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
