import { showToast } from '@/runtime/feedback'
import { useUserStore } from './user'

/** Whether the user may act for the company. If not, the reason is shown. */
export async function maySpeakForCompany(refusal = '仅支持机构负责人操作'): Promise<boolean> {
  const user = await useUserStore().whoIsHere()
  if (user?.is_company_user === 1)
    return true
  showToast(user ? refusal : '账号信息加载失败，请重试')
  return false
}
