/*
 * Builds what is shared for a post or a topic: title, path, picture and poster page. A post takes
 * its title from its own words and its picture from its first image, a topic uses its name and the
 * general picture, and both fall back to the default title.
 */
import type { CommunityPost, CommunityTopic } from '../records'
import type { ShareContent } from '@/runtime/page'
import { posterViewBaseUrl, shareImage } from '@/settings'
import { parseEmojiTokens } from '@/ui/media/emoji'
import { communityAddress } from '../routes'

export const defaultCommunityShareTitle = '来velquarin社区，聊实操、学经验'

/** What others see of a shared post or topic. */
export interface CommunityShare extends Required<ShareContent> {
  /** The page from which the poster is drawn; empty when there is no poster. */
  posterPage: string
}

/**
 * An empty `id` comes back as it is, which gives the empty `posterPage`.
 */
const posterPage = (name: string, query: string, id: string) => id && `${posterViewBaseUrl}/${name}?${query}=${encodeURIComponent(id)}`

export function communityShareTitle({ title, text }: Pick<CommunityPost, 'title' | 'text'>): string {
  const words = parseEmojiTokens(text)
    .map(part => part.type === 'emoji' ? '[表情]' : part.value)
    .join('')
    .replace(/\s+/g, ' ')
    .trim()
  // Spreading splits by code points, so the cut at 30 can't halve a surrogate pair.
  return title || [...words].slice(0, 30).join('') || defaultCommunityShareTitle
}

export const postShare = (post: CommunityPost): CommunityShare => ({
  title: communityShareTitle(post),
  path: communityAddress('postDetail', { share_code: post.shareCode }),
  imageUrl: post.images[0] ?? shareImage,
  posterPage: posterPage('communityPost', 'share_code', post.shareCode),
})

export const topicShare = ({ id, name }: Pick<CommunityTopic, 'id' | 'name'>): CommunityShare => ({
  title: name || defaultCommunityShareTitle,
  path: communityAddress('topicDetail', { id }),
  imageUrl: shareImage,
  posterPage: posterPage('communityTopic', 'topic_id', String(id).trim()),
})
