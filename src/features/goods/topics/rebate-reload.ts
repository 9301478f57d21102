import { watch } from 'vue'
import { onShow, usePage } from '@/runtime/page'
import { useRebateDisplayStore } from '@/trade/commissions/rebate-display'

/** Reloads the goods when the company joins or leaves the coin programme. A hidden page waits until it is shown again. */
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
