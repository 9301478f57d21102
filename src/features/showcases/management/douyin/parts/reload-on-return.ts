import { onShow } from '@/runtime/page'

/** Loads a list anew whenever its page shows again. */
export function reloadOnReturn(list: { reload: () => unknown }): void {
  let isBack = false
  onShow(() => {
    if (isBack)
      void list.reload()
    isBack = true
  })
}
