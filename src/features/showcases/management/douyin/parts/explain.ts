/*
 * Shows a text in a modal with a single button, so there is nothing to cancel.
 */
import { showModal } from '@/runtime/feedback'

export const explain = (title: string, content: string) =>
  showModal({ title, content, confirmText: '我知道了', showCancel: false })
