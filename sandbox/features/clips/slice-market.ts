/*
 * Answers for the market where a person picks a streamer, applies to slice their videos and
 * follows the application. Invitations narrow the streamers on offer and are remembered per
 * person. Steps that change an application compare the state the client last saw with the present
 * one and answer with a conflict if they differ. A separate per-world record keeps how far a
 * company has prepared its showcase.
 */
import type { Answers, Call } from '../../answers'
import type { SliceApplication, Streamer } from '../../world/slices'
import { open, refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { id, idOrNone, int, listOf, text, words } from '../../takes'
import { goods } from '../../world/goods'
import { applicationsOf, apply, moveApplication, sliceStates, streamers } from '../../world/slices'
import { perWorld } from '../../world/world'
import { accountsOf } from '../people/accounts'

// --- Streamers --------------------------------------------------------------------------------

const talentRow = (streamer: Streamer) => ({
  author_id: Number(streamer.id),
  author_info: { author_id: streamer.id, avatar: avatarOf(streamer.nickname), nickname: streamer.nickname, follower_count: streamer.followers },
  is_open: streamer.isOpen ? 1 : 2,
  open_apply_type: streamer.isReserved ? 2 : 1,
  appoint_company_bind: streamer.takesEnterprises ? 1 : 2,
  appoint_uid_bind: streamer.needsUid ? 1 : 2,
  master_author_title_label: streamer.title ? [{ master_author_title_label_name: streamer.title }] : [],
  tag_list: streamer.tags,
  koc_sharing_ratio: streamer.share,
  product_avg_commission: streamer.commission,
  gmv_30: streamer.gmv,
  live_count: streamer.sessions,
  introduction: streamer.introduction,
  product_preview_loaded: true,
  product_preview_list: goods.slice(streamer.goods, streamer.goods + 4).map(({ cover }) => ({ cover })),
  on_sale_product_cnt: streamer.goods,
  remaining_authorization_count: streamer.places,
})

/** Invitation links offer only some streamers: a channel every second one, a promotion slot a single one. */
function offered({ text }: Pick<Call, 'text'>): Streamer[] {
  // A promotion slot wins over a channel when both are given. The slot offers the fourth streamer
  // alone, a channel those at places 0, 2, 4 and so on.
  const some = text('promotion_slot_id') ? streamers.slice(3, 4) : text('channel_id') ? streamers.filter((_, place) => place % 2 === 0) : streamers
  // A query by author compares the whole id with `q`; every other query looks for the keyword in
  // the nickname, and an empty keyword keeps everyone.
  return some.filter(({ id, nickname }) => text('query_type') === 'author' ? id === text('q') : nickname.includes(text('keyword')))
}

// --- Inviters ---------------------------------------------------------------------------------

const inviter = (relate_id: number, inviter_type: number, name: string) =>
  ({ relate_id, inviter_type, company_info: { company_id: 600 + relate_id, name, image: avatarOf(name) } })
/**
 * The id 12 stands for both a channel (type 1) and a promotion slot (type 2), so an inviter is
 * only identified by id and type together.
 */
const known = [inviter(12, 1, '星河切片联盟'), inviter(12, 2, '校园推广位·三食堂门口的大展板'), inviter(31, 1, '南风传媒')]
const inviters = perWorld(() => new Map<number, typeof known>())

// --- Applications -----------------------------------------------------------------------------

const mentorsOf = (name: string) => name ? { name, avatar: avatarOf(name) } : {}

/**
 * Copes with an account or streamer that can't be found: the nickname is then left out and the
 * streamer's details are an empty object, so one such application doesn't break the whole list.
 */
function applicationRow(call: Call, application: SliceApplication) {
  const account = call.world.accounts.find(({ uid }) => uid === application.account)
  const streamer = streamers.find(({ id }) => id === application.streamer)
  return {
    application_id: Number(application.id),
    state: application.state,
    current_action: 'KOC_CURRENT_ACTION_WAIT',
    auth_type: 1,
    author_id: application.account,
    master_author_id: application.streamer,
    author_info: { avatar: avatarOf(account?.nickname ?? ''), nickname: account?.nickname },
    master_author_info: streamer ? talentRow(streamer).author_info : {},
    ip_admin_info: mentorsOf(application.mentor),
    mentor_notice_pending: application.isMentorNews,
  }
}

/**
 * An application with a refusal shows exactly one rejected review, and its state decides the kind:
 * `fourPiece` means the account's four pieces were turned down, any other state the choice of
 * streamer. The material link is built from the request's host header, so it leads back to the
 * host that the client called.
 */
const detailOf = (call: Call, application: SliceApplication) => ({
  application: applicationRow(call, application),
  latest_reviews: application.refusal
    ? [{ type: application.state === sliceStates.fourPiece ? 'KOC_REVIEW_TYPE_FOUR_PIECE' : 'KOC_REVIEW_TYPE_IP', result: 'KOC_REVIEW_RESULT_REJECTED', reason_codes: [application.refusal], remark: '' }]
    : [],
  material: { link_type: 'KOC_MATERIAL_LINK_TYPE_EXCEL', material_url: `http://${call.header('host')}/images/slices/four-piece.xlsx`, note: '头像请勿与达人主号相同，昵称可用简称或谐音。' },
})

/**
 * Searches the caller's own applications only, so another person's id gets the same 404 as an
 * unknown one. `name` is the request field that holds the id, which differs between endpoints.
 */
export const sliceApplication = (call: Call, name = 'application_id'): SliceApplication =>
  applicationsOf(call.world, call.user.id).find(({ id }) => id === call.text(name)) ?? refuse(404, '申请不存在')

/** The application, or undefined if its state has changed since the user saw it. */
function expected(call: Call): SliceApplication | undefined {
  const application = sliceApplication(call)
  // Undefined means a changed state and nothing else, as an unknown id has already been refused.
  // Callers turn it into `conflict()` before they change anything.
  return application.state === call.number('expected_state') ? application : undefined
}
/**
 * Builds a new response for each call, because the body of a response can be read only once.
 */
const conflict = () => Response.json({ code: 409, reason: 'KOC_APPLICATION_STATE_CONFLICT', message: '申请状态已更新，请刷新' }, { status: 409 })

/** `step`: how far each company has prepared its account. `strangers`: goods in the showcase that aren't the streamer's. */
const preparation = perWorld(() => ({ step: new Map<number, number>(), strangers: 23 }))

/**
 * Takes that many goods from the end of the list. The count must not be 0 here, since `slice(-0)`
 * returns the whole list; the handler that uses this checks for 0 first and gives an empty page.
 */
const strangers = (call: Call) => goods.slice(-preparation(call.world).strangers)
  .map(({ id, title, cover }) => ({ product_id: id, title, cover, author_id: accountsOf(call, 8)[0]?.uid ?? '' }))

/**
 * A company without a recorded step reads as step 4, the value that `play_store_data` also writes.
 * The handlers marked `void` drop the map that `set` returns, so it doesn't become their answer.
 */
export default {
  'GET /api/slice/v1/author/ip_author_list': takes({ 'is_show?': 1, 'apply_page_show?': 1, 'include_product_preview?': true, order_key: 'sort_by', order_value: 'desc', page_method: 2, page: int, page_size: int, 'keyword?': words, 'channel_id?': id, 'promotion_slot_id?': id, 'query_type?': 'author', 'q?': text }, open(call => call.page(offered(call).map(talentRow)))),
  'POST /api/slice/v1/author/get_koc_author_list': takes({ author_id: listOf(id) }, (call) => {
    // An empty list of ids asks for all of the person's accounts.
    const asked = call.list('author_id')
    // The shop of the workroom is an enterprise's.
    return { list: accountsOf(call, 8).filter(({ uid }) => !asked.length || asked.includes(uid)).map(({ uid, nickname }) => ({ author_id: uid, company_account: nickname.includes('二号店') ? 1 : 2 })) }
  }),
  'GET /api/slice/v1/author/has_koc_apply': ({ world, user }) => ({ has_koc_apply: applicationsOf(world, user.id).length > 0 }),
  'GET /api/slice/v1/compose_company/access': ({ user }) => ({ enabled: user.company_id > 0 }),

  'GET /api/slice/v1/channel_invite/my_channel': ({ world, user }) => ({ list: inviters(world).get(user.id) ?? [] }),
  'GET /api/slice/v1/channel_invite/bind': takes({ 'channel_id?': id, 'promotion_slot_id?': id }, ({ world, user, text }) => {
    // The channel's id is used when there is one, otherwise the slot's.
    const id = Number(text('channel_id') || text('promotion_slot_id'))
    // The type follows from which field was filled: channel 12 and slot 12 find different
    // inviters, and slot 31 is refused because 31 exists only as a channel.
    const invited = known.find(({ relate_id, inviter_type }) => relate_id === id && inviter_type === (text('channel_id') ? 1 : 2)) ?? refuse(6, '邀请已失效')
    // The latest inviter comes first. Comparing by identity works because the stored lists hold
    // the objects of `known` themselves, so binding again moves an inviter to the front instead of
    // listing it twice.
    const list = [invited, ...(inviters(world).get(user.id) ?? []).filter(other => other !== invited)]
    inviters(world).set(user.id, list)
    return { list }
  }),

  'GET /api/slice/v1/koc_application/list': takes({ page: int, page_size: int }, call => call.page(applicationsOf(call.world, call.user.id).map(application => applicationRow(call, application)))),
  'GET /api/slice/v1/koc_application/detail': takes({ application_id: id }, call => detailOf(call, sliceApplication(call))),
  'POST /api/slice/v1/koc_application/create': takes({ author_id: id, master_author_id: idOrNone, phone: text, wechat_id: words, settle_image_url: text, sample_video: { url: text, mime: text, duration_sec: int, size_bytes: text }, 'channel_id?': id, 'promotion_slot_id?': id }, (call) => {
    const { world, user, text } = call
    // A Douyin account can have one application in progress among the person's own; a rejected one
    // doesn't count, so the person may apply again.
    if (applicationsOf(world, user.id).some(({ account, state }) => account === text('author_id') && state !== sliceStates.rejected))
      return Response.json({ code: 370_102, message: '该抖音号已有进行中的申请' }, { status: 400 })
    // This channel has closed.
    if (text('channel_id') === '31')
      return Response.json({ code: 370_101, message: '渠道已失效' }, { status: 400 })
    // Reached only after both checks, so a refused request creates no application.
    return detailOf(call, apply(world, user.id, { account: text('author_id'), streamer: text('master_author_id'), phone: text('phone') }))
  }),
  'POST /api/slice/v1/koc_application/intent': takes({ application_id: id, master_author_id: id, expected_state: int }, (call) => {
    const application = expected(call)
    if (!application)
      return conflict()
    // The streamer is set before the move, so the application enters the review with the new
    // choice.
    application.streamer = call.text('master_author_id')
    moveApplication(application, sliceStates.ipReview)
  }),
  'PUT /api/slice/v1/koc_application/review_ip': takes({ application_id: id, master_author_id: id, expected_state: int, expected_master_author_id: idOrNone }, (call) => {
    const application = expected(call)
    // One comparison covers two conflicts: a changed state gives undefined, which differs from the
    // expected id, and so does a streamer who was replaced in the meantime.
    if (application?.streamer !== call.text('expected_master_author_id'))
      return conflict()
    // Only the streamer changes here; the application stays in its present state.
    application.streamer = call.text('master_author_id')
  }),
  'POST /api/slice/v1/koc_application/four_piece': takes({ application_id: id, expected_state: 14 }, (call) => {
    const application = expected(call)
    if (!application)
      return conflict()
    // The detail is built after the move, so the client receives the new state and can send it as
    // the expected one next time.
    moveApplication(application, sliceStates.fourPieceReview)
    return detailOf(call, application)
  }),
  'POST /api/slice/v1/koc_application/mentor_notice_ack': takes({ application_id: id }, (call) => {
    // Clears the flag that rows report as `mentor_notice_pending`.
    sliceApplication(call).isMentorNews = false
  }),
  'GET /api/slice/v1/koc_application/ip_recommendations': takes({ scene: 2, apply_id: id, 'keyword?': words, page: int, page_size: int }, call => ({ ip_author_list: call.page(offered(call).map(talentRow)).list })),

  'POST /api/slice/v1/author/get_is_store_clear_add': takes({ ip_author_id: id }, ({ world, user }) => ({ newbiz_guide: preparation(world).step.get(user.company_id) ?? 4 })),
  'POST /api/slice/v1/author/newbiz_guide_record': takes({ ip_author_id: id, newbiz_guide: int }, ({ world, user, number }) => void preparation(world).step.set(user.company_id, number('newbiz_guide'))),
  'POST /api/slice/v1/author/play_store_data': takes({ ip_author_id: id }, ({ world, user }) => void preparation(world).step.set(user.company_id, 4)),
  'GET /api/slice/v1/author/koc_author_no_store_product': takes({ page: int, page_size: int, order_key: 'product_id', order_value: 'desc', page_method: 2 }, call => call.page(preparation(call.world).strangers ? strangers(call) : [])),
  'POST /api/slice/v1/author/clear_no_store_product': ({ world }) => {
    // With the count at 0 the list of foreign goods comes back empty from now on in this world.
    preparation(world).strangers = 0
  },
} satisfies Answers
