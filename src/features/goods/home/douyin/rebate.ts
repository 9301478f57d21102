import { loadRebateConfig } from '@/trade/commissions/rebate-display'
import { useUserStore } from '@/trade/people/user'
import { addCompanyToRebate } from './api'

export class CompanyChanged extends Error {
  override message = '机构已切换，请在当前机构重新操作'
}

/** The company joins in coins on top of commissions; after this resolves, screens show the coins. */
export async function joinRebate() {
  const user = useUserStore()
  const company = user.company_id
  await addCompanyToRebate()
  if (user.company_id !== company)
    throw new CompanyChanged()
  // The company has joined, even if the new settings can't be loaded now.
  await loadRebateConfig(company).catch(() => {})
}
