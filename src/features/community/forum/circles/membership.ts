import type { CommunityCircle, Id } from '../records'
import type { Recent } from '@/core/requests/recent-results'
import { shallowReactive } from 'vue'
import { appEvents, onAppEvent } from '@/core/events'
import { forgetWithUser } from '@/core/login/user-bound'
import { guarded } from '@/core/requests/guarded'
import { isRecent, recent } from '@/core/requests/recent-results'
import { tellFailure } from '@/core/requests/tell-failure'
import { showModal, showToast } from '@/runtime/feedback'
import { exitCircle, joinCircle } from '../api'

declare module '@/core/events' {
  interface AppEvents {
    /** The user has joined or left a circle. */
    circleMembershipChanged: CommunityCircle
  }
}

const lately = new Map<Id, Recent<boolean>>()
forgetWithUser(() => lately.clear())
/** The circle as the user has just joined or left it: the back end's answers may not say it yet. */
export function asChosen(circle: CommunityCircle): CommunityCircle {
  const choice = lately.get(circle.id)
  return choice && isRecent(choice) ? { ...circle, is_joined: choice.result } : circle
}

/** The back end has accepted it. */
export function tellMembership(circle: CommunityCircle): void {
  lately.set(circle.id, recent(circle.is_joined))
  appEvents.emit('circleMembershipChanged', circle)
}

/**
 * Joins or leaves one circle at a time, or with `keyOf` one at a time for each key. `changed` is called after the back end
 * has accepted it, also for circles that were joined or left on other pages.
 */
export function useMembership(changed: (circle: CommunityCircle) => unknown, keyOf?: (circle: CommunityCircle) => Id) {
  /** The circles that the user is joining or leaving. */
  const busyIds = shallowReactive(new Set<Id>())
  async function change({ id, is_joined }: CommunityCircle): Promise<boolean> {
    if (is_joined && await showModal({ title: '退出圈子', content: '您已加入该圈子，是否退出该圈子', confirmText: '确认' }) !== 'confirm')
      return false
    try {
      await (is_joined ? exitCircle : joinCircle)(id)
      return true
    }
    catch (failure) {
      tellFailure(failure)
      return false
    }
  }

  const toggle = guarded(async (circle: CommunityCircle) => {
    if (circle.is_owner || circle.operation_status !== 1)
      return
    busyIds.add(circle.id)
    const hasChanged = await change(circle)
    busyIds.delete(circle.id)
    if (!hasChanged)
      return
    showToast(circle.is_joined ? '退出成功' : '加入成功')
    tellMembership({ ...circle, is_joined: !circle.is_joined })
  }, keyOf)
  onAppEvent('circleMembershipChanged', changed)

  return { isBusy: ({ id }: CommunityCircle) => busyIds.has(id), toggle }
}
