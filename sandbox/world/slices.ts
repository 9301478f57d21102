import type { Account } from './accounts'
import type { World } from './world'
import { accounts } from './accounts'
import { founder, staff, staffOnBrokerage, staffWithoutCommission } from './people'
import { DAY } from './time'
import { perWorld } from './world'

/** Clips of live streams: the streamers (IPs) whose sessions may be cut, and who has applied to do so. */
export interface Streamer {
  id: string
  nickname: string
  followers: number
  introduction: string
  tags: string[]
  title: string
  /** Hundredths of a percent. */
  share: number
  commission: number
  /** Ten thousands of yuan in 30 days. */
  gmv: number
  sessions: number
  /** Slicers that still find a place. */
  places: number
  isOpen: boolean
  /** Applications wait on a list. */
  isReserved: boolean
  takesEnterprises: boolean
  needsUid: boolean
  goods: number
}

const usual = { introduction: '', tags: [] as string[], title: '', share: 1500, commission: 2200, gmv: 86, sessions: 22, places: 30, isOpen: true, isReserved: false, takesEnterprises: true, needsUid: false, goods: 40 }
const rows: (Pick<Streamer, 'nickname' | 'followers'> & Partial<Streamer>)[] = [
  { nickname: '深夜厨房直播间', followers: 5_820_000, title: '美食头部达人', tags: ['人气王', '出单快'], gmv: 1280, introduction: '每晚八点开播，带着大家在厨房里边做边吃。主营速食、调味和厨房小家电，直播里的试吃和翻车片段最容易出爆款，切片素材每场更新，新手也能很快上手，售后由直播间统一处理。' },
  { nickname: '林小满的衣橱', followers: 2_360_000, title: '女装达人', tags: ['热门推荐'], share: 1550, commission: 3050, gmv: 642.5, places: 6, takesEnterprises: false, introduction: '小个子穿搭，百元出街一整套。' },
  { nickname: '老周说茶', followers: 486_000, commission: 3500, gmv: 12.3, sessions: 8, places: 0, tags: ['复购高'] },
  { nickname: '山野干货铺', followers: 91_200, tags: ['出单快'], goods: 18, gmv: 9.8, needsUid: true, introduction: '云南菌子、干巴菌、牛肝菌，产地现拍。' },
  { nickname: '一只会修家电的阿强师傅和他的徒弟们', followers: 1_204_000, title: '家电维修达人', gmv: 310, isReserved: true },
  { nickname: '半糖妈妈育儿', followers: 3_010_000, title: '母婴达人', tags: ['人气王'], gmv: 905, isOpen: false },
  { nickname: '阿梨护肤研究所', followers: 758_000, share: 2000, commission: 4100, gmv: 188, needsUid: true, takesEnterprises: false, tags: ['热门推荐', '素材多'] },
  { nickname: '跑步的老陈', followers: 9_860, gmv: 0, sessions: 0, goods: 0, introduction: '陪你从一公里跑到半马。' },
  { nickname: '猫叔铲屎日记', followers: 654_000, goods: 62, gmv: 74 },
  { nickname: '乡村木匠阿福', followers: 332_000, goods: 7, gmv: 21, isReserved: true },
  { nickname: '国风首饰·沈知意', followers: 1_570_000, commission: 3800, gmv: 266, tags: ['素材多'] },
  { nickname: '橘子汽水零食社', followers: 2_045_000, tags: ['出单快'], gmv: 433, places: 2 },
]
export const streamers: Streamer[] = rows.map((row, index) => ({ ...usual, ...row, id: String(550_100 + index * 7) }))
/** The one whose clips the company sells already. */
export const boundStreamer = streamers[0]!

/** States of an application that the sandbox moves through, by the back end's numbers. */
export const sliceStates = { audit: 1, bind: 2, rejected: 3, unbound: 5, bindAccount: 6, bindSettlement: 7, bindFailed: 9, cooperated: 10, confirm: 12, ipReview: 13, fourPiece: 14, fourPieceReview: 15 } as const

