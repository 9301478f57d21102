import type { CommunityTopic } from '../records'
import { showToast } from '@/runtime/feedback'
import { openCommunityPage } from '../routes'

/** Passes on the known data of the topic, so that its page can show the head at once. */
export function openTopic({ id, background, name, intro, participant_count, is_show }: CommunityTopic): void {
  if (is_show)
    void openCommunityPage('topicDetail', { id, background, name, intro, participantCount: participant_count })
  else
    showToast('该话题已下线')
}
