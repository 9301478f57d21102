/*
 * Supplies the label and the action of each button on a sample application. Cancelling and
 * homework open another page, a reminder only shows a message, and receipt and withdrawal ask
 * first, then send a request and announce the result as `sample-list-refresh`. The homework page
 * gets the id and type in its address, but the cover and title through the storage.
 */
import type { SampleApplication, Step } from './sample'
import type { V2Envelope } from '@/core/requests/request'
import { appEvents } from '@/core/events'
import { guarded } from '@/core/requests/guarded'
import { isAccepted, isRefused } from '@/core/requests/refusal'
import { SERVER_TROUBLE } from '@/core/requests/request'
import { tellFailure } from '@/core/requests/tell-failure'
import { entryText } from '@/features/goods/shared/add/goods-entries'
import { storage } from '@/phone/storage'
import { showLoading, showModal } from '@/runtime/feedback'
import { push } from '@/runtime/navigation'
import { buildQuery } from '@/runtime/query'
import { confirmSampleReceipt, withdrawSampleHomework } from '../shared/sample-requests'

/**
 * Merges the event into the shared event types; `void` means that it carries no data, so listeners
 * have to load the new state themselves.
 */
declare module '@/core/events' {
  interface AppEvents {
    /** The state of an application for a sample has changed. */
    'sample-list-refresh': void
  }
}

export const stepTexts: Record<Step, string> = {
  cancel: '取消申请',
  remind: '提醒发货',
  receive: '确认收货',
  withdraw: '撤回作业',
  decline: '未过审/不交作业',
  submit: '交作业',
}
export const isMainStep = (step: Step): boolean => ['remind', 'receive', 'submit'].includes(step)

/** Storage key of the product for the homework page. */
export const HOMEWORK_GOODS_KEY = 'sample-homework-goods'
const area = '/subpackages/packageForSample'

const confirmed = (title: string, content: string, send: typeof confirmSampleReceipt) => guarded(async ({ id: apply_id = '' }: SampleApplication) => {
  if (await showModal({ title, content }) !== 'confirm')
    return
  const hideLoading = showLoading()
  // A rejected request becomes an ordinary answer here, so the loading indicator is hidden in both
  // cases and the checks below can judge either.
  const answer = await send({ apply_id }).catch((failure: V2Envelope) => failure)
  hideLoading()
  if (!isAccepted(answer))
    tellFailure(answer, SERVER_TROUBLE)
  // A refusal shows the error and also triggers a refresh; any other failure shows only the error.
  if (isAccepted(answer) || isRefused(answer))
    appEvents.emit('sample-list-refresh')
})

function openHomework({ id = '', cover, title }: SampleApplication, type: 'submit' | 'no-submit') {
  // Stored before the navigation, so that the product is already there when the homework page
  // opens.
  storage.set(HOMEWORK_GOODS_KEY, { cover, title })
  void push(`${area}/sample-homework/main?${buildQuery({ id, type })}`)
}

/** The action of each step's button. */
export const steps: Record<Step, (sample: SampleApplication) => unknown> = {
  cancel: ({ id = '' }) => push(`${area}/sample-cancel/main?${buildQuery({ id })}`),
  // No request is sent for a reminder.
  remind: () => showModal({ title: '提醒发货成功', content: '招商顾问已收到您的提醒，一会儿再来看吧~', showCancel: false }),
  receive: confirmed('确认收货', '确认收到货了吗？', confirmSampleReceipt),
  withdraw: confirmed('撤回作业确认', '撤回后需要重新提交作业确定撤回吗', withdrawSampleHomework),
  decline: sample => openHomework(sample, 'no-submit'),
  submit: sample => openHomework(sample, 'submit'),
}

/** Arguments for the sheet that adds goods to showcases. */
export const showcaseEntry = ({ activity_goods_id, push_admin_id = 0 }: SampleApplication): [ids: string[], position: number] =>
  [[entryText(activity_goods_id, 0, 0, 0, push_admin_id)], 13]
