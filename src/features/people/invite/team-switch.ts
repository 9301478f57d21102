import type { TeamConflict } from './api'
import type { LoginRefusal } from '@/features/people/login/api'
import { reactive } from 'vue'
import { HOME_PATH, LoginTokenStore } from '@/core/login/login-token'
import { lastUser } from '@/core/login/user-bound'
import { guarded } from '@/core/requests/guarded'
import { isAccepted, isRefused } from '@/core/requests/refusal'
import { showRequestErrorToast } from '@/core/requests/request'
import { doubtOf, tellFailure } from '@/core/requests/tell-failure'
import { getWechatCode, isWechatInstalled } from '@/phone/wechat'
import { showModal, showToast } from '@/runtime/feedback'
import { push, relaunch } from '@/runtime/navigation'
import { buildQuery } from '@/runtime/query'
import { fetchMyInfo, useUserStore } from '@/trade/people/user'
import { sendPasswordCode, verifyPhone } from '../shared/phone-change'
import { checkStaffSelfDelete, HAS_UNFINISHED_BUSINESS, staffSelfDelete } from '../shared/staff'
import { wechatAppletLogin } from './api'

const SAMPLE_MANAGE_PATH = '/subpackages/packageForSample/sample-manage/main'

/** Why the user can't go on, as a text for them. */
class Obstacle extends Error {}

async function finishSamplesFirst() {
  const answer = await showModal({ title: '不可注销', content: '存在未完成的样品申请，请先完成相关样品申请。', confirmText: '去完成' })
  if (answer === 'confirm')
    await push(SAMPLE_MANAGE_PATH)
}

/** The invitation for which the user has just left their company. A link alone must not make anybody a member. */
let wayOpenTo = ''
/** True only the first time. */
export function takeWayInto(inviteCode: string): boolean {
  const isOpen = inviteCode !== '' && wayOpenTo === inviteCode
  wayOpenTo = ''
  return isOpen
}

const start = {
  step: 'conflict' as 'conflict' | 'impact' | 'phone' | 'join_failed',
  phone: '',
  /** The wallet's balance, which is lost with the company, in cents. */
  balance: 0,
  consent: false,
  code: '',
  error: '',
}

/**
 * A user can belong to one company only and leaves it to join another: they log in by WeChat, see what they lose, confirm
 * their phone number, and the invitation opens again.
 */
export function useTeamSwitch() {
  const state = reactive({
    ...start,
    shown: false,
    inviteCode: '',
    conflict: { current_company_id: 0, current_team_name: '', is_founder: 0 },
  })
  const user = useUserStore()
  /** The login by WeChat; the switch stops when another one has replaced it. */
  let verifiedToken = ''
  let userBefore: number | undefined
  const isStillVerified = () => verifiedToken !== '' && LoginTokenStore.accessToken === verifiedToken
  /** One step at a time. */
  const run = guarded((step: () => Promise<unknown>) => step())

  function logOut() {
    LoginTokenStore.clearLoginToken()
    user.resetInfo()
  }

  /** Logs in by WeChat; the user must be the member of the other company. */
  async function identify() {
    if (!await isWechatInstalled())
      throw new Obstacle('请先安装微信')
    const code = await getWechatCode()
    if (!code)
      throw new Obstacle('获取微信身份失败')
    const login = await wechatAppletLogin(code).catch((refusal: { code?: number }) => {
      throw refusal.code ? new Obstacle('微信登录失败') : refusal
    })
    const { tokenType, accessToken } = LoginTokenStore
    const before = { ...user.userInfo }
    LoginTokenStore.saveLoginToken(login.token_type || 'bearer', login.access_token)
    user.resetInfo()
    try {
      const profile = await fetchMyInfo()
      const { current_company_id, is_founder } = state.conflict
      const isThePerson = profile.id && profile.phone && profile.unionid
        && profile.company_id === current_company_id && (profile.is_company_user ?? 0) === is_founder
      if (!isThePerson)
        throw new Obstacle('当前微信账号与待注销机构不一致')
      user.setInfo({ ...profile, isUserInfoReady: true })
      state.phone = profile.phone!
      verifiedToken = login.access_token
      await weigh()
    }
    catch (failure) {
      logOut()
      // Restores the login from before.
      if (accessToken) {
        LoginTokenStore.saveLoginToken(tokenType, accessToken)
        user.setInfo(before)
      }
      throw failure
    }
  }

  /** Shows what the user loses, or what they have to finish first. */
  async function weigh() {
    const answer = await checkStaffSelfDelete()
    const { code, msg, data = {} } = answer
    if (!isAccepted(answer) && code !== HAS_UNFINISHED_BUSINESS)
      throw new Obstacle(msg || '注销信息获取失败')
    if (data.sample_apply) {
      void finishSamplesFirst()
      return
    }
    state.balance = state.conflict.is_founder === 1 ? data.balance ?? 0 : 0
    state.step = 'impact'
  }

  function reopenInvitation() {
    wayOpenTo = state.inviteCode
    return relaunch(`/subpackages/packageForInvite/invite-join-team/main?${buildQuery({ inviteCode: state.inviteCode, continueInvite: 1 })}`)
  }

  async function leaveCompany() {
    if (!isStillVerified()) {
      state.error = '登录账号已变化，请重新操作。'
      return
    }
    state.error = ''
    try {
      await verifyPhone({ phone: state.phone, code: state.code })
    }
    catch (refusal) {
      if ((refusal as LoginRefusal).code)
        state.error = '验证码错误或已过期，请重新获取。'
      else
        showRequestErrorToast()
      return
    }
    if (!isStillVerified())
      return showToast('原团队注销失败，请稍后重试')
    try {
      await staffSelfDelete({ pass: state.balance > 0 ? 'balance' : '' })
    }
    catch (failure) {
      // Without an answer the account may be gone. The invitation then either admits the user, or begins this flow again.
      if (isRefused(failure) || !isStillVerified())
        return tellFailure(failure, '原团队注销失败，请稍后重试')
      showToast(`${doubtOf(failure)}，正在重新打开邀请，确认原团队是否已注销`)
    }
    logOut()
    state.step = 'join_failed'
    await reopenInvitation()
  }

  return {
    state,
    busy: run.busy,
    open({ conflict, inviteCode }: { conflict: TeamConflict, inviteCode: string }) {
      verifiedToken = ''
      userBefore = lastUser()
      Object.assign(state, start, { conflict, inviteCode, shown: true })
    },
    /** The WeChat identity belongs to another user than the pages below, which must not be shown again. */
    isSomebodyElse: () => lastUser() !== userBefore,
    loadDeleteImpact: () => run(() => identify().catch((failure: unknown) =>
      showToast(failure instanceof Obstacle ? failure.message : '注销信息获取失败，请稍后重试'))),
    async sendCode() {
      if (!isStillVerified()) {
        showToast('登录账号已变化，请重新操作')
        throw new Error('no code was sent')
      }
      await sendPasswordCode(state.phone)
    },
    leaveCompany: () => run(leaveCompany),
    reopenInvitation: () => run(reopenInvitation),
    /** The user stays with the present company. */
    stay() {
      if (run.busy.value)
        return
      state.shown = false
      void relaunch(HOME_PATH)
    },
  }
}
