import type { AiGenerationRecord } from './api'
import type { ToolProductInfo } from './product'
import type { WritingTool, WrittenItem } from './writing-tools'
import type { HttpTask } from '@/phone/http'
import { computed, onScopeDispose, shallowRef } from 'vue'
import { guarded } from '@/core/requests/guarded'
import { refusalText, wasTold } from '@/core/requests/refusal'
import { tellFailure } from '@/core/requests/tell-failure'
import { showModal, showToast } from '@/runtime/feedback'
import { redirect, stayingOn } from '@/runtime/navigation'
import { onReady, usePage } from '@/runtime/page'
import { toolFailReason, trackToolFinish, trackToolSubmit } from '../shared/tool-tracking'
import { generateAiText, getAiGeneration, hasReachedUsageLimit, regenerateAiText } from './api'
import { onHandOver } from './hand-over'
import { keepLastText } from './last-text'
import { takenLocks } from './tool-usage'
import { inParagraphs, useTypewriter } from './typewriter'
import { writingToolOf } from './writing-tools'

/** The order for a tool; `record` is a text that was already written for it. */
export interface Commission {
  content: string
  supplementary?: string
  product?: ToolProductInfo
  record?: AiGenerationRecord
}

/** Sent when the user has entered nothing. */
export const NOTHING = '无'
const USED_UP = '今日生成次数已达上限，请明日再来'

/** The order of a stored text; some tools store only the id of the product. */
export const commissionOf = (record: AiGenerationRecord): Commission => {
  const { original_text = '', product_id = '', product_title: title, product_image: image = '', product_price: price = 0 } = record
  return { content: original_text, product: title ? { product_id, title, image, price } : undefined, record }
}

interface Written {
  id?: string | number
  /** The unchanged text of the tool. */
  text: string
  items: WrittenItem[]
}

/** Shown instead of a text. */
interface Failure { text: string, retry?: () => void }

/**
 * The texts that a tool writes for one order, which the page before hands over. A page that is opened by its address
 * shows the stored text with that id. `onStart` is called for each started text.
 */
