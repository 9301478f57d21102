import { isForUsers, isRefused, refusalReason, wasTold } from '@/core/requests/refusal'
import { tellFailedDeed } from '@/core/requests/tell-failure'
import { showToast } from '@/runtime/feedback'
import { AccountProblem } from './accounts/scope'
import { PROMOTION_MANAGE_PATH } from './projects'
import { isBlank } from './web-records'

/** Internal words of the back end that users shouldn't read. */
const INTERNAL_ERROR_TEXT_PATTERN = /authorization|(?:access|refresh)[_-]?token|x-token|password|passwd|secret|cookie|sql|stack|trace|localhost|127\.0\.0\.1|internal/i

const recordOf = (value: unknown) => (typeof value === 'object' && value ? value : {}) as Record<string, unknown>

/** Why a form was refused, in words for the user. */
export function toSubmitErrorText(error: unknown, fallback: string): string {
  const { detail, failreason, fail_reason } = recordOf(recordOf(error).data)
  const own = error instanceof AccountProblem ? error.message : ''
  const text = String([refusalReason(error), detail, failreason, fail_reason, own].find(text => !isBlank(text)) ?? fallback).trim()
  if (INTERNAL_ERROR_TEXT_PATTERN.test(text))
    return fallback
  if (text.includes('缺少project_id'))
    return '项目信息缺失，请刷新后重试'
  if (text.includes('contentTab'))
    return '书单参数异常，请刷新后重试'
  if (!isForUsers(text))
    return fallback
  return text.replace(/^第\d+条导入数据校验失败[:：]\s*/, '').replaceAll('青风WEB导入', '').replaceAll('导入', '').trim() || fallback
}

const records = { 申请: PROMOTION_MANAGE_PATH, 回填: `${PROMOTION_MANAGE_PATH}?tab=refill` }

/** Says why a form failed. When it may have been accepted, the text sends the user to the records, so that the form isn't sent twice. */
export function tellFailedForm(failure: unknown, deed: keyof typeof records, otherwise: string): void {
  if (failure instanceof AccountProblem && wasTold(failure))
    return
  if (failure instanceof AccountProblem || isRefused(failure))
    showToast(toSubmitErrorText(failure, otherwise))
  else
    void tellFailedDeed(failure, { deed, records: records[deed] })
}
