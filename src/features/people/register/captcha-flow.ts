import { onScopeDispose, reactive, readonly, watch } from 'vue'
import { refusalText } from '@/core/requests/refusal'
import { fetchRegisterCaptcha, sendSmsCode } from '@/features/people/login/api'
import { onHide } from '@/runtime/page'

const closed = {
  visible: false,
  /** The picture as a data address. */
  imageSrc: '',
  value: '',
  loading: false,
  submitting: false,
  errorText: '',
}

const errorTextOf = (failure: unknown) => refusalText(failure) || '服务器又开小差了，请稍后再试'

export type CaptchaFlow = ReturnType<typeof useCaptchaFlow>

/**
 * The picture whose characters the back end wants before it sends a registration code. It belongs to the number that it
 * was opened for: it closes when that changes, and when the page is left.
 */
export function useCaptchaFlow(phone: () => string) {
  const state = reactive({ ...closed })
  let captcha = { id: '', expires: 0 }
  let registerType = 0
  /** Answers to an earlier request are ignored. */
  let question = 0
  let settle = { sent: () => {}, givenUp: () => {} }

  function reset() {
    question++
    captcha = { id: '', expires: 0 }
    Object.assign(state, closed)
  }

  function close() {
    reset()
    settle.givenUp()
  }

  async function refresh({ keepError = false } = {}) {
    if (!state.visible || state.loading || state.submitting)
      return
    const mine = ++question
    captcha = { id: '', expires: 0 }
    Object.assign(state, { loading: true, imageSrc: '', value: '', errorText: keepError ? state.errorText : '' })
    const answer = await fetchRegisterCaptcha(phone()).catch((failure: unknown) => ({ errorText: errorTextOf(failure) }))
    if (mine !== question)
      return
    state.loading = false
    if ('errorText' in answer) {
      state.errorText = answer.errorText
      return
    }
    captcha = { id: answer.captcha_id, expires: Date.now() + answer.expires_in * 1000 }
    state.imageSrc = `data:image/png;base64,${answer.image}`
  }

  async function submit() {
    const captcha_code = state.value.trim()
    if (state.loading || state.submitting || !captcha.id || !captcha_code)
      return
    if (Date.now() >= captcha.expires)
      return refresh()
    const mine = question
    Object.assign(state, { submitting: true, errorText: '' })
    try {
      await sendSmsCode(
        { phone: phone(), scene: 'register', register_type: registerType, captcha_id: captcha.id, captcha_code },
        { ignoreDefaultErrorToast: true },
      )
    }
    catch (failure) {
      if (mine !== question)
        return
      Object.assign(state, { submitting: false, errorText: errorTextOf(failure) })
      // Each picture is valid for one attempt.
      return refresh({ keepError: true })
    }
    if (mine === question) {
      reset()
      settle.sent()
    }
  }

  watch(phone, close, { flush: 'sync' })
  onHide(close)
  onScopeDispose(close)

  return {
    state: readonly(state),
    /** Resolves when the code was sent; rejects without a reason when the user cancels. */
    open(type = 0): Promise<void> {
      close()
      registerType = type
      state.visible = true
      void refresh()
      return new Promise((sent, givenUp) => settle = { sent, givenUp })
    },
    close,
    refresh,
    submit,
    input(value: string) {
      Object.assign(state, { value, errorText: '' })
    },
    /** Without its picture the captcha can't be solved: forget its id. */
    imageError() {
      captcha.id = ''
      state.imageSrc = ''
    },
  }
}
