import type { NewComment } from '../api'
import type { CommunityComment } from '../records'
import { uploadPicture } from '@/core/requests/upload'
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

/** Uploads all pictures at the same time, then sends the comment. */
export async function sendComment({ shareCode, text, pictures, answerTo }: Draft) {
  const images = await Promise.all(pictures.map(picture => uploadPicture(picture, 'community-comment')))
  return publishComment({
    share_code: shareCode,
    content: text.trim(),
    ...images.length && { images },
    ...answerTo && replyFields(answerTo),
  })
}
