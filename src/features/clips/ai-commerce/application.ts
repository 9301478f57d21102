import type { AiCommerceApplication } from './api'
import type { Contact, Rules } from '@/features/clips/slice-market/application/contact'
import { contactRules, firstProblem } from '@/features/clips/slice-market/application/contact'

interface Face {
  label: string
  button: string
  /** The account's owner has to do something. */
  isOwnersTurn?: boolean
}

/** By the back end's states; with any other state the account can apply. */
const faces: Record<number, Face> = {
  1: { label: '待审核', button: '待审核' },
  2: { label: '待绑定', button: '提交信息', isOwnersTurn: true },
  4: { label: '已绑定', button: '已绑定' },
  6: { label: '待账号绑定', button: '确认绑定', isOwnersTurn: true },
  7: { label: '待结算绑定', button: '结算绑定', isOwnersTurn: true },
  8: { label: '解绑确认中', button: '解绑确认中' },
}
const REJECTED = 3
/** A new application. */
export const IN_REVIEW = 1

export const labelOf = ({ state = 0 }: AiCommerceApplication): string => state === REJECTED ? '审核未通过' : faces[state]?.label ?? '申请未在进行中'

/** The state of an account, from its applications, the newest first. */
export function standingOf(applications: readonly AiCommerceApplication[]): { current?: AiCommerceApplication, face?: Face, rejected?: AiCommerceApplication } {
  const current = applications.find(({ state = 0 }) => faces[state])
  if (current)
    return { current, face: faces[current.state!] }
  const [newest] = applications
  return { rejected: newest?.state === REJECTED ? newest : undefined }
}

export interface ApplyForm extends Contact { account?: string, screenshot: string }

const rules: Rules<ApplyForm> = [
  [({ account }) => !account, '请选择授权抖音号'],
  ...contactRules,
  [({ screenshot }) => !screenshot, '请上传账号权限截图'],
]

/** The first reason why the form can't be sent. */
export const problemOf = (form: ApplyForm): string | undefined => firstProblem(rules, form)
