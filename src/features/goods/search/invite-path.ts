import { LoginTokenStore } from '@/core/login-token'
import { useInvitationStore } from '@/core/stores/invitation'
import { buildQuery } from '@/runtime/query'

/** Whoever opens it from a share card comes through the user's invitation, if that is known. */
export async function invitePath(path: string): Promise<string> {
  const invitation = useInvitationStore()
  if (!invitation.codeRes.code && LoginTokenStore.getLoginStatus())
    await invitation.getInviteCode().catch(() => {})
  return `${path}?${buildQuery({ share: true, code: invitation.codeRes.code ?? '' })}`
}
