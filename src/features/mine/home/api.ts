import { flag, listOf, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

const visible = record({ visible: flag })
/** Whether the user leads a team of promoters. */
export const getPromoterCenterVisible = () =>
  requestV3({ url: '/api/promoter_center/v1/center/visible', ignoreDefaultErrorToast: true, read: visible })
/** Whether the user may join a promoter's team. */
export const getPromoterBindEntry = () =>
  requestV3({ url: '/api/promoter_center/v1/center/bind_entry', ignoreDefaultErrorToast: true, read: visible })
export const bindPromoter = (invite_code: string) =>
  requestV3({ url: '/api/promoter_center/v1/center/bind', method: 'POST', payload: { invite_code, member_type: 2 } })

/** `unread_count_text` may be empty; the badge is a dot then. */
export const getUnreadCount = () => requestV3({
  url: '/api/message/v1/inbox_messages/unread_count',
  method: 'POST',
  ignoreDefaultErrorToast: true,
  read: record({ has_unread: flag, unread_count_text: text }),
})

/** The operator's employees who are contacts of the user in WeChat. */
export const getWecomContacts = (unionid: string) => requestV3({
  url: '/api/user_center/v1/wecom_user/wecom_users_by_unionid',
  method: 'POST',
  payload: { unionid },
  read: record({ list: listOf(contact => contact) }),
})

/** The link to the identity service, where the user renews the face verification. */
export const createFaceAuthRenewLink = () => requestV3({
  url: '/api/user/v2/wallet/create_face_auth_renew_link',
  method: 'POST',
  ignoreDefaultErrorToast: true,
  read: record({ face_auth_link: text }),
})

export const getShopPreview = () =>
  requestV3({ url: '/api/user_point/v1/shopping/homepage_list', read: record({ list: listOf(patchOf({ image: text })) }) })
