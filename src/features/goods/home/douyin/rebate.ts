import { loadRebateConfig } from '@/trade/commissions/rebate-display'
import { useUserStore } from '@/trade/people/user'
import { addCompanyToRebate } from './api'

export class CompanyChanged extends Error {
  override message = '机构已切换，请在当前机构重新操作'
}

/** The company takes part in coins on top of commissions; when it resolves, screens show them. */
export async function joinRebate() {
  const user = useUserStore()
  const company = user.company_id
  await addCompanyToRebate()
  if (user.company_id !== company)
    throw new CompanyChanged()
  // Whoever has joined takes part, also when the screens hear of it later.
  await loadRebateConfig(company).catch(() => {})
}
