import { appEvents } from '@/core/events'
import { finishPointTask } from './points'

/** Tasks in the app that earn coins: the keys that screens report, with the back end's ids. */
export const coinTaskIds = {
  first_add_douyin_site: { id: '1', desc: '首次授权抖音号' },
  follow_wechat_account: { id: '2', desc: '关注velquarin服务号' },
  is_open_auto_shopwindow: { id: '12', desc: '已开通橱窗升佣' },
  is_add_vqrfk: { id: '4', desc: '已添加专属客服' },
  add_shopwindow: { id: '5', desc: '添加橱窗' },
  apply_sample: { id: '6', desc: '成功申请样品' },
  sample_home_done: { id: '7', desc: '完成样品作业' },
  share_with_friends: { id: '8', desc: '分享velquarin给好友' },
  used_work_box: { id: '9', desc: '使用创作工具' },
  velquarin_gmv: { id: '10', desc: '带velquarin专链出单' },
  browse_earn_points: { id: '14', desc: '逛一逛得金币' },
  browse_hot_product_library: { id: '19', desc: '浏览爆品榜单' },
  browse_toolbox: { id: '20', desc: '浏览工具箱' },
  add_product_to_kuaishou_shelf: { id: '21', desc: '添加一件商品到快手货架' },
  add_product_to_wechat_showcase: { id: '22', desc: '添加一件商品到微信橱窗' },
  use_watermark_remover: { id: '23', desc: '使用去水印工具' },
}
export type CoinTaskKey = keyof typeof coinTaskIds

declare module '@/core/events' {
  interface AppEvents {
    /** The back end has accepted a finished coin task; `key` is empty when it was reported by its id. */
    'integration-center-task-finished': { id: string, key: string }
  }
}

const tasks: Record<string, { id: string }> = coinTaskIds

/** Reports a task by its id or its key, and resolves with the id. When it rejects, the user has seen no message. */
export async function reportCoinTaskFinished({ id = '', key = '', sourceId = 1 }: { id?: string | number, key?: CoinTaskKey | (string & {}), sourceId?: number }): Promise<string> {
  const taskId = String(id) || tasks[key]?.id
  if (!taskId)
    throw new Error('integration center task id is empty')
  await finishPointTask({ id: taskId, source_id: sourceId })
  appEvents.emit('integration-center-task-finished', { id: taskId, key })
  return taskId
}
