import { buildQuery } from '@/runtime/query'
import { LoginTokenStore } from './login-token'
import { useInvitationStore } from './stores/invitation'

/** The address on a share card: whoever opens it comes through the user's invitation, if that is known. */
export async function invitePath(path: string, query: Parameters<typeof buildQuery>[0] = { share: true }): Promise<string> {
  const invitation = useInvitationStore()
  if (!invitation.codeRes.code && LoginTokenStore.getLoginStatus())
    await invitation.getInviteCode().catch(() => {})
  return `${path}?${buildQuery({ ...query, code: invitation.codeRes.code ?? '' })}`
}
