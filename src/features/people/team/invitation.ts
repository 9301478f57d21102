import { saveToAlbum } from '@/phone/album'
import { download } from '@/phone/files'
import { imageBaseUrl, posterViewBaseUrl } from '@/settings'
import { requestScreenshot } from '@/trade/operator/posters'

const JOIN_PAGE = 'subpackages/packageForInvite/invite-join-team/main'

/** What the person gets who is invited to a company. */
export const invitationCard = (code: string, company: string) => ({
  title: `【${company}】团队邀请你加入`,
  path: `${JOIN_PAGE}?inviteCode=${code}`,
  imageUrl: `${imageBaseUrl}/share/team-invitation.png`,
})

/** The address of a picture whose code leads to the invitation. */
export const drawPoster = (code: string): Promise<string> => requestScreenshot({
  // The poster page takes the values as they are.
  url: `${posterViewBaseUrl}/invitedTeamShare?field=inviteCode=${code}&url=${JOIN_PAGE}`,
  width: 286,
  height: 375,
})

export const savePoster = async (url: string): Promise<void> => saveToAlbum({ kind: 'image', blob: await download({ url }) })
