/*
 * Turns the loaded task lists and the overall progress into the sections that the board shows, and
 * words the button and the line of each task. Everything here is computed from the arguments,
 * without requests or stored state. `sectionsOf` is the entry for the lists: it merges the tasks
 * that link accounts into one group, adds the section rewards and leaves out empty sections.
 */
import type { CoinTaskProgress } from './api'
import type { CoinTask } from '@/trade/coins/points'
import { formatCount } from '@/core/figures/numbers'
import douyin from '@/ui/icons/douyin.svg'
import kuaishou from '@/ui/icons/kuaishou.svg'
import weixin from '@/ui/icons/weixin.svg'

/**
 * The order matters: each value is also the index of its text in `statusTexts`, and is compared
 * with the number that the back end sends as a task's action.
 */
export enum CoinTaskStatus { NotBegun, ToDo, Claimable, Done, Expired }

export interface BoardTask extends CoinTask {
  finishedCount: number
  btnStatus: number
}

type SectionKey = 'new-user' | 'daily' | 'deadline' | 'activity'
export type TaskLists = Record<SectionKey, BoardTask[]>

/** Several tasks of which one is enough. */
export interface TaskGroup {
  members: BoardTask[]
  point: number
  status: 'todo' | 'claimable' | 'claimed'
  /** The member that was done. */
  completedTaskId?: string
}

export interface Section {
  key: SectionKey
  title: string
  items: (BoardTask | TaskGroup)[]
  /** The reward for doing all tasks; `type` is the section's number at the back end. */
  reward?: { type: 1 | 2, point: number, percent: number, canClaim: boolean }
}

export const ACTIVITY_KEY = 'daihuowang'
export const SHARE_KEY = 'share_with_friends'
/**
 * Shown for both rewarded sections; the progress answer holds no amount for them.
 */
const SECTION_REWARD = 300
const defaultAuthTaskIds = ['1', '17', '18']

/**
 * Used for guests and until the first answer. Its empty `related_task` makes `withGroup` fall back
 * to the default ids.
 */
export const noProgress: CoinTaskProgress = { new_num: 0, daily_num: 0, can_claim_new_award: false, can_claim_daily_award: false, related_task: {} }

// --- Texts ------------------------------------------------------------------------------------

const statusTexts = ['未开始', '去完成', '领取', '已完成', '已过期']
const textsByKey: Record<string, string> = {
  apply_sample: '去申请',
  browse_earn_points: '去浏览',
  [ACTIVITY_KEY]: '去参加',
  velquarin_gmv: '去选品',
  follow_wechat_account: '去关注',
  is_add_vqrfk: '去添加',
  is_open_auto_shopwindow: '去开通',
  [SHARE_KEY]: '去分享',
  used_work_box: '去使用',
}
/** The first word that the title contains decides. */
const textsByTitle = [
  ['签到', '去签到'],
  ['关注', '去关注'],
  ['浏览', '去浏览'],
  ['兑换', '去浏览'],
  ['添加', '去添加'],
  ['授权', '去授权'],
  ['参加', '去参加'],
  ['使用', '去使用'],
  ['分享', '去分享'],
  ['领取', '去领取'],
] as const

export function buttonText({ btnStatus, key = '', title = '' }: BoardTask): string {
  // Only a task to do gets a wording of its own, first by key, then by title. A title with both 浏览
  // and 关注 gives 去关注, because 关注 stands earlier in the list. Other states use `statusTexts`, and a
  // number outside it, such as 7, ends at 去完成.
  const byTask = btnStatus === CoinTaskStatus.ToDo && (textsByKey[key] ?? textsByTitle.find(([word]) => title.includes(word))?.[1])
  return byTask || (statusTexts[btnStatus] ?? '去完成')
}

