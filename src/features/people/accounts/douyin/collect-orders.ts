import { wordsForUsers } from '@/core/requests/refusal'
import { accepted } from '@/core/requests/request'
import { showToast } from '@/runtime/feedback'
import { updateJingxuanCollectionData } from '@/trade/accounts/accounts'

/** Asks the back end to fetch an account's orders of some days ("YYYY-MM-DD") again, and shows its answer. */
export async function collectOrders(site_id: number, start_time: string, end_time: string): Promise<boolean> {
  try {
    const { showMsg } = await accepted(updateJingxuanCollectionData({
      start_time,
      end_time,
      type: 'pay_time',
      status: 0,
      site_id,
      get_status: 1,
      radio: 1,
    }))
    showToast(wordsForUsers(showMsg) || '订单正在采集中，请稍后查看')
    return true
  }
  catch {
    return false
  }
}
