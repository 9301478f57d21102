import type { KocSampleVideo } from '../applications/api'
import type { Contact, Rules } from './contact'
import { contactRules, firstProblem } from './contact'

export interface ApplicationForm extends Contact {
  /** The streamer is still being looked up, or the look-up of the one from a link has failed. */
  ipCheck?: 'running' | 'failed'
  account?: string
  ip: string
  screenshot: string
  sample?: KocSampleVideo
}

const rules: Rules<ApplicationForm> = [
  [({ ipCheck }) => ipCheck === 'running', '正在校验IP，请稍候'],
  [({ ipCheck }) => ipCheck === 'failed', 'IP校验失败，请重试'],
  [({ account }) => !account, '请选择授权抖音号'],
  [({ ip }) => !ip, '请选择合作达人'],
  ...contactRules,
  [({ screenshot }) => !screenshot, '请上传结算账户截图'],
  [({ sample }) => !sample, '请上传切片样片'],
]

/** The first reason why the form can't be sent. */
export const problemOf = (form: ApplicationForm): string | undefined => firstProblem(rules, form)
