/*
 * Keeps the texts that one tool has written for one subject, and asks the back end for more. A
 * page calls start first, which stores the subject and the wish and runs begin; again then reuses
 * both for a further text. Both go through write, which adds a result and types it out, and both
 * report the outcome to the tracking. They differ in failure: begin sets hasFailed, while again
 * tells the user in a toast or dialog.
 */
import type { TextTool } from './text-tools'
import { shallowRef } from 'vue'
import { listOf, neededText, record } from '@/core/answer'
import { guarded } from '@/core/guarded'
import { toolFailReason, trackToolFinish, trackToolSubmit } from '@/core/tools/tool-tracking'
import { hideLoading, showLoading, showModal, showToast } from '@/runtime/feedback'
import { generateAiText, hasReachedUsageLimit } from './api'
import { aiGenerationInProgress } from './tool-usage'
import { inParagraphs, useTypewriter } from './typewriter'

const titlesOf = listOf(record({ content: neededText }))

/** What a tool has written so far for one text; the newest is on top, the others stay at hand. */
export function useTextResults(tool: TextTool) {
  const results = shallowRef<{ article: string, titles: string[] }[]>([])
  const current = shallowRef(0)
  const subject = shallowRef('')
  /** The first text didn't come. */
  const hasFailed = shallowRef(false)
  const { typed, type, show } = useTypewriter()
  let wish = ''

  /** True when something was written. */
  async function write(): Promise<boolean> {
    const { detail: { gpt_text = '' } } = await generateAiText({
      content: subject.value,
      source: tool.source,
      ...wish && { content_ext: wish },
    })
    const article = inParagraphs(gpt_text)
    // For these tools the text is a JSON list of objects with a content each. A malformed one
    // throws here, before results is touched, so a failure never leaves half a result.
    const titles = tool.writesTitles && gpt_text ? titlesOf(JSON.parse(gpt_text)).map(({ content }) => content) : []
    if (!gpt_text)
      return false
    // A new array, because a shallowRef doesn't notice a push.
    results.value = [...results.value, { article, titles }]
    current.value = results.value.length - 1
    type(article)
    return true
  }
  const outcome = (isWritten: boolean) =>
    trackToolFinish(tool.toolType, { inputType: 'text', ...isWritten ? { result: 'success' } : { result: 'fail', failReason: 'empty_result' } })
  const failure = (reason: unknown) =>
    trackToolFinish(tool.toolType, { inputType: 'text', result: 'fail', failReason: toolFailReason(reason) })

  const begin = guarded(async () => {
    hasFailed.value = false
    aiGenerationInProgress.value = true
    try {
      const isWritten = await write()
      hasFailed.value = !isWritten
      outcome(isWritten)
    }
    catch (reason) {
      hasFailed.value = true
      failure(reason)
    }
    // Reached after a failure too, since the catch above doesn't rethrow.
    aiGenerationInProgress.value = false
  })

  const again = guarded(async () => {
    // Goes round again only when the user confirms the dialog. After a failure, a confirmation and
    // a success it has run twice and tracked two submits.
    for (let isWanted = true; isWanted;) {
      isWanted = false
      showLoading('正在输出请稍等...')
      trackToolSubmit(tool.toolType, 'text')
      try {
        outcome(await write())
        hideLoading()
      }
      catch (reason) {
        hideLoading()
        failure(reason)
        if (hasReachedUsageLimit(reason))
          showToast('今日生成次数已达上限，请明日再来')
        else
          isWanted = await showModal({ content: '当前访问比较火爆，请稍后再试', confirmText: '点击重试' }) === 'confirm'
      }
    }
  })

  return {
    results,
    current,
    subject,
    typed,
    hasFailed,
    begin,
    again,
    start(content: string, supplementary: string) {
      // An empty subject is sent as this word. Subject and wish have to be set before begin,
      // because write reads them when it builds the request.
      subject.value = content || '无'
      wish = supplementary
      void begin()
    },
    choose(index: number) {
      current.value = index
      show(results.value[index]!.article)
    },
  }
}
