/*
 * Leads an application for a binding from review to bound. Creating one starts the review, asking
 * for the list can finish it, and then the phone code, the account and the settlement each move it
 * one state on. The answers change the stored applications in place, so the next request sees the
 * new state.
 */
import type { Answers, Call } from '../../answers'
import { refuse, takes } from '../../answers'
import { id, int, text, words } from '../../takes'
import { perWorld } from '../../world/world'
import { accountsOf } from '../people/accounts'
import { hasAccepted, phoneRefusal } from './slice-authorisation'

interface Application { id: string, author: string, state: number, phone: string, wechat: string, remark: string }

/**
 * An application passes through 1, 2, 6, 7 and 4 in this order, so a greater number doesn't mean
 * further progress.
 */
const states = { audit: 1, bind: 2, rejected: 3, bound: 4, bindAccount: 6, bindSettlement: 7 }
/** The newest first. */
const applications = perWorld((): Application[] => [])

/**
 * The detail request sends `id`, the later steps `apply_id`; both name an application.
 */
const asked = (call: Call) => applications(call.world).find(({ id }) => id === (call.text('id') || call.text('apply_id'))) ?? refuse(404, '申请不存在')

function shown(call: Call, { id, author, state, phone, wechat, remark }: Application) {
  // Without a matching account the nickname is undefined, and JSON leaves it out.
  const account = accountsOf(call, 8).find(({ uid }) => uid === author)
  return {
    id,
    state,
    remark,
    need_refuse_pop: Number(state === states.rejected),
    phone,
    wechat_id: wechat,
    author_nickname: account?.nickname,
    unique_id: `dy_${author}`,
    need_rebind_account: 1,
    need_rebind_settlement: 1,
  }
}

function confirmRequest(call: Call, next: number) {
  const application = asked(call)
  // The state is part of the key, so the account and the settlement are asked separately:
  // `ai-commerce 8800:6`, then `ai-commerce 8800:7`. The key must be built before the state
  // changes.
  const is_bind = hasAccepted(call, `ai-commerce ${application.id}:${application.state}`)
  if (is_bind)
    application.state = next
  return { is_bind, is_deny: false }
}

const root = '/api/ai_commerce/v1/binding'
export default {
  [`POST ${root}/apply_list`]: takes({ author_id: id, page: 1, page_size: int }, (call) => {
    // `filter` copies the array but not the applications, so the review below changes the stored
    // ones.
    const own = applications(call.world).filter(({ author }) => author === call.text('author_id'))
    // The review is finished at the next request.
    own.filter(({ id, state }) => state === states.audit && hasAccepted(call, `ai-commerce review ${id}`)).forEach((application) => { application.state = states.bind })
    return { list: own.map(application => shown(call, application)) }
  }),
  [`POST ${root}/create_apply`]: takes({ author_id: id, phone: text, wechat: words, auth_image_url: text }, (call) => {
    const [author, phone, wechat] = ['author_id', 'phone', 'wechat'].map(call.text) as [string, string, string]
    // Ids count up from 8800, so the second application is 8801. They stay unique because none is
    // ever removed.
    applications(call.world).unshift({ id: String(8800 + applications(call.world).length), author, phone, wechat, state: states.audit, remark: '' })
    return null
  }),
  [`POST ${root}/apply_detail`]: takes({ id }, call => ({ item: shown(call, asked(call)) })),
  [`POST ${root}/send_mcn_code`]: takes({ phone: text, apply_id: id }, () => ({ code: 0 })),
  [`POST ${root}/check_code_bind_account`]: takes({ phone: text, apply_id: id, code: text }, (call) => {
    const application = asked(call)
    const refusal = phoneRefusal(call, application.phone)
    // A refused code leaves the state alone, so the user can try again.
    if (!refusal)
      application.state = states.bindAccount
    return refusal ?? { code: 0 }
  }),
  [`POST ${root}/add_account_bind`]: takes({ apply_id: id }, () => ({ code: 0 })),
  [`POST ${root}/is_bind_account`]: takes({ apply_id: id }, call => confirmRequest(call, states.bindSettlement)),
  [`POST ${root}/add_settle_bind`]: takes({ apply_id: id }, () => ({ code: 0 })),
  [`POST ${root}/is_bind_settlement`]: takes({ apply_id: id }, call => confirmRequest(call, states.bound)),
} satisfies Answers
