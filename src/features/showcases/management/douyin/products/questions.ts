import type { Question } from '../parts/question'
import type { ShowcaseItem } from '@/trade/showcases/showcase-goods'
import { shallowRef } from 'vue'
import { refusalText } from '@/core/requests/refusal'
import { showToast } from '@/runtime/feedback'
import { addAllToWhiteList, addToWhiteList, closeHighCommissionKeep, removeShowcaseProducts } from '../api'
import { useShowcase } from '../showcase'
import { trackWhiteListAction } from '../white-list/tracking'
import { idOf } from './product'

/** Returns the reason of a failure; undefined after a success. */
type Action = () => Promise<string | void>

/** Shows a toast after a failure; false keeps the question open. */
async function attempt(action: Action, failed: string): Promise<boolean> {
  const refusal = await action().catch(failure => refusalText(failure))
  if (refusal !== undefined)
    showToast(refusal || failed)
  return refusal === undefined
}

interface Actions {
  ask: (question: Question) => void
  /** Unticks all products. */
  clear: () => void
  /** Unticks this product. */
  spare: (item: ShowcaseItem) => void
  /** The back end has changed these products: the list shows it and loads again. */
  changed: (items: ShowcaseItem[], patch: Partial<ShowcaseItem>) => void
  /**
   * Whether questions say how many products are meant: some were ticked automatically, or the selection includes others
   * that aren't loaded. These actions only work on loaded ones.
   */
  namesCount: () => boolean
}

/** Actions for products that need a confirmation. */
export function useProductQuestions({ ask, clear, spare, changed, namesCount }: Actions) {
  const { follow, refresh } = useShowcase()
  /** True until the task has ended. */
  const isRemoving = shallowRef(false)

  function askForWhiteList(items: ShowcaseItem[], text: Question['text'], add: Action, failed: string) {
    ask({
      title: '确认将所选商品加入白名单？',
      text,
      action: '确定',
      back: '取消',
      run: () => attempt(add, failed),
    })
    trackWhiteListAction('add', items)
  }

  return {
    isRemoving,

    addToWhiteList(item: ShowcaseItem) {
      askForWhiteList([item], '加白后该商品将无法升佣', async () => {
        const { success_num, fail_reason } = await addToWhiteList(idOf(item))
        if (success_num < 1)
          return fail_reason
        spare(item)
        changed([item], { is_white_list: true, is_keep_high_commission: false })
        showToast('已加入白名单，该商品不参与升佣')
      }, '加入失败，请稍后重试')
    },

    addAllToWhiteList(items: ShowcaseItem[]) {
      askForWhiteList(items, namesCount() ? ['加白后已加载的', items.length, '个商品将无法升佣'] : '加白后该商品将无法升佣', async () => {
        await addAllToWhiteList({ items: items.map(idOf) })
        clear()
        void refresh()
        showToast('正在操作加白处理，请稍后至白名单内查看')
      }, '提交失败，请稍后重试')
    },

    endKeep(items: ShowcaseItem[]) {
      ask({
        title: '确认关闭商品高佣保持状态吗？',
        text: '关闭后可能错失高佣金，造成收益损失',
        action: '仍要关闭',
        back: '我再想想',
        isUnwise: true,
        run: () => attempt(async () => {
          await closeHighCommissionKeep({ items: items.map(idOf) })
          clear()
          changed(items, { is_keep_high_commission: false })
          showToast('已关闭高佣保持')
        }, '关闭失败，请稍后重试'),
      })
    },

    remove(items: ShowcaseItem[]) {
      ask({
        title: '提示',
        text: namesCount() ? ['确定删除已加载的', items.length, '个商品？'] : '确定删除选中的橱窗商品？',
        action: '确定',
        back: '取消',
        run: () => attempt(async () => {
          const { task_id } = await removeShowcaseProducts({ item: items.map(idOf) })
          if (!task_id)
            return ''
          clear()
          isRemoving.value = true
          // The question closes at once: the button shows that the task is running.
          void follow(task_id, { done: () => { isRemoving.value = false } })
        }, '删除失败，请稍后重试'),
      })
    },
  }
}
