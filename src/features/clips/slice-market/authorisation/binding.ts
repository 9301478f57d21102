import type { BindStep } from './bind-steps'
import type { BindingOutcome, BindingService } from './binding-service'
import { onScopeDispose, reactive, shallowRef } from 'vue'
import { isMobilePhone } from '@/core/figures/text'
import { guarded } from '@/core/requests/guarded'
import { wordsForUsers } from '@/core/requests/refusal'
import { tellFailure } from '@/core/requests/tell-failure'
import { showToast } from '@/runtime/feedback'
import { stayingOn } from '@/runtime/navigation'
import { retryWhenBack } from '@/ui/loading/network-return'
import { bindSteps, informationStep } from './bind-steps'

interface Bindable {
  state?: number
  phone?: string
  need_rebind_account?: number
  need_rebind_settlement?: number
}

interface BindingOptions<Application extends Bindable> {
  /** The application's id. */
  id: string
  service: BindingService
  load: (id: string) => Promise<Application>
  /** The name of the agreement that the user has to accept. */
  agreement: string
  /** Called after each load when the application waits for a step … */
  onStep?: (step: BindStep, application: Application) => void
  /** … or when it waits for none. */
  onElsewhere?: (application: Application) => unknown
  /** Returns true when the page has explained the refusal by itself. */
  explain?: (step: BindStep, outcome: BindingOutcome) => boolean
  /** The owner has accepted; `goOn` loads the next step. */
  onBound: (step: BindStep, goOn: () => Promise<void>, application?: Application) => unknown
  /** Called when the owner has refused, which ends the binding. */
  leave: () => unknown
}

/** ms for reading that the binding has ended. */
const FAREWELL = 1500
const UNKNOWN = '操作失败，请重试'

const sayWhy = (failure: unknown) => tellFailure(failure, UNKNOWN)

/**
 * Binds a Douyin account in three steps: a code proves whose phone it is, then its owner accepts two requests in the
 * Douyin app. The state of the loaded application shows which step comes next.
 */
export function useBinding<Application extends Bindable>(options: BindingOptions<Application>) {
  const { id, service, load, agreement, onStep, onElsewhere, explain, onBound, leave } = options
  const application = shallowRef<Application>()
  const step = shallowRef<BindStep>()
  const failed = shallowRef(false)
  const ended = shallowRef(false)
  const form = reactive({ phone: '', code: '', agreed: false })

  /** The phone number from the application; it never replaces one that the user has typed. */
  let proposed = ''
  let question = 0
  let farewell: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => {
    question++
    clearTimeout(farewell)
  })

  function refused(at: BindStep, outcome: BindingOutcome): boolean {
    if (outcome.code && !explain?.(at, outcome))
      showToast(wordsForUsers(outcome.msg) || UNKNOWN)
    return outcome.code !== 0
  }

  /** A step was accepted, but the next one isn't loaded yet. */
  let isAccepted = false

  async function look(): Promise<void> {
    const mine = ++question
    failed.value = false
    try {
      const found = await load(id)
      if (mine !== question)
        return
      application.value = found
      isAccepted = false
      const next = bindSteps.find(({ state }) => state === found.state)
      step.value = next
      if (!next)
        return void await onElsewhere?.(found)
      if (!form.phone || form.phone === proposed)
        form.phone = found.phone ?? ''
      proposed = found.phone ?? ''
      onStep?.(next, found)
      if (next.request && found[next.request.needed] === 1)
        refused(next, await service[next.request.send](id))
    }
    catch (failure) {
      if (mine !== question)
        return
      failed.value = true
      throw failure
    }
  }
  const reload = () => look().catch(() => {})
  // When a step is shown, the user can try again with its button.
  retryWhenBack(() => failed.value && !step.value, reload)
  async function goOn(): Promise<void> {
    isAccepted = true
    await look().catch(failure => tellFailure(failure, '加载失败，请重试'))
  }

  const phoneProblem = () => !form.phone ? '请输入手机号' : isMobilePhone(form.phone) ? '' : '请输入正确的手机号'

  /** Rejects when no code was sent. */
  async function sendCode(): Promise<void> {
    const problem = phoneProblem()
    if (problem)
      showToast(problem)
    const outcome = problem ? undefined : await service.sendCode(id, { phone: form.phone }).catch(sayWhy)
    if (!outcome || refused(informationStep, outcome))
      throw new Error('no code was sent')
  }

  async function submitInformation(): Promise<void> {
    const problem = phoneProblem() || (!form.code && '请输入验证码') || (!form.agreed && `请仔细阅读并确认${agreement}`)
    if (problem)
      showToast(problem)
    else if (!refused(informationStep, await service.checkCode(id, { phone: form.phone, code: form.code })))
      await goOn()
  }

  async function checkRequest(at: BindStep, { check, missing }: NonNullable<BindStep['request']>): Promise<void> {
    const { is_bind, is_deny } = await service[check](id)
    if (is_bind)
      return void await onBound(at, goOn, application.value)
    if (is_deny) {
      ended.value = true
      showToast('您已拒绝绑定，绑定流程结束')
      const isHere = stayingOn()
      farewell = setTimeout(() => isHere() && leave(), FAREWELL)
      return
    }
    // Shown before the reload, whose own messages are more important and replace this one.
    showToast(missing)
    await reload()
  }

  const proceed = guarded(async () => {
    const at = step.value
    if (!at || ended.value)
      return
    if (isAccepted)
      return goOn()
    await (at.request ? checkRequest(at, at.request) : submitInformation()).catch(sayWhy)
  })

  return {
    agreement,
    application,
    step,
    /** The application could not be loaded. */
    failed,
    ended,
    form,
    reload,
    goOn,
    sendCode,
    proceed,
    end() {
      ended.value = true
    },
  }
}
export type Binding = Omit<ReturnType<typeof useBinding>, 'application'>
