import type { ManualPlatform } from './platforms'
import { onScopeDispose, shallowRef } from 'vue'
import { defaultAccountAvatar } from '@/features/people/shared/account-settings'
import { readText } from '@/phone/clipboard'
import { showLoading, showToast } from '@/runtime/feedback'
import { emptyForm } from './fields'
import { parseHomepage } from './platforms'

const AFTER_PASTE = 120
const AFTER_TYPING = 300

/**
 * Fills the form from the homepage whose link the user pastes or types. Where that fails, or the platform has no such
 * links, they fill it themselves. Answers about an earlier text are ignored.
 */
export function useRecognition(platform: ManualPlatform) {
  const { hosts = [], name = '' } = platform.homepage ?? {}
  const text = shallowRef('')
  /** Undefined until a link was looked up, on platforms that have such links. */
  const form = shallowRef(platform.homepage ? undefined : emptyForm(defaultAccountAvatar))
  const isRecognised = shallowRef(false)
  const busy = shallowRef(false)

  let ticket = 0
  let lastAsked = ''
  let timer: ReturnType<typeof setTimeout> | undefined

  const holdsLink = () => hosts.some(host => text.value.includes(host))

  let hideLoading = () => {}
  function rest() {
    hideLoading()
    busy.value = false
  }

  function drop() {
    ticket++
    clearTimeout(timer)
    rest()
  }
  onScopeDispose(drop)

  function clear() {
    drop()
    text.value = ''
    lastAsked = ''
    form.value = undefined
  }

  async function recognise() {
    const url = text.value.trim()
    if (!url || busy.value)
      return
    if (!holdsLink())
      return showToast(`请输入正确的${name}主页链接`)
    const mine = ++ticket
    lastAsked = url
    busy.value = true
    hideLoading = showLoading('识别中...')
    const found = await parseHomepage(platform, url).catch(() => undefined)
    if (mine !== ticket)
      return
    rest()
    form.value = found ?? emptyForm(defaultAccountAvatar)
    isRecognised.value = !!found
    showToast(found ? '识别成功' : '识别失败', { icon: found ? 'success' : undefined })
  }

  /** Looks the link up when the text stops changing, and only once for the same text. */
  function schedule(delay: number) {
    clearTimeout(timer)
    timer = setTimeout(() => {
      if (holdsLink() && text.value.trim() !== lastAsked)
        void recognise()
    }, delay)
  }

  async function paste() {
    clearTimeout(timer)
    const copied = await readText().then(copied => copied.trim(), () => undefined)
    if (copied) {
      if (copied !== text.value.trim())
        clear()
      text.value = copied
    }
    else if (!text.value.trim()) {
      showToast(copied === undefined ? `请粘贴${name}主页链接` : '剪贴板为空')
      return
    }
    await recognise()
  }

  return {
    text,
    form,
    /** The id comes from the platform. */
    isRecognised,
    busy,
    paste,
    pasted: () => schedule(AFTER_PASTE),
    typed(given: string) {
      if (given.trim() !== text.value.trim())
        drop()
      text.value = given
      schedule(AFTER_TYPING)
    },
    clear,
  }
}
