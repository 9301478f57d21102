import type { Id } from '../records'
import { tellFailure } from '@/core/requests/tell-failure'
import { showModal, showToast } from '@/runtime/feedback'
import { getCircle, joinCircle } from '../api'

/** Whether the user can post to the circle now. It must be running, and the user is a member or joins now. Otherwise a message tells why. */
export async function mayPostTo(id: Id): Promise<boolean> {
  const circle = await getCircle(id).catch(() => undefined)
  if (!circle || String(circle.id) !== String(id))
    showToast('圈子信息加载失败，请重试')
  else if (circle.operation_status !== 1)
    showToast('该圈子已停运')
  else
    return circle.is_joined || circle.is_owner || joins(circle.id)
  return false
}

async function joins(id: Id): Promise<boolean> {
  const answer = await showModal({
    title: '加入圈子后才能发布',
    content: '你还未加入该圈子，加入之后才能发布，是否确认加入。',
    confirmText: '确认加入',
  })
  if (answer !== 'confirm')
    return false
  try {
    await joinCircle(id)
    return true
  }
  catch (failure) {
    tellFailure(failure)
    return false
  }
}
