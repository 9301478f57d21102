import { onScopeDispose, shallowRef } from 'vue'
import { hasLoginEnded } from '@/core/login/within-login'
import { checkFollow, getFollowCode } from '@/features/orders/home/api'

interface Other { bindUserId: string, bindNickname: string }

const TICK = 1000
/** The code has expired after this many checks. */
const LIFE = 300

/**
 * The QR code for following the service account, renewed while it is shown.
 * Only one check runs at a time, and answers about an older code are ignored.
 */
export function useFollowCode(told: { followed: () => void, belongsToOther: (other: Other) => void, isNotRegistered: () => void }) {
  const address = shallowRef('')
  /** The code could not be loaded; the user can try again. */
  const isLost = shallowRef(false)
  let run = 0

  async function start(): Promise<void> {
    const mine = ++run
    address.value = ''
    isLost.value = false
    const code = await getFollowCode().catch(() => undefined)
    if (mine !== run)
      return
    if (!code?.url) {
      isLost.value = true
      return
    }
    address.value = code.url
    for (let asked = 0; asked <= LIFE; asked++) {
      await new Promise(resolve => setTimeout(resolve, TICK))
      if (mine !== run)
        return
      const status = await ask(code.scene_id)
      if (mine !== run)
        return
      if (status === 'end')
        return stop()
      if (status === 'renew')
        break
    }
    return start()
  }

  async function ask(sceneId: string): Promise<'end' | 'renew' | undefined> {
    const mine = run
    try {
      const { bind_status = 0, bind_user_id = '', bind_nickname = '' } = (await checkFollow(sceneId)).data ?? {}
      if (mine !== run)
        return
      if (bind_status === 1) {
        told.followed()
        return 'end'
      }
      if (bind_status === 2)
        told.belongsToOther({ bindUserId: bind_user_id, bindNickname: bind_nickname })
      else if (bind_status === 3)
        told.isNotRegistered()
      return bind_status === 2 || bind_status === 3 ? 'renew' : undefined
    }
    catch (failure) {
      return hasLoginEnded(failure) ? 'end' : undefined
    }
  }

  function stop(): void {
    run++
  }
  onScopeDispose(stop)

  return { address, isLost, start, stop }
}
