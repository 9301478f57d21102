/*
 * Opens projects and builds the addresses around them. `openProject` sends guests to the login and
 * others to the task detail. `openRankedProject` first asks the back end whether the project is
 * still listed, and goes on to `openProject` only if it is.
 */
import { LoginTokenStore } from '@/core/login/login-token'
import { key, listOf, record } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { showToast } from '@/runtime/feedback'
import { push, stayingOn } from '@/runtime/navigation'
import { buildQuery } from '@/runtime/query'

export const TASK_DETAIL_PATH = '/subpackages/packageForPromotion/task-detail/main'
export const PROMOTION_MANAGE_PATH = '/subpackages/packageForPromotion/promotion-manage/main'

/** Ids of projects are whole numbers of 32 bits. */
const isProjectId = (id: string) => /^\d+$/.test(id) && Number(id) <= 0xFFFFFFFF

/** Whether a project still takes promoters. */
async function isAvailable(id: string): Promise<boolean> {
  const { list } = await requestV3({
    url: '/api/monetize_traffic/v1/promote/get_project_list',
    method: 'POST',
    payload: { page_method: 2, page: 1, page_size: 1, vqr_pid: Number(id), get_vqr: 1, vqr_status: 1 },
    read: record({ list: listOf(record({ id: key })) }),
  })
  // An empty list means that the project is no longer available.
  return list.some(project => String(project.id) === id)
}

/** Guests log in first. */
export function openProject(id: string | number): void {
  if (LoginTokenStore.getLoginStatus())
    void push(`${TASK_DETAIL_PATH}?id=${id}`)
  else
    LoginTokenStore.goLogin()
}

/** For lists that may still show projects that have ended. */
export async function openRankedProject(projectId: string | number): Promise<void> {
  const id = String(projectId)
  // Guests skip the check, because `openProject` only sends them to the login.
  if (!LoginTokenStore.getLoginStatus())
    return openProject(id)
  if (!isProjectId(id))
    return showToast('项目暂不可打开')
  // Taken before the request, so that a user who leaves while waiting gets neither a new page nor
  // a toast.
  const isHere = stayingOn()
  // A failed request becomes undefined, which keeps it apart from false: only false says that the
  // project was taken down.
  const found = await isAvailable(id).catch(() => undefined)
  if (!isHere())
    return
  if (found)
    openProject(id)
  else
    showToast(found === false ? '该项目已下架' : '校验项目失败，请重试')
}

/** The page with a project's income. */
export const buildPromotionIncomeUrl = (source_project_id: string | number, project_type_id: string, project_name: string): string =>
  `/subpackages/packageForPromotion/income/main?${buildQuery({ project_type_id, source_project_id, project_name })}`
