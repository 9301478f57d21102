import type { AiGenerationRecord } from './api'
import type { ToolProductInfo } from './product'
import type { WritingTool, WrittenItem } from './writing-tools'
import type { HttpTask } from '@/phone/http'
import { computed, shallowRef } from 'vue'
import { guarded } from '@/core/guarded'
import { toolFailReason, trackToolFinish, trackToolSubmit } from '@/core/tools/tool-tracking'
import { showModal, showToast } from '@/runtime/feedback'
import { generateAiText, hasReachedUsageLimit, regenerateAiText } from './api'
import { aiGenerationInProgress } from './tool-usage'
import { inParagraphs, useTypewriter } from './typewriter'

/** What a tool is to write about; with a record: what it once wrote. */
export interface Commission {
  content: string
  supplementary?: string
  product?: ToolProductInfo
  record?: AiGenerationRecord
}

/** Sent where the user has written nothing. */
export const NOTHING = '无'

interface Written {
  id?: string | number
  /** As the tool wrote it. */
  text: string
  items: WrittenItem[]
}

/** What a tool has written for one commission. */
export function useWriting(tool: WritingTool) {
  const inputType = tool.inputType ?? 'text'
  const commission = shallowRef<Commission>({ content: '' })
  const results = shallowRef<Written[]>([])
  const current = shallowRef(0)
  const result = computed(() => results.value[current.value])
  /** The first text didn't come. */
  const hasFailed = shallowRef(false)
  const { typed, type, show } = useTypewriter()
  let task: HttpTask | undefined

  const read = ({ id, gpt_text = '' }: AiGenerationRecord): Written =>
    ({ id, text: gpt_text, items: gpt_text ? tool.itemsOf?.(gpt_text) ?? [] : [] })

  async function write(isAnother: boolean): Promise<void> {
    const { content, supplementary, product } = commission.value
    const order = {
      content,
      source: tool.source,
      ...supplementary && { content_ext: supplementary },
      ...product && { product_id: product.product_id },
    }
    const id = isAnother && tool.again === 'resets' ? result.value?.id : undefined
    const onTask = (started: HttpTask) => { task = started }
    try {
      const { detail } = await (id === undefined ? generateAiText(order, onTask) : regenerateAiText({ ...order, id }, onTask))
      const written = read(detail)
      trackToolFinish(tool.toolType, { inputType, ...written.text ? { result: 'success' } : { result: 'fail', failReason: 'empty_result' } })
      if (!written.text)
        throw new Error('nothing was written')
      results.value = tool.again ? [{ ...written, id: written.id ?? id }] : [...results.value, written]
      current.value = results.value.length - 1
      type(inParagraphs(written.text))
    }
    catch (failure) {
      const reason = toolFailReason(failure)
      if (!reason.startsWith('request:fail abort') && reason !== 'nothing was written')
        trackToolFinish(tool.toolType, { inputType, result: 'fail', failReason: reason })
      throw failure
    }
  }

  const begin = guarded(async () => {
    hasFailed.value = false
    aiGenerationInProgress.value = true
    await write(false).catch(() => { hasFailed.value = true })
    aiGenerationInProgress.value = false
  })

  let isCancelled = false
  const again = guarded(async () => {
    for (let isWanted = true; isWanted;) {
      isWanted = isCancelled = false
      trackToolSubmit(tool.toolType, inputType)
      try {
        await write(true)
      }
      catch (failure) {
        if (isCancelled)
          return
        if (hasReachedUsageLimit(failure))
          showToast('今日生成次数已达上限，请明日再来')
        else
          isWanted = await showModal({ content: '当前访问比较火爆，请稍后再试', confirmText: '点击重试' }) === 'confirm'
      }
    }
  })

  return {
    commission,
    results,
    current,
    result,
    typed,
    hasFailed,
    begin,
    again,
    /** What was there before stays. */
    cancel() {
      isCancelled = true
      task?.abort()
      showToast(tool.verb ? '取消成功' : '已取消')
    },
    take(given: Commission) {
      commission.value = { ...given, content: given.content || NOTHING }
      if (!given.record)
        return void begin()
      results.value = [read(given.record)]
      show(inParagraphs(given.record.gpt_text || NOTHING))
    },
    choose(index: number) {
      current.value = index
      show(inParagraphs(results.value[index]!.text))
    },
    /** The user has changed the text by hand. */
    revise(text: string) {
      results.value = results.value.map((written, index) => index === current.value ? { ...written, text } : written)
      show(text)
    },
  }
}
