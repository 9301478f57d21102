import { imageBaseUrl, posterViewBaseUrl } from '@/settings'
import { requestScreenshot } from '@/trade/operator/posters'

const JOIN_PAGE = 'subpackages/packageForInvite/invite-join-team/main'

/** The shared card that invites a user to a company. */
export const invitationCard = (code: string, company: string) => ({
  title: `【${company}】团队邀请你加入`,
  path: `${JOIN_PAGE}?inviteCode=${code}`,
  imageUrl: `${imageBaseUrl}/share/team-invitation.png`,
})

/** Returns the address of a poster whose code opens the invitation. */
export const drawPoster = (code: string): Promise<string> => requestScreenshot({
  // Not encoded: the poster page doesn't decode the values.
  url: `${posterViewBaseUrl}/invitedTeamShare?field=inviteCode=${code}&url=${JOIN_PAGE}`,
  width: 286,
  height: 375,
})
