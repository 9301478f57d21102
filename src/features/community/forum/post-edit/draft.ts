/*
 * Holds what the user is writing and the limits it must keep. One Draft carries the fields of both
 * kinds of post, and its type decides which of them problemOf checks. isBlank looks at the fields
 * of both kinds instead.
 */
import type { ArticleBlock } from './article'
import { codePointLength } from '@/ui/media/emoji'
import { LONG_ARTICLE } from '../records'
import { newArticle, textOf } from './article'

export const SHORT_POST = 1
export type PostType = typeof SHORT_POST | typeof LONG_ARTICLE
export const postTypes: { type: PostType, name: string }[] = [{ type: SHORT_POST, name: '短内容' }, { type: LONG_ARTICLE, name: '长文章' }]

export const LONGEST_POST = 2000
export const LONGEST_ARTICLE = 5000
const SHORTEST_ARTICLE = 100
export const LONGEST_TITLE = 20
export const MOST_PICTURES = 9
export const MOST_TOPICS = 5

export const ARTICLE_LENGTH = `正文需为 ${SHORTEST_ARTICLE} ～ ${LONGEST_ARTICLE} 字`
export const POST_FULL = `内容已达${LONGEST_POST}字上限`

export interface Draft {
  type: PostType
  /** Only for a long article. */
  title: string
  article: ArticleBlock[]
  /** Only for a short post, with emoji tokens. */
  text: string
  pictures: File[]
}
export const newDraft = (type: PostType = SHORT_POST): Draft => ({ type, title: '', article: newArticle(), text: '', pictures: [] })

/**
 * The text may be blank while the article has more than one block; such a draft still counts as
 * started.
 */
export const isBlank = ({ title, article, text, pictures }: Draft): boolean =>
  !title.trim() && !textOf(article).trim() && article.length === 1 && !text.trim() && !pictures.length

/** Why a draft can't be published yet; empty when it can. */
export function problemOf({ type, title, article, text, pictures }: Draft): string {
  if (type === SHORT_POST) {
    if (!text.trim() && !pictures.length)
      return '请输入内容或图片'
    // Blanks at the ends aren't counted, so 2000 characters and a trailing newline still pass.
    return codePointLength(text.trim()) > LONGEST_POST ? POST_FULL : ''
  }
  const length = codePointLength(textOf(article).trim())
  if (!title.trim())
    return '请输入标题'
  // Both limits are allowed lengths: 100 and 5000 pass, 99 and 5001 don't.
  if (length < SHORTEST_ARTICLE || length > LONGEST_ARTICLE)
    return ARTICLE_LENGTH
  return codePointLength(title.trim()) > LONGEST_TITLE ? `标题最多${LONGEST_TITLE}字` : ''
}
