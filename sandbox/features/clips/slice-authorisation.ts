/*
 * Takes an application for slicing a streamer's videos through its binding steps: a phone code,
 * then the Douyin account, then the settlement. Each step finds the caller's application through
 * `sliceApplication` and moves it on with `moveApplication`. The two binding steps are polled: a
 * client sends the request, then asks until the answer says it is bound. The count of those
 * questions lives per world, and the state in its key keeps the steps apart.
 */
import type { Answers, Call } from '../../answers'
import type { SliceApplication } from '../../world/slices'
import { takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { id, text } from '../../takes'
import { SMS_CODE } from '../../world/people'
import { applicationsOf, moveApplication, sliceStates, streamers } from '../../world/slices'
import { DAY } from '../../world/time'
import { perWorld } from '../../world/world'
import { sliceApplication } from './slice-market'

const seconds = (time: number) => Math.floor(time / 1000)

function authorApply(call: Call, application: SliceApplication) {
  const { id, state, since, phone, createdAt, refusal } = application
  // The account has to exist in this world, since its fields are read below without a check. A
  // missing streamer is allowed and gives a share of 0 and empty author details.
  const account = call.world.accounts.find(({ uid }) => uid === application.account)!
  const streamer = streamers.find(other => other.id === application.streamer)
  // Times are derived from the creation and sent in whole seconds. Binding starts after 2 days and
  // ends after 367, which is 365 days later. The unbinding time is the earlier of `since` and day
  // 90: a `since` on day 40 gives day 40, one on day 200 gives day 90.
  return {
    id,
    state,
    phone,
    auth_type: 1,
    settle_type: 1,
    koc_sharing_ratio: streamer?.share ?? 0,
    need_rebind_account: 1,
    need_rebind_settlement: 1,
    author_info: streamer ? { nickname: streamer.nickname, unique_id: `ip_${streamer.id}` } : {},
    koc_author_info: { nickname: account.nickname, unique_id: `dy_${account.uid}`, douyin_uid: account.uid, avatar: avatarOf(account.nickname) },
    api_author_info: { is_expires3: account.validDays > 0 ? 0 : 1, author_id: account.uid },
    site_info_id: account.id,
    created_at: seconds(createdAt),
    auth_at: seconds(createdAt + DAY),
    bind_at: seconds(createdAt + 2 * DAY),
    unbind_at: seconds(Math.min(createdAt + 90 * DAY, since)),
    bind_start_time: state === sliceStates.bindFailed ? 0 : seconds(createdAt + 2 * DAY),
    bind_end_time: seconds(createdAt + 367 * DAY),
    remark: refusal,
    unbind_reason_text: refusal,
    bind_failure_reason_text: refusal,
    company_wechat_info: { company_wechat_list: [] },
  }
}

/** The refusal of a wrong phone number or code; undefined when both are right. */
export function phoneRefusal({ text }: Pick<Call, 'text'>, registered: string): object | undefined {
  // The phone number is checked first, so when both are wrong the answer is about the number and
  // offers the accounts to choose from.
  if (text('phone') !== registered)
    return { code: 35_114, msg: '手机号与抖音号不一致', info: [{ nickname: '橙子的厨房', unique_id: 'orange_kitchen' }, { nickname: '橙子二号店', unique_id: 'orange_second_shop' }] }
  return text('code') === SMS_CODE ? undefined : { code: 35_001, msg: '验证码错误' }
}

const looks = perWorld(() => new Map<string, number>())
/** Whether the account's owner has accepted the request in the Douyin app: false at the first call, true from the second on. */
export function hasAccepted({ world }: Pick<Call, 'world'>, request: string): boolean {
  const known = looks(world)
  // The count is raised before it is compared: the first question makes it 1 and gives false, the
  // second makes it 2 and gives true.
  known.set(request, (known.get(request) ?? 0) + 1)
  return known.get(request)! > 1
}

/**
 * Answers a poll and moves the application to `next` only once the request is accepted; until then
 * its state stays as it is.
 */
function confirmRequest(call: Call, next: number) {
  const application = sliceApplication(call, 'koc_apply_id')
  // With the state in the key, the settlement step starts its own count after the account step has
  // moved the application. The id alone would make the second step accepted at once.
  const is_bind = hasAccepted(call, `${application.id}:${application.state}`)
  if (is_bind)
    moveApplication(application, next)
  return { is_bind, is_deny: false }
}

export default {
  'GET /api/slice/v1/author/koc_author_apply_detail': takes({ id }, call => ({ item: authorApply(call, sliceApplication(call, 'id')) })),
  'GET /api/slice/v1/author/koc_author_apply_list': takes({ cursor: text, order_key: 'updated_at', order_value: 'desc' }, call => ({ list: applicationsOf(call.world, call.user.id).map(application => authorApply(call, application)) })),

  'POST /api/slice/v1/mcn/send_mcn_code': takes({ phone: text, koc_apply_id: id }, () => ({ code: 0 })),
  'POST /api/slice/v1/mcn/check_code_bind_account': takes({ phone: text, koc_apply_id: id, code: text }, (call) => {
    const application = sliceApplication(call, 'koc_apply_id')
    const refusal = phoneRefusal(call, application.phone)
    // Only a right number and a right code move the application; otherwise the refusal itself is
    // the answer and the state stays.
    if (!refusal)
      moveApplication(application, sliceStates.bindAccount)
    return refusal ?? { code: 0 }
  }),
  'POST /api/slice/v1/author/add_account_bind': takes({ koc_apply_id: id }, () => ({ code: 0 })),
  'POST /api/slice/v1/author/is_bind_account': takes({ koc_apply_id: id }, call => confirmRequest(call, sliceStates.bindSettlement)),
  'POST /api/slice/v1/author/add_settle_bind': takes({ koc_apply_id: id }, () => ({ code: 0 })),
  'POST /api/slice/v1/author/is_bind_settlement': takes({ koc_apply_id: id }, call => confirmRequest(call, sliceStates.fourPiece)),
} satisfies Answers
