import type { KocSampleVideo } from '../applications/api'
import { isMobilePhone } from '@/core/figures/text'

export interface ApplicationForm {
  /** The streamer that a link named is still being looked up; or that has failed. */
  ipCheck?: 'running' | 'failed'
  account?: string
  ip: string
  phone: string
  wechat: string
  screenshot: string
  sample?: KocSampleVideo
}

const rules: [isBroken: (form: ApplicationForm) => boolean, message: string][] = [
  [({ ipCheck }) => ipCheck === 'running', '正在校验IP，请稍候'],
  [({ ipCheck }) => ipCheck === 'failed', 'IP校验失败，请重试'],
  [({ account }) => !account, '请选择授权抖音号'],
  [({ ip }) => !ip, '请选择合作达人'],
  [({ phone }) => !phone, '请输入手机号'],
  [({ phone }) => !isMobilePhone(phone), '请输入正确的手机号'],
  [({ wechat }) => !wechat, '请输入微信号'],
  [({ screenshot }) => !screenshot, '请上传结算账户截图'],
  [({ sample }) => !sample, '请上传切片样片'],
]

/** The first thing that keeps a form from being sent. */
export const problemOf = (form: ApplicationForm): string | undefined => rules.find(([isBroken]) => isBroken(form))?.[1]
