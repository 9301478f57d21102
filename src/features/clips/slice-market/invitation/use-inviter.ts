import type { InviteRelation } from './invite'
import { computed, shallowRef } from 'vue'
import { hasLoginEnded } from '@/core/login/within-login'
import { useLastWord } from '@/core/requests/last-word'
import { isRefused } from '@/core/requests/refusal'
import { bindInvite, clearInviteChannel, forgetPendingInvite, inviterQuery, inviterTypeOf, isSameInviteRelation, listMyInviters, pendingInvite, relateIdOf, saveInviteChannel, storedInviter } from './invite'

/** The inviter whose offers the market shows. */
export function useInviter() {
  const current = shallowRef<InviteRelation>()
  const all = shallowRef<InviteRelation[]>([])
  const choice = useLastWord()

  function choose(relation?: InviteRelation): void {
    current.value = relation
    saveInviteChannel(relation)
  }

  /** Without an answer the current inviter stays. */
  async function load(): Promise<void> {
    const answer = await listMyInviters().catch(() => undefined)
    if (!answer)
      return
    // The market now shows these inviters: an invitation that is accepted later appears at the next visit.
    choice.spoken()
    all.value = answer.list
    choose(answer.list.find(relation => isSameInviteRelation(relation, storedInviter())) ?? answer.list[0])
    if (!current.value)
      clearInviteChannel()
  }

  /**
   * Accepts the invitation that is kept on the phone. It is kept until the back end has accepted or refused it.
   * Errors are shown only when the user has just followed the invitation.
   */
  async function bindPending(isFollowed: boolean): Promise<void> {
    const invite = pendingInvite()
    if (!invite)
      return
    const isLast = choice.listen()
    try {
      const { list } = await bindInvite(invite, !isFollowed)
      if (list[0] && isLast())
        choose(list[0])
    }
    catch (failure) {
      if (!isRefused(failure) || hasLoginEnded(failure))
        return
    }
    forgetPendingInvite()
  }

  return {
    current,
    all,
    /** The inviter as parameters of a request. */
    query: computed(() => inviterQuery(relateIdOf(current.value), inviterTypeOf(current.value))),
    choose(relation: InviteRelation) {
      choice.spoken()
      choose(relation)
    },
    load,
    bindPending,
  }
}
export type Inviter = ReturnType<typeof useInviter>
