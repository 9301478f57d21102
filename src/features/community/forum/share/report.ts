import type { CommunityReport } from '../api'
import { showToast } from '@/runtime/feedback'
import { push } from '@/runtime/navigation'
import { communityAddress } from '../routes'

/** The events that the report page sends to the page that opened it. */
export interface ReportEvents { reportSuccess: void }

/** Opens the report form. After a report, a message tells the user what happens next. */
export function openReport({ isSelf, ...target }: Pick<CommunityReport, 'target_type' | 'target_id'> & { isSelf: boolean }): void {
  if (isSelf)
    showToast('不能举报自己的内容')
  else if (target.target_id)
    void push<ReportEvents>(communityAddress('report', target), { on: { reportSuccess: () => showToast('您的举报已在受理中，相关结果会以消息的方式进行反馈。', { duration: 4000 }) } })
}
