import { KocApplicationState as State } from '../applications/koc-application'
import { stepPictures } from '../settings'

/** A request that the owner of the account has to accept in the Douyin app. */
interface DouyinRequest {
  /** The application's field that is 1 when the request has to be sent (again). */
  needed: 'need_rebind_account' | 'need_rebind_settlement'
  send: 'requestAccount' | 'requestSettlement'
  check: 'isAccountBound' | 'isSettlementBound'
  /** The message while the owner hasn't answered. */
  missing: string
  guide: { text: string, picture?: string }[]
}

export interface BindStep {
  /** The state of an application that waits for this step. */
  state: number
  title: string
  button: string
  request?: DouyinRequest
}

const [accountNotice, accountPage] = stepPictures('bind-account', 2)
const [settlementNotice, settlementPage] = stepPictures('bind-settlement', 2)

export const informationStep: BindStep = { state: State.WAIT_BIND, title: '提交信息', button: '确认' }
export const accountStep: BindStep = {
  state: State.WAIT_ACCOUNT_BIND,
  title: '绑定确认',
  button: '我已授权，下一步',
  request: {
    needed: 'need_rebind_account',
    send: 'requestAccount',
    check: 'isAccountBound',
    missing: '请先在抖音完成账号绑定',
    guide: [
      { text: '打开抖音，在【首页左侧栏-通知消息】找到【账号绑定申请】', picture: accountNotice },
      { text: '点击【账号绑定申请】进入绑定页面，勾选【我已阅读】并点击【同意绑定】', picture: accountPage },
      { text: '回到此页面，点击【我已授权，下一步】' },
    ],
  },
}
export const settlementStep: BindStep = {
  state: State.WAIT_SETTLEMENT_BIND,
  title: '结算确认',
  button: '我已绑定',
  request: {
    needed: 'need_rebind_settlement',
    send: 'requestSettlement',
    check: 'isSettlementBound',
    missing: '请先在抖音完成结算绑定',
    guide: [
      { text: '打开抖音，在【首页左侧栏-通知消息】找到【结算绑定申请】', picture: settlementNotice },
      { text: '点击【结算绑定申请】进入【结算账号绑定】页面，勾选我已阅读并点击【同意绑定】', picture: settlementPage },
      { text: '回到此页面，点击【我已绑定】' },
    ],
  },
}
export const bindSteps = [informationStep, accountStep, settlementStep]
