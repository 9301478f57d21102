import { h5PageBaseUrl } from '@/settings'
import { openWebPage } from '@/trade/operator/config-link'

/** The user's own wallet ("gr") and their company's ("qy"). */
export const walletSides = [
  { value: 'gr', name: '个人' },
  { value: 'qy', name: '企业' },
] as const
export type WalletSide = typeof walletSides[number]['value']

const agreements: Record<string, { name: string, file: string }> = {
  gr: { name: '《自由职业者服务协议》', file: 'wallet-xy2' },
  qy: { name: '《经营服务合作协议》', file: 'wallet-qyxy' },
}
export const agreementName = (side: string): string => agreements[side]?.name ?? ''
export const openWalletAgreement = (side = '') =>
  openWebPage(`${h5PageBaseUrl}/velquarin-app-docs/${(agreements[side] ?? agreements.gr!).file}.html`)

/** The last four characters of an account may be shown; for an email address, the last four before the "@". */
export const accountTail = (account = ''): string => account.split('@')[0]!.slice(-4)
export const maskedAccount = (account = ''): string => `**** **** **** **** ${accountTail(account)}`
