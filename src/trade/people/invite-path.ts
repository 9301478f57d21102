import { LoginTokenStore } from '@/core/login/login-token'
import { buildQuery } from '@/runtime/query'
import { useInvitationStore } from './invitation'

/** The user's invitation code, loaded if necessary; empty for guests. */
export async function ownInviteCode(): Promise<string> {
  const invitation = useInvitationStore()
  if (!invitation.codeRes.code && LoginTokenStore.getLoginStatus())
    await invitation.getInviteCode().catch(() => {})
  return invitation.codeRes.code ?? ''
}

/** The address on a share card, with the user's invitation code if that is known. */
export const invitePath = async (path: string, query: Parameters<typeof buildQuery>[0] = { share: true }): Promise<string> =>
  `${path}?${buildQuery({ ...query, code: await ownInviteCode() })}`