export function useWriting(tool: WritingTool, { onStart = () => {} }: { onStart?: () => void } = {}) {
  const inputType = tool.inputType ?? 'text'
  const layOut = tool.isPlain ? (text: string) => text : inParagraphs
  const commission = shallowRef<Commission>({ content: '' })
  const results = shallowRef<Written[]>([])
  const current = shallowRef(0)
  const result = computed(() => results.value[current.value])
  /** Why there is no first text. */
  const failed = shallowRef<Failure>()
  const { typed, untyped, type, show } = useTypewriter()
  let task: HttpTask | undefined
  /** True after the user has left: running requests continue, but their results aren't shown. */
  let isGone = false
  onScopeDispose(() => { isGone = true })

  let isTaken = false
  const tellWritten = onHandOver<Commission>((given) => {
    isTaken = true
    take(given)
  })

  const read = ({ id, gpt_text = '' }: AiGenerationRecord): Written =>
    ({ id, text: gpt_text, items: gpt_text ? tool.itemsOf?.(gpt_text) ?? [] : [] })

  async function write(isAnother: boolean): Promise<void> {
    const { content, supplementary, product, record } = commission.value
    const productId = product?.product_id ?? record?.product_id
    const order = {
      content,
      source: tool.source,
      ...supplementary && { content_ext: supplementary },
      ...productId && { product_id: productId },
    }
    const id = isAnother && tool.again === 'resets' ? result.value?.id : undefined
    const onTask = (started: HttpTask) => { task = started }
    const isCounted = !isAnother || !tool.isCountedOnce
    const lock = !isAnother || tool.again === 'replaces' ? tool.lock : undefined
    if (lock)
      takenLocks.add(lock)
    onStart()
    try {
      const { detail } = await (id === undefined ? generateAiText(order, onTask) : regenerateAiText({ ...order, id }, onTask))
      const written = read(detail)
      if (isCounted)
        trackToolFinish(tool.toolType, { inputType, ...written.text ? { result: 'success' } : { result: 'fail', failReason: 'empty_result' } })
      if (!written.text)
        throw new Error('nothing was written')
      if (!tool.recordsNote)
        keepLastText(tool.source, { ...commission.value, record: detail })
      // A product's text is among the records, so its order is done even after the user has left. A typed text stays in its form.
      if (!isAnother && (!isGone || tool.product))
        tellWritten()
      if (isGone)
        return
      results.value = tool.again ? [{ ...written, id: written.id ?? id }] : [...results.value, written]
      current.value = results.value.length - 1
      type(layOut(written.text))
    }
    catch (failure) {
      const reason = toolFailReason(failure)
      if (isCounted && !reason.startsWith('request:fail abort') && reason !== 'nothing was written')
        trackToolFinish(tool.toolType, { inputType, result: 'fail', failReason: reason })
      throw failure
    }
    finally {
      if (lock)
        takenLocks.delete(lock)
    }
  }

  /** The page only says that there is no text, so the back end's reason is shown as well. */
  function tellReason(failure: unknown) {
    if (refusalText(failure))
      tellFailure(failure)
  }

  const begin = guarded(async (isRetry: boolean) => {
    failed.value = undefined
    if (isRetry && tool.inputType)
      trackToolSubmit(tool.toolType, inputType)
    try {
      await write(false)
    }
    catch (failure) {
      if (isGone)
        return
      if (hasReachedUsageLimit(failure)) {
        failed.value = { text: USED_UP }
        return
      }
      failed.value = { text: '当前访问比较火爆', retry: () => void begin(true) }
      tellReason(failure)
    }
  })

  let isCancelled = false
  const again = guarded(async () => {
    const isHere = stayingOn()
    for (let isWanted = true; isWanted;) {
      isWanted = isCancelled = false
      if (!tool.isCountedOnce)
        trackToolSubmit(tool.toolType, inputType)
      try {
        await write(true)
      }
      catch (failure) {
        // The login may have expired: after a new log-in the user starts again by hand.
        if (isCancelled || wasTold(failure) || !isHere())
          return
        if (hasReachedUsageLimit(failure)) {
          showToast(USED_UP)
          return
        }
        if (tool.failedAgain) {
          showToast(refusalText(failure) || tool.failedAgain)
          return
        }
        tellReason(failure)
        isWanted = await showModal({ content: '当前访问比较火爆，请稍后再试', confirmText: '点击重试' }) === 'confirm' && isHere()
      }
    }
  })

  function take(given: Commission) {
    commission.value = { ...given, content: given.content || NOTHING }
    if (!given.record)
      return void begin(false)
    results.value = [read(given.record)]
    show(layOut(given.record.gpt_text || NOTHING))
  }

  const open = guarded(async (id: string) => {
    failed.value = undefined
    try {
      take(commissionOf(await getAiGeneration(id)))
    }
    catch {
      failed.value = { text: '加载失败', retry: () => void open(id) }
    }
  })

  const { route, options: { id: keptId } } = usePage()
  // The page before hands over its order as soon as this page is ready.
  onReady(() => void setTimeout(() => {
    if (!isTaken)
      void (keptId ? open(keptId) : redirect(`/${writingToolOf(route).routes.main}`))
  }))

  return {
    commission,
    results,
    current,
    result,
    typed,
    untyped,
    failed,
    /** The text shown while the first text is written or loaded; otherwise empty. */
    waiting: computed(() => begin.busy.value ? tool.waiting : open.busy.value ? '加载中...' : ''),
    again,
    /** Cancels the writing; earlier texts stay. */
    cancel() {
      isCancelled = true
      task?.abort()
      showToast(tool.verb ? '取消成功' : '已取消', { icon: tool.verb ? 'success' : undefined })
    },
    choose(index: number) {
      current.value = index
      show(layOut(results.value[index]!.text))
    },
    /** The user has changed the text by hand. */
    revise(text: string) {
      results.value = results.value.map((written, index) => index === current.value ? { ...written, text } : written)
      show(text)
    },
  }
}
