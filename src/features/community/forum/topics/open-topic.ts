import type { CommunityTopic } from '../records'
import { showToast } from '@/runtime/feedback'
import { openCommunityPage } from '../routes'

/** What is known of the topic goes along, so that its page has a head at once. */
export function openTopic({ id, background, name, intro, participant_count, is_show }: CommunityTopic): void {
  if (is_show)
    void openCommunityPage('topicDetail', { id, background, name, intro, participantCount: participant_count })
  else
    showToast('该话题已下线')
}
