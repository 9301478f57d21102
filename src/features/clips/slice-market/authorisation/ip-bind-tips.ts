import type { BindStep } from './bind-steps'
import { accountStep, informationStep, settlementStep } from './bind-steps'

interface BindTip { title: string, lines: string[] }

/** The phone number belongs to other accounts. */
export const WRONG_PHONE = 35_114
const ACCOUNT_REQUEST_FAILED = 35_120

const noPermission: BindTip = { title: '抖音号无电商权限', lines: [
  '请检查以下内容是否都符合:',
  '1、输入手机号为抖音号注册手机号',
  '2、打开抖音APP，我的-电商带货，确保收款账户已全部开通',
  '3、作者保证金已缴纳',
  '4、开通电商权限当天不可签约确认，需要在获取电商权限次日再来操作签约',
  '5、若以上操作无法解决，请咨询客服',
] }

/** Explanations of refusals, by the back end's codes. */
const tips: Record<number, BindTip> = {
  [WRONG_PHONE]: { title: '抖音号校验失败', lines: [
    '注册手机号查看：抖音-我的一设置一账号与安全一绑定手机号',
    '如手机号无误请联系客服咨询具体原因',
  ] },
  35_115: { title: '抖音号绑定失败', lines: [
    '抖音号有待处理账号绑定申请，暂不支持绑定',
    '您的抖音号可能存在以下情况：',
    '1、抖音号发起过签约，还没有在抖音授权确认，又重新发起，请在抖音服务通知中拒绝绑定申请',
    '2、抖音号已签约机构或者签约后又解除合作，系统还未更新状态，请联系签约机构进行相关操作',
  ] },
  35_110: noPermission,
  35_111: noPermission,
  // The text comes from the back end.
  35_116: { title: 'IP达人授权已过期', lines: [] },
  35_119: { title: '获取达人粉丝数失败', lines: [
    '请确认抖音号粉丝数是否公开：',
    '1、抖音设置-隐私设置-关注和粉丝列表-公开',
    '2、velquarin小程序更新账号信息',
    '3、以上都不行，请联系客服',
  ] },
  [ACCOUNT_REQUEST_FAILED]: { title: '账号绑定申请发起失败', lines: [
    '您可通过以下方式解决：',
    '1、点击下方按钮【我已授权，下一步】 触发重新发起账号绑定申请',
    '2、退出重新进入页面触发重新发起账号绑定申请',
    '3、截图后联系客服解决',
  ] },
  35_121: { title: '结算绑定申请发起失败', lines: [
    '您可通过以下方式解决：',
    '1、点击下方按钮【我已绑定】 触发重新发起结算绑定申请',
    '2、退出重新进入页面触发重新发起结算绑定申请',
    '3、截图后联系客服解决',
  ] },
}

export const tipOf = (code: number): BindTip | undefined => tips[code]

const explained = new Map([
  [informationStep, [WRONG_PHONE, 35_115, 35_110, 35_116, 35_119]],
  [accountStep, [35_115, 35_116]],
  [settlementStep, [35_111, 35_121]],
])

/** The code whose tip explains a refusal in a step; 0: the back end's own text is enough. */
export function tipCodeOf(step: BindStep, code: number): number {
  if (explained.get(step)?.includes(code))
    return code
  return step === accountStep ? ACCOUNT_REQUEST_FAILED : 0
}
