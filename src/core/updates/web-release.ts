import { isNative } from '@/phone/native'
import { showModal } from '@/runtime/feedback'
import { alivePages, frontPage } from '@/runtime/navigation'

/** The release for which this tab has already reloaded. */
const STARTED = 'vqr-started-release'

const mainScript = (page: Document) => page.querySelector('script[type=module][src]')?.getAttribute('src')

/** The main script of a newer release, if there is one. Not needed in the installed app, which contains all its files. */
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
  // Reload only once for each release, as servers may disagree about the newest; and only if the user is still on the same page.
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
 * Call it when a file of the app can't be loaded: a newer release may have replaced it. True when there is one, even if
 * the user declined to reload; unsaved input is asked about first.
 */
export const startNewerRelease = (start = () => location.reload()): Promise<boolean> =>
  offering ??= offer(start).finally(() => offering = undefined)
