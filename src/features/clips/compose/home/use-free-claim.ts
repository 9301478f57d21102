import { computed } from 'vue'
import { guarded } from '@/core/requests/guarded'
import { saysNo } from '@/core/requests/refusal'
import { doubtOf, tellFailure } from '@/core/requests/tell-failure'
import { showRewardedAd } from '@/phone/ads'
import { showModal, showToast } from '@/runtime/feedback'
import { onShow } from '@/runtime/page'
import { sliceComposeRewardAdUnit } from '@/settings'
import { useLatestAnswer } from '@/ui/loading/latest-answer'
import { queryFreeQuota } from '../quota'
import { claimFreeClip } from './api'

/** Shown until the back end has sent the real number. */
const USUAL = 2

const newClaimId = () => `compose-${Date.now()}-${Math.random().toString(36).slice(2, 12)}`
const offer = async (content: string, confirmText: string) => await showModal({ title: '领取失败', content, confirmText }) === 'confirm'

async function watchAd(): Promise<boolean> {
  try {
    while (!await showRewardedAd(sliceComposeRewardAdUnit)) {
      if (!await offer('广告未完整观看，暂未获得免费成片额度。', '重新观看'))
        return false
    }
    return true
  }
  catch {
    showToast('广告暂不可用，请稍后再试')
    return false
  }
}

/** Gives the user a free clip for each ad that was watched to its end. */
export function useFreeClaim() {
  const quota = useLatestAnswer(queryFreeQuota)
  onShow(quota.reload)
  const claimable = computed(() => Math.max(quota.answer.value?.claimable ?? USUAL, 0))

  /** Resolves with the reason when it is unknown whether the claim has worked, otherwise with an empty text. */
  async function claim(id: string): Promise<string> {
    try {
      showToast(await claimFreeClip(id) ? '领取成功，已获得1条免费额度' : '今日免费额度已领完')
      quota.reload()
      return ''
    }
    catch (failure) {
      if (!saysNo(failure))
        return doubtOf(failure)
      tellFailure(failure, '领取失败，请稍后再试')
      return ''
    }
  }

  /** The claim id of an ad that was watched, until its reward is confirmed. */
  let pending = ''

  const startRewardedClaim = guarded(async () => {
    if (claimable.value === 0)
      return showToast('今日权益已领完')
    const id = pending || (await watchAd() ? newClaimId() : '')
    if (!id)
      return
    pending = id
    for (let doubt = await claim(id); doubt; doubt = await claim(id)) {
      if (!await offer(`${doubt}，免费额度领取未确认。`, '重试领取'))
        return
    }
    pending = ''
  })

  return { claimable, loading: quota.busy, startRewardedClaim }
}
