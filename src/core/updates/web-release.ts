import { isNative } from '@/phone/native'
import { showModal } from '@/runtime/feedback'
import { alivePages, frontPage } from '@/runtime/navigation'

/** The release that this tab has started by itself. */
const STARTED = 'vqr-started-release'

const mainScript = (page: Document) => page.querySelector('script[type=module][src]')?.getAttribute('src')

/** What the web host names as the app by now, when that isn't this one. The installed app has all its files. */
async function newerRelease(): Promise<string | undefined> {
  if (isNative)
    return
  const answer = await fetch('/', { cache: 'no-store' })
  const named = answer.ok && mainScript(new DOMParser().parseFromString(await answer.text(), 'text/html'))
  return named && named !== mainScript(document) ? named : undefined
}

let offering: Promise<boolean> | undefined

async function offer(start: () => void): Promise<boolean> {
  const front = frontPage()
  const release = await newerRelease().catch(() => undefined)
  // Hosts that disagree would send it to and fro; whoever has gone elsewhere meanwhile stays there.
  if (!release || sessionStorage.getItem(STARTED) === release || frontPage() !== front)
    return false
  const losesWork = alivePages().some(page => page.isWrittenOn)
  if (!losesWork || await showModal({ title: '应用已更新', content: '重新加载后才能继续，未保存的内容会丢失', confirmText: '重新加载' }) === 'confirm') {
    sessionStorage.setItem(STARTED, release)
    start()
  }
  return true
}

/**
 * For a file of the app that can't be had: it may have gone with its release. True when there is a newer one, which
 * `start` loads; whoever has written something is asked first.
 */
export const startNewerRelease = (start = () => location.reload()): Promise<boolean> =>
  offering ??= offer(start).finally(() => offering = undefined)
