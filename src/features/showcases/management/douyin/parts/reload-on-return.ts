import { onShow } from '@/runtime/page'

interface Reloadable { pages: readonly unknown[], reload: () => unknown }

/** Loads a list anew whenever its page shows again, unless somebody has read on: they find it as they left it. */
export function reloadOnReturn(list: Reloadable): void {
  let isBack = false
  onShow(() => {
    if (isBack && list.pages.length < 2)
      void list.reload()
    isBack = true
  })
}
