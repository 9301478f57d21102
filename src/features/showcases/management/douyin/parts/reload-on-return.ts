import { onShow } from '@/runtime/page'

/** Reloads a list whenever its page is shown again. */
export function reloadOnReturn(list: { reload: () => unknown }): void {
  let isBack = false
  onShow(() => {
    if (isBack)
      void list.reload()
    isBack = true
  })
}
