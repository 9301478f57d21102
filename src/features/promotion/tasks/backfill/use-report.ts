import { showLoading, showToast } from '@/runtime/feedback'
import { back, stayingOn } from '@/runtime/navigation'
import { usePage } from '@/runtime/page'
import { loadLumetraAccountOperationKey } from '../../accounts/scope'
import { tellBackfilled } from '../../backfill'
import { PROMOTION_MANAGE_PATH } from '../../projects'
import { tellFailedForm } from '../../submit-error'
import { assertAccountScope } from '../pickers/selected-account'

const SHOWN_FOR = 1500

/** For pages that report published works; they close after a success. */
export function useReport(projectId: string) {
  const page = usePage()
  let account_scope = ''
  return {
    /** Remembers the user and company that opened the page: only they may send the form. */
    async enter(): Promise<string> {
      try {
        account_scope = await loadLumetraAccountOperationKey()
        return account_scope
      }
      catch (failure) {
        showToast('用户信息未就绪，请重新进入')
        throw failure
      }
    },
    /** `fallback`: shown when a failure has no text of its own. */
    async submit(send: () => Promise<void>, fallback: string): Promise<void> {
      const hideLoading = showLoading('提交中...')
      try {
        assertAccountScope({ account_scope })
        await send()
      }
      catch (failure) {
        return tellFailedForm(failure, '回填', fallback)
      }
      finally {
        hideLoading()
      }
      showToast('提交成功', { duration: SHOWN_FOR, icon: 'success' })
      const isHere = stayingOn(page)
      await new Promise(resolve => setTimeout(resolve, SHOWN_FOR))
      tellBackfilled(projectId)
      if (isHere())
        void back(1, `${PROMOTION_MANAGE_PATH}?tab=refill`)
    },
  }
}
