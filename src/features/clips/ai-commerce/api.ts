import type { Read } from '@/core/requests/answer'
import { listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

export const root = '/api/ai_commerce/v1/binding'
const post = (path: string, payload: object) => ({ url: `${root}/${path}`, method: 'POST', payload } as const)

const application = patchOf({
  id: text,
  state: number,
  /** 1: the user has to be told of the rejection. */
  need_refuse_pop: number,
  /** The reviewer's. */
  remark: text,
  phone: text,
  author_nickname: text,
  unique_id: text,
  wechat_id: text,
  need_rebind_account: number,
  need_rebind_settlement: number,
})
/** An application to bind an account, which then sells clothes with pictures made by the operator's AI. */
export type AiCommerceApplication = Read<typeof application>

export const listApplications = async (author_id: string): Promise<AiCommerceApplication[]> =>
  (await requestV3({ ...post('apply_list', { author_id, page: 1, page_size: 20 }), read: record({ list: listOf(application) }) })).list

export const createApplication = (form: { author_id: string, phone: string, wechat: string, auth_image_url: string }) =>
  requestV3({ ...post('create_apply', form), ignoreDefaultErrorToast: true })

export const getApplication = async (id: string): Promise<AiCommerceApplication> =>
  (await requestV3({ ...post('apply_detail', { id }), read: record({ item: application }) })).item
