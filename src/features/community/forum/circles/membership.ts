import type { CommunityCircle, Id } from '../records'
import { shallowReactive } from 'vue'
import { appEvents, onAppEvent } from '@/core/events'
import { guarded } from '@/core/requests/guarded'
import { tellFailure } from '@/core/requests/tell-failure'
import { showModal, showToast } from '@/runtime/feedback'
import { exitCircle, joinCircle } from '../api'

declare module '@/core/events' {
  interface AppEvents {
    /** The user has joined or left a circle. */
    circleMembershipChanged: CommunityCircle
  }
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
    showToast(circle.is_joined ? '退出成功' : '加入成功', { icon: 'success' })
    appEvents.emit('circleMembershipChanged', { ...circle, is_joined: !circle.is_joined })
  }, keyOf)
  onAppEvent('circleMembershipChanged', changed)

  return { isBusy: ({ id }: CommunityCircle) => busyIds.has(id), toggle }
}
