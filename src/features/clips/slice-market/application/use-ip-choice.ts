import type { IpAuthorQuery } from '../api'
import type { IpTalent } from '../ip-talent'
import { computed, shallowRef } from 'vue'
import { useLastWord } from '@/core/requests/last-word'
import { showToast } from '@/runtime/feedback'
import { usePagedList } from '@/ui/lists/paged-list'
import { IP_PAGE, listIpAuthors } from '../api'
import { isEnterprise } from '../enterprise'
import { inviterQuery, storedInviter } from '../invitation/invite'
import { closedReason, ipIdOf, takesNoEnterprise } from '../ip-talent'
import { useSearchWord } from '../search-word'

/** Means that the applicant lets the operator choose the streamer. */
export const NO_IP = '0'

/** The streamer that the user applies for. A link may name one, who must still accept applications. */
export function useIpChoice(linked: { id: string, rule: number }) {
  const chosen = shallowRef(linked.id)
  const choice = useLastWord()
  /** The choice waits until it is known whether the tapped streamer accepts the applicant's account. */
  const isChecking = shallowRef(false)
  const noEnterprise = shallowRef(takesNoEnterprise({ appoint_company_bind: linked.rule }))
  /** The streamer from the link hasn't been looked up yet. */
  const isUnchecked = shallowRef(linked.id !== '' && linked.id !== NO_IP)
  /** … and the user hasn't chosen another one meanwhile. */
  const isUncertain = computed(() => isUnchecked.value && chosen.value === linked.id)
  const { keyword, searched, search } = useSearchWord()

  const { id, type } = storedInviter()
  const ask = (query: IpAuthorQuery) => listIpAuthors({ apply_page_show: 1, ...inviterQuery(id, type), ...query })

  async function findLinked(rows: IpTalent[]): Promise<IpTalent | undefined> {
    const isLinked = (talent: IpTalent) => [talent.author_id, ipIdOf(talent)].includes(linked.id)
    let found = rows.find(isLinked)
    for (let page = 1, isLast = false; !found && !isLast; page++) {
      const { list, total } = await ask({ query_type: 'author', q: linked.id, page })
      found = list.find(isLinked)
      isLast = IP_PAGE * page >= total
    }
    return found
  }

  /** Puts the streamer from the link first, or asks for another choice when they accept no applications. */
  async function checkLinked(rows: IpTalent[]): Promise<IpTalent[]> {
    const talent = await findLinked(rows)
    if (!isUnchecked.value)
      return rows
    isUnchecked.value = false
    // The link may be old, so the streamer must be marked as open now.
    const problem = !talent ? '当前IP不可申请，请重新选择' : talent.is_open === 1 ? closedReason(talent) : '达人暂未开放'
    if (chosen.value === linked.id)
      choose(problem ? undefined : talent)
    if (problem)
      showToast(problem)
    return talent && !problem ? [talent, ...rows.filter(row => row.author_id !== talent.author_id)] : rows
  }

  const list = usePagedList(async (page) => {
    const answer = await ask({ keyword: searched.value, page })
    return isUnchecked.value ? { ...answer, list: await checkLinked(answer.list) } : answer
  }, { reloadOn: [searched], keyOf: ({ author_id }) => author_id })

  function choose(talent?: IpTalent) {
    chosen.value = talent ? ipIdOf(talent) : ''
    noEnterprise.value = !!talent && takesNoEnterprise(talent)
  }

  return {
    chosen,
    noEnterprise,
    isUncertain,
    isChecking,
    keyword,
    search,
    list,
    chooseNone() {
      choice.spoken()
      isChecking.value = false
      choose()
      chosen.value = NO_IP
    },
    /** A second tap undoes the choice. `account`: the applicant's Douyin account. */
    async tap(talent: IpTalent, account = '') {
      const problem = closedReason(talent)
      if (problem)
        return showToast(problem)
      choice.spoken()
      const isLast = choice.listen()
      isChecking.value = true
      const isRefused = takesNoEnterprise(talent) && account && await isEnterprise(account).catch(() => false)
      if (!isLast())
        return
      isChecking.value = false
      if (isRefused)
        return showToast('当前IP不支持企业号申请')
      choose(ipIdOf(talent) === chosen.value ? undefined : talent)
    },
  }
}
