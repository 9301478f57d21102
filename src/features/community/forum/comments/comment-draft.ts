import type { NewComment } from '../api'
import type { CommunityComment } from '../records'
import { isRefused, wasTold } from '@/core/requests/refusal'
import { doubtOf } from '@/core/requests/tell-failure'
import { uploadPicture } from '@/core/requests/upload'
import { useUserStore } from '@/trade/people/user'
import { publishComment } from '../api'

export const commentMaxLength = 2000
export const MOST_PICTURES = 9

/** The comment that a new one answers. If it is a reply itself, `head` is the first comment of its thread. */
export interface AnswerTo { comment: CommunityComment, head?: CommunityComment }

/** Why the comment can't be answered; empty when it can. */
export function whyNoAnswer({ comment }: AnswerTo): string {
  if (comment.isPlaceholder)
    return '评论不存在，暂不支持回复'
  return comment.auditStatus ? '该评论审核未通过，暂不支持回复' : ''
}

export const replyFields = ({ comment, head = comment }: AnswerTo): Partial<NewComment> => ({
  parent_comment_id: head.id,
  reply_comment_id: comment.id,
  reply_company_id: comment.user.companyId,
  reply_user_id: comment.user.userId,
})

interface Draft { shareCode: string, text: string, pictures: File[], answerTo?: AnswerTo }

/** No answer came, so the comment may have been published. */
export class Unanswered extends Error {
  constructor(readonly doubt: string) {
    super(doubt)
  }
}

/** A comment that was just sent. The back end's list may not contain it yet. */
export interface SentComment { comment: CommunityComment, answerTo?: AnswerTo, hasEarned: boolean }

/** Uploads all pictures at the same time, then sends the comment. */
export async function sendComment({ shareCode, text, pictures, answerTo }: Draft): Promise<SentComment> {
  const images = await Promise.all(pictures.map(picture => uploadPicture(picture, 'community-comment')))
  const content = text.trim()
  const { id, comment_task_completed: hasEarned } = await publishComment({
    share_code: shareCode,
    content,
    ...images.length && { images },
    ...answerTo && replyFields(answerTo),
  }).catch((failure: unknown) => { throw isRefused(failure) || wasTold(failure) ? failure : new Unanswered(doubtOf(failure)) })
  const { id: userId, company_id: companyId, company_name, nickname, avatar_url: avatar } = useUserStore()
  const user = { userId, companyId, name: company_name || nickname, avatar, intro: '', area: '', isFollowed: false, isSelf: true, isOfficial: false }
  const comment = { id, user, replyToUser: answerTo?.head && answerTo.comment.user, content, images, timeText: '刚刚', isPlaceholder: false, isSelf: true, isAuthor: false, auditStatus: '' as const, liked: false, likes: 0, replyCount: 0, replies: [] }
  return { comment, answerTo, hasEarned }
}

type Change = (thread: CommunityComment) => CommunityComment | undefined

/** Adds a reply to its thread. The back end's count may include it already, although only the first replies are listed. */
export function withReply({ comment, answerTo }: SentComment): Change {
  const head = answerTo?.head ?? answerTo?.comment
  return thread => thread.id !== head?.id || thread.replies.some(({ id }) => id === comment.id)
    ? thread
    : { ...thread, replies: [...thread.replies, comment], replyCount: Math.max(thread.replyCount, head.replyCount + 1) }
}

/** Removes a comment, or a reply in the thread of `head`. The replies to a removed comment stay below a placeholder. */
export const withoutComment = (gone: CommunityComment, head?: CommunityComment): Change => (thread) => {
  if (thread.id === gone.id)
    return thread.replyCount ? { ...thread, isPlaceholder: true, content: thread.isPlaceholder ? thread.content : '该评论已删除' } : undefined
  if (thread.id !== head?.id)
    return thread
  // A later answer of the back end may no longer count the reply.
  const isCounted = thread === head || thread.replies.some(({ id }) => id === gone.id)
  return { ...thread, replies: thread.replies.filter(({ id }) => id !== gone.id), replyCount: thread.replyCount - Number(isCounted) }
}
