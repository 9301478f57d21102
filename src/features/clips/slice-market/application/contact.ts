/*
 * Checks contact fields against an ordered list of rules, where the first broken one gives the
 * message, so an empty phone is reported as missing rather than wrong.
 */
import { isMobilePhone } from '@/core/figures/text'

export interface Contact { phone: string, wechat: string }

export type Rules<Form> = [isBroken: (form: Form) => boolean, message: string][]

export const contactRules: Rules<Contact> = [
  [({ phone }) => !phone, '请输入手机号'],
  [({ phone }) => !isMobilePhone(phone), '请输入正确的手机号'],
  [({ wechat }) => !wechat, '请输入微信号'],
]

/** The first reason why the form can't be sent. */
export const firstProblem = <Form>(rules: Rules<Form>, form: Form): string | undefined =>
  rules.find(([isBroken]) => isBroken(form))?.[1]
