/*
 * Asks the back end for the user's face verification state and reduces it to a yes or no for the
 * caller. On a no, the user gets a toast or the verification itself. Each answer that arrives
 * while the user is still on the page also updates `isInReview`.
 */
import { shallowRef } from 'vue'
import { tellFailure } from '@/core/requests/tell-failure'
import { openFaceAuth } from '@/features/money/shared/face-auth'
import { showToast } from '@/runtime/feedback'
import { stayingOn } from '@/runtime/navigation'
import { getFaceAuthState } from '../api'

const IN_REVIEW = 2
const PASSED = 3
const otherStates: Record<number, string> = { 1: '未认证', 4: '认证失败', 5: '认证过期' }

/** Checks whether the user has passed the face verification, and opens it when they haven't. */
export function useFaceCheck() {
  const isInReview = shallowRef(false)

  async function hasPassed(): Promise<boolean> {
    const isHere = stayingOn()
    const answer = await getFaceAuthState().catch((failure) => {
      if (isHere())
        tellFailure(failure, '人脸认证状态查询失败，请稍后重试')
    })
    // A failed query ends here too, because its handler returns nothing, so failure counts as not
    // passed.
    if (!answer || !isHere())
      return false
    const { face_auth_state: state, face_auth_link: url } = answer
    isInReview.value = state === IN_REVIEW
    if (state === IN_REVIEW)
      showToast('人脸认证审核中,请稍后重试。')
    else if (state !== PASSED && url)
      void openFaceAuth(url)
    else if (state !== PASSED)
      showToast(`人脸认证${otherStates[state] ?? '未完成'}`)
    return state === PASSED
  }

  return { isInReview, hasPassed }
}
