import type { UpgradeChoice } from '@/features/showcases/shared/upgrades/AddShowcaseConfirmPopup.vue'
import type { Replacement } from '@/trade/showcases/showcase'
import type { ShowcaseItem } from '@/trade/showcases/showcase-goods'
import { computed } from 'vue'
import { guarded } from '@/core/requests/guarded'
import { tellFailure } from '@/core/requests/tell-failure'
import { ShowcaseTaskOperation } from '@/features/showcases/shared/tasks/showcase-task-store'
import { showLoading, showToast } from '@/runtime/feedback'
import { commissionDiffMicros, formatMicrosWan } from '@/trade/commissions/gains'
import { getDiffCommission, replaceStoreProduct, saveStoreLog } from '@/trade/showcases/showcase'
import { useLateDialog } from '@/ui/dialogs/late-dialog'
import { useLatestAnswer } from '@/ui/loading/latest-answer'
import { useShowcase } from '../showcase'
import { ShowcaseTab } from '../view'
import { canEarnMore, idOf } from './product'

/** The ticked products; they may include products that aren't loaded yet. */
interface Selection {
  chosen: () => ShowcaseItem[]
  /** All products that could earn more are selected, except `spared`. */
  isWhole: () => boolean
  /** The unticked products, loaded or not. */
  spared: () => ShowcaseItem[]
}

const log = (event: string) => saveStoreLog({ event, flag: new Date().getDate() % 2 || 2 })

/** The extra earnings of upgrading the selection, empty while unknown, and the number of products, NaN while unknown. */
function useUpgradeEstimate({ chosen, isWhole, spared }: Selection) {
  const { scope, view } = useShowcase()
  const estimate = useLatestAnswer(async () => {
    if (view.value.tab !== ShowcaseTab.UPGRADEABLE || !chosen().length)
      return undefined
    if (isWhole())
      return getDiffCommission({ author_id: scope.value.author_id, exclude_item: spared().map(idOf) })
    const better = chosen().filter(canEarnMore)
    return { total_product: better.length, commission_diff_display_amount_micros: better.reduce((sum, item) => sum + commissionDiffMicros(item), 0) }
  }, { on: [chosen, isWhole], wait: 250 })
  const answer = computed(() => estimate.busy.value || estimate.failure.value ? undefined : estimate.answer.value)
  return {
    gain: computed(() => formatMicrosWan(answer.value?.commission_diff_display_amount_micros ?? 0)),
    count: computed(() => answer.value?.total_product ?? Number.NaN),
  }
}

/** Replaces products with the same ones at a higher commission, after the user has confirmed. */
export function useUpgrade(selection: Selection, change: (item: ShowcaseItem, patch: Partial<ShowcaseItem>) => void) {
  const { chosen, isWhole, spared } = selection
  const { follow, scope } = useShowcase()
  const { gain, count } = useUpgradeEstimate(selection)
  const popup = useLateDialog<[count: number]>()
  /** The products that the open question is about; later changes of the selection don't count. */
  let wanted: Pick<Replacement, 'is_all' | 'exclude_item' | 'author_id' | 'item'> = {}
  /** The single product to upgrade; undefined for the selection. */
  let single: ShowcaseItem | undefined

  function upgradeOne(item: ShowcaseItem) {
    saveStoreLog({ event: 'mp-window-manage-upgrade-tab-upgrade-one', flag: 0 })
    if (!item.product?.product_id)
      return showToast('所选商品已失效')
    single = item
    wanted = { item: [idOf(item)] }
    popup.open(1)
  }

  function upgradeChosen() {
    if (!chosen().length)
      return showToast('请先选择商品')
    const upgradeable = isWhole() ? count.value : chosen().filter(canEarnMore).length
    if (upgradeable === 0 && !chosen().some(canEarnMore))
      return showToast('当前所选商品不支持升佣')
    log('mp-window-manage-upgrade-tab-upgrade-all')
    single = undefined
    wanted = isWhole()
      ? { is_all: true, exclude_item: spared().map(idOf), author_id: scope.value.author_id }
      : { item: chosen().filter(canEarnMore).map(idOf) }
    // The back end's number may be 0 or missing although a ticked product could earn more.
    popup.open(upgradeable || Number.NaN)
  }

  const submit = guarded(async ({ keepHighCommission, addCard }: UpgradeChoice) => {
    log('mp-upgrade-pop-confirm')
    const hideLoading = showLoading('正在操作中...')
    const alone = single
    const done = () => alone && change(alone, { is_can_replace: false })
    try {
      const { task_id } = await replaceStoreProduct({ ...wanted, add_card: addCard, keep_high_commission: keepHighCommission })
      await follow(task_id, { operation: ShowcaseTaskOperation.MANUAL_UPGRADE, done })
    }
    catch (failure) {
      tellFailure(failure, '操作失败，请稍后重试')
    }
    finally {
      hideLoading()
    }
  })

  return { gain, popup, upgradeOne, upgradeChosen, submit }
}
