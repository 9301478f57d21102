import { watch } from 'vue'
import { onShow, usePage } from '@/runtime/page'
import { useRebateDisplayStore } from '@/trade/commissions/rebate-display'

/** What goods earn depends on whether the company gets coins: when that changes, they are loaded anew, on a hidden page once it is back. */
export function reloadWithRebate(reload: () => unknown): void {
  const page = usePage()
  const rebate = useRebateDisplayStore()
  let known = rebate.rebate_status

  function check() {
    if (!page.visible || known === rebate.rebate_status)
      return
    known = rebate.rebate_status
    void reload()
  }
  watch(() => rebate.rebate_status, check)
  onShow(check)
}