export interface SliceApplication {
  id: string
  /** Its sender, and the account that it is for. */
  user: number
  account: string
  /** The wanted streamer; "0": none. */
  streamer: string
  state: number
  /** Since when it is in this state. */
  since: number
  createdAt: number
  phone: string
  mentor: string
  /** The applicant wasn't told of the mentor. */
  isMentorNews: boolean
  /** Why the streamer, or what was prepared for them, was refused. */
  refusal: string
}

const accountOf = (person: number) => accounts.find(({ platform, operator }) => platform === 8 && operator === person)!.uid
const sent = (user: number, number: number, days: number, rest: Partial<SliceApplication>): SliceApplication => ({
  id: String(77_001 + number),
  user,
  account: accountOf(user),
  streamer: boundStreamer.id,
  state: sliceStates.cooperated,
  since: Date.now(),
  createdAt: Date.now() - days * DAY,
  phone: '13800000001',
  mentor: '',
  isMentorNews: false,
  refusal: '',
  ...rest,
})

const applications = perWorld(() => [
  sent(founder.id, 0, 92, {}),
  sent(founder.id, 1, 120, { state: sliceStates.rejected, streamer: streamers[5]!.id, refusal: '粉丝数未达到要求' }),
  sent(staff.id, 2, 1, { state: sliceStates.audit, streamer: streamers[1]!.id }),
  sent(staffOnBrokerage.id, 3, 3, { state: sliceStates.confirm, streamer: streamers[3]!.id, mentor: '切片导师小禾', isMentorNews: true }),
  sent(staffWithoutCommission.id, 4, 6, { state: sliceStates.ipReview, streamer: streamers[2]!.id, refusal: '账号内容与达人品类不符' }),
  sent(staffWithoutCommission.id, 5, 9, { state: sliceStates.bind, streamer: streamers[6]!.id, phone: '13800000004' }),
  sent(staffWithoutCommission.id, 6, 14, { state: sliceStates.fourPiece, streamer: streamers[8]!.id, refusal: '头像与达人主号相同' }),
  sent(staffWithoutCommission.id, 7, 40, { state: sliceStates.bindFailed, streamer: streamers[4]!.id, refusal: '抖音号有待处理的账号绑定申请' }),
  sent(staffWithoutCommission.id, 8, 210, { state: sliceStates.unbound, streamer: streamers[10]!.id, refusal: '连续两周更新视频少于7条' }),
  sent(staff.id, 9, 8, { account: accounts.find(({ nickname }) => nickname === '旧号备用')!.uid, state: sliceStates.bind, streamer: streamers[11]!.id }),
])

/** The reviewers' decisions: what follows on each review. */
const afterReview: Record<number, number> = {
  [sliceStates.audit]: sliceStates.confirm,
  [sliceStates.ipReview]: sliceStates.bind,
  [sliceStates.fourPieceReview]: sliceStates.cooperated,
}
/** ms that a review takes; those of the day the world begins with wait for the user. */
const REVIEW = 60_000

export function moveApplication(application: SliceApplication, state: number): void {
  Object.assign(application, { state, since: Date.now(), refusal: '' })
}

export function applicationsOf(world: World, user: number): SliceApplication[] {
  const own = applications(world).filter(application => application.user === user)
  for (const application of own) {
    const next = afterReview[application.state]
    if (next && !application.refusal && Date.now() - application.since > REVIEW)
      moveApplication(application, next)
  }
  return own.sort((a, b) => b.createdAt - a.createdAt)
}

export function apply(world: World, user: number, wanted: Pick<SliceApplication, 'account' | 'streamer' | 'phone'>): SliceApplication {
  const application = sent(user, applications(world).length, 0, { ...wanted, state: sliceStates.audit })
  applications(world).push(application)
  return application
}

/** The application that holds an account: it can't be sent for another streamer. */
export const applicationFor = (world: World, account: Pick<Account, 'uid'>): SliceApplication | undefined =>
  applications(world).find(application => application.account === account.uid && application.state !== sliceStates.rejected)
