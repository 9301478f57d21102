/*
 * Finds out whether one place should show an opportunity card, and carries the user from the card
 * to the clean-up page or through the upgrade dialog. `refresh` fills `opportunity` and shows the
 * card; closing it or acting on it stores a mark for that user and place. Refreshing, handling and
 * hiding all raise the shared `question` number, which makes answers still on their way outdated.
 * Events go through `report`, which needs the opportunity and the card's id to be set first.
 */
import type { Opportunity } from './opportunity'
import type { GuideEvent } from './report'
import type { OpportunityPlace } from '@/trade/showcases/showcase-opportunity'
import { shallowRef } from 'vue'
import { LoginTokenStore } from '@/core/login/login-token'
import { guarded } from '@/core/requests/guarded'
import { tellFailure } from '@/core/requests/tell-failure'
import { ShowcaseTaskOperation, useShowcaseTaskStore } from '@/features/showcases/shared/tasks/showcase-task-store'
import { storage } from '@/phone/storage'
import { useUserStore } from '@/trade/people/user'
import { replaceStoreProduct } from '@/trade/showcases/showcase'
import { opportunityGuideKey, opportunityOwner, shouldShowOpportunityGuide } from '@/trade/showcases/showcase-opportunity'
import { openShowcaseCleanup, openShowcaseManagementByUrl } from '@/trade/showcases/showcase-routes'
import { findOpportunity } from './opportunity'
import { reportOpportunityGuideEvent } from './report'

/** The state of the card in one place and of its dialog. */
export function useOpportunityGuideState(placement: OpportunityPlace) {
  const user = useUserStore()
  const visible = shallowRef(false)
  /** False until the first answer or failure. */
  const isKnown = shallowRef(false)
  const confirmVisible = shallowRef(false)
  /** Kept after the card is hidden, because the dialog still shows it. */
  const opportunity = shallowRef<Opportunity>()

  // The number of the latest question. An answer whose own number differs is dropped.
  let question = 0
  let instanceId = ''
  const reported = new Set<string>()

  /** Each action is reported only once each time the card is shown. */
  function report(action: string, more: Pick<GuideEvent, 'closeType' | 'actionTarget'> = {}): void {
    if (!opportunity.value || reported.has(action))
      return
    reported.add(action)
    void reportOpportunityGuideEvent({ instanceId, placement, action, opportunity: opportunity.value, ...more })
  }

  /** The card stays as it is until the answer has come, and after a failure. */
  async function refresh(): Promise<void> {
    const mine = ++question
    const isLoggedIn = LoginTokenStore.getLoginStatus()
    // While the user's data is still loading nothing can be decided, so `isKnown` stays as it was
    // and a later call has to follow.
    if (isLoggedIn && !user.isUserInfoReady)
      return
    // A failure also resolves to `undefined`, like having found nothing, so this flag is needed to
    // tell them apart. Without it a failed request would hide a visible card.
    let hasFailed = false
    const found = isLoggedIn && shouldShowOpportunityGuide(user, placement)
      ? await findOpportunity(user).catch(() => { hasFailed = true })
      : undefined
    if (mine !== question)
      return
    isKnown.value = true
    if (hasFailed)
      return
    visible.value = !!found
    if (!found)
      return
    opportunity.value = found
    // The new id and the emptied set have to come before the exposure event, which would otherwise
    // carry the previous id or be dropped as already reported.
    instanceId = `${Date.now()}-${Math.floor(Math.random() * 1e9)}`
    reported.clear()
    report('exposure')
  }

  /** Hides the card in this place for some hours. */
  function markHandled(): void {
    // Without this, a refresh still under way could show the card again right after the user dealt
    // with it.
    question++
    const owner = opportunityOwner(user)
    // Without an owner there is no key to store the mark under; the card is hidden all the same.
    if (owner)
      storage.set(opportunityGuideKey(owner, placement), { handledAt: Date.now(), scene: opportunity.value?.scene })
    visible.value = false
  }

  function close(): void {
    markHandled()
    report('close', { closeType: 'manual' })
  }

  function action(): void {
    markHandled()
    if (opportunity.value?.scene === 'cleanup') {
      report('click', { actionTarget: 'cleanup_detail' })
      openShowcaseCleanup({ source: placement, scene: 'cleanup' })
    }
    else {
      report('click', { actionTarget: 'upgrade_confirm' })
      confirmVisible.value = true
    }
  }

  const upgradeNow = guarded(async () => {
    // Reported once per card, so a second try after a failure isn't counted again.
    report('confirm_submit', { actionTarget: 'upgrade_confirm_submit' })
    try {
      const { task_id } = await replaceStoreProduct({ is_all: true, add_card: false })
      // An empty id means there is no task to follow; the dialog closes as after any accepted
      // upgrade.
      if (task_id)
        await useShowcaseTaskStore().createTask({ taskId: task_id, operation: ShowcaseTaskOperation.MANUAL_UPGRADE })
      confirmVisible.value = false
    }
    catch (failure) {
      // The dialog isn't closed here, so the user can try again from it.
      tellFailure(failure, '操作失败，请稍后重试')
    }
  })

  function closeConfirm(): void {
    if (upgradeNow.busy.value)
      return
    report('confirm_close', { actionTarget: 'upgrade_confirm_close' })
    confirmVisible.value = false
  }

  function viewUpgradeDetail(): void {
    if (upgradeNow.busy.value)
      return
    report('confirm_detail', { actionTarget: 'upgrade_confirm_detail' })
    confirmVisible.value = false
    openShowcaseManagementByUrl('/subpackages/packageForWorkBox/shopwindow-increase/main?tab=1')
  }

  function hide(): void {
    question++
    visible.value = false
    // A running upgrade keeps its dialog, which `upgradeNow` closes itself on success.
    if (!upgradeNow.busy.value)
      confirmVisible.value = false
  }

  return { visible, isKnown, opportunity, confirmVisible, refresh, hide, close, action, closeConfirm, viewUpgradeDetail, upgradeNow }
}
