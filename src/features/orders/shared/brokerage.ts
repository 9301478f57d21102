import { useUserStore } from '@/trade/people/user'

const brokerageWordings = [['佣金率', '提成比'], ['佣金', '提成']] as const

/** Users who get only a share of the commissions read "提成" instead. Only the first match is replaced. */
export function applyBrokerageWording(text = ''): string {
  const { brokerage_off, brokerage_rate } = useUserStore()
  const wording = brokerage_off === 1 && brokerage_rate < 100 && brokerageWordings.find(([long]) => text.includes(long))
  return wording ? text.replace(wording[0], wording[1]) : text
}
