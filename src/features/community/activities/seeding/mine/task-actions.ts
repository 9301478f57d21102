import type { SeedingMyTask } from '../records'
import { guarded } from '@/core/requests/guarded'
import { showModal, showToast } from '@/runtime/feedback'
import { cancelSeedingSignup, continueSeedingSignup } from '../api'

declare module '@/core/events' {
  interface AppEvents {
    /** A task has changed: lists of tasks must reload. */
    'activity-video-seeding-my-task-listeningPageChange': void
  }
}

/** The button state of a task that the user could rejoin, but that is full. */
export const FULL = 1

const questions = {
  cancel: { title: '取消报名', content: '确定取消报名当前活动吗？\n取消后，您可以在“已关闭”页面下查看该活动任务。', send: cancelSeedingSignup },
  continue: { title: '继续任务', content: '确定继续参加当前活动吗？\n确定后，您可以在“待提交”页面下查看并继续参与该活动任务。', send: continueSeedingSignup },
}

/** Leaves or rejoins a task after the user confirms; `onDone` is called on success. */
export const useTaskActions = (onDone: () => unknown) => guarded(async (name: keyof typeof questions, { signup_id = 0, button_status }: SeedingMyTask) => {
  if (name === 'continue' && button_status?.continue_button === FULL)
    return showToast('该活动报名人数已达上线', { duration: 3000 })
  const { title, content, send } = questions[name]
  if (await showModal({ title, content }) !== 'confirm')
    return
  // The request layer has already shown the error.
  if (!await send(signup_id).then(() => true, () => false))
    return
  showToast('操作成功')
  await onDone()
})