export function taskLine({ btnStatus, key, description = '', finishedCount, rule_value }: BoardTask): string {
  if (btnStatus === CoinTaskStatus.Expired)
    return '任务已过期，无法完成及领取奖励'
  // Without a `rule_value` there is no target to count towards, so the description stands alone.
  return key === ACTIVITY_KEY || rule_value === undefined ? description : `${description}（${formatCount(finishedCount)}/${formatCount(rule_value)}）`
}

export const isSignTask = ({ key = '', title = '' }: CoinTask): boolean => key.includes('sign') || title.includes('签到')

// --- Sections ---------------------------------------------------------------------------------

/** Default texts and icons, used when the back end sends none. */
export const authTasks: Record<string, Pick<CoinTask, 'title' | 'description' | 'icon'>> = {
  1: { title: '授权抖音达人号', description: '扫码授权抖音达人号即可完成', icon: douyin },
  17: { title: '授权快手达人号', description: '扫码授权快手达人号即可完成', icon: kuaishou },
  18: { title: '授权微信达人号', description: '扫码授权微信视频号即可完成', icon: weixin },
}

function groupOf(members: BoardTask[], isClaimed: boolean): TaskGroup {
  // A claimable member wins over a finished one, so coins that wait are not hidden: with one Done
  // and one Claimable member, the group is claimable and names the latter. When the back end
  // itself reports the group as done, no member is named.
  const [done, status] = isClaimed
    ? [undefined, 'claimed' as const]
    : [
        [members.find(({ btnStatus }) => btnStatus === CoinTaskStatus.Claimable), 'claimable' as const] as const,
        [members.find(({ btnStatus }) => btnStatus === CoinTaskStatus.Done), 'claimed' as const] as const,
      ].find(([member]) => member) ?? [undefined, 'todo' as const]
  return {
    members: members.map(task => ({ ...task, title: task.title || authTasks[task.id!]?.title, description: task.description || authTasks[task.id!]?.description })),
    point: members[0]?.point ?? 0,
    status,
    completedTaskId: done?.id,
  }
}

/** The tasks that link accounts become one group, at the place of the first one. */
function withGroup(tasks: BoardTask[], { task_id, is_done = false }: CoinTaskProgress['related_task']): Section['items'] {
  // An empty list counts like a missing one. Ids without a loaded task are dropped, and the order
  // of the ids becomes the order of the members.
  const ids = task_id?.length ? task_id : defaultAuthTaskIds
  const members = ids.flatMap(id => tasks.find(task => task.id === id) ?? [])
  // Found by the order of the tasks, not of the ids. Tasks 5, 17, 1 with ids 1, 17 give 5 and then
  // the group, whose points are those of task 1. Without members, this is undefined and the tasks
  // stay as they are.
  const first = tasks.find(task => members.includes(task))
  return tasks.flatMap(task => task === first ? groupOf(members, is_done) : members.includes(task) ? [] : task)
}

/**
 * Rounds down, so that 99.9 shows as 99 and only a finished section reaches 100; 120 becomes 100
 * and -3 becomes 0.
 */
const percentOf = (value: number) => Math.min(Math.max(Math.floor(value), 0), 100)

export function sectionsOf(lists: TaskLists, progress: CoinTaskProgress): Section[] {
  const sections: Section[] = [
    {
      key: 'new-user',
      title: '新人任务',
      items: withGroup(lists['new-user'], progress.related_task),
      reward: { type: 2, point: SECTION_REWARD, percent: percentOf(progress.new_num), canClaim: progress.can_claim_new_award },
    },
    {
      key: 'daily',
      title: '每日任务',
      items: lists.daily,
      reward: { type: 1, point: SECTION_REWARD, percent: percentOf(progress.daily_num), canClaim: progress.can_claim_daily_award },
    },
    { key: 'deadline', title: '限时任务', items: lists.deadline },
    { key: 'activity', title: '活动任务', items: lists.activity },
  ]
  // An empty section disappears together with its reward, even if that could be claimed.
  return sections.filter(({ items }) => items.length)
}
