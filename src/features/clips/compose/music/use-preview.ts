import { onScopeDispose, shallowRef } from 'vue'
import { showToast } from '@/runtime/feedback'
import { onHide } from '@/runtime/page'

/** The longest wait in ms for music to begin. */
const PATIENCE = 60_000

/** Lets the user hear one track at a time. */
export function useMusicPreview() {
  const playing = shallowRef<{ id: number, /** The track is still loading. */ isWaiting: boolean }>()
  let player: HTMLAudioElement | undefined

  function stop() {
    playing.value = undefined
    player?.pause()
    player?.removeAttribute('src')
    player = undefined
  }

  async function play({ id, music_url }: { id: number, music_url: string }) {
    stop()
    playing.value = { id, isWaiting: true }
    const mine = player = new Audio(music_url)
    const fail = () => {
      if (mine !== player)
        return
      stop()
      showToast('音乐试听失败')
    }
    const patience = setTimeout(fail, PATIENCE)
    mine.onended = () => mine === player && stop()
    mine.onerror = fail
    try {
      await mine.play()
      if (mine === player)
        playing.value = { id, isWaiting: false }
    }
    catch {
      fail()
    }
    clearTimeout(patience)
  }

  onHide(stop)
  onScopeDispose(stop)
  return { playing, play, stop }
}
