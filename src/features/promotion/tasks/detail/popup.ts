import type { Read } from '@/core/requests/answer'
import { flag, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

const popup = record({ should_show: flag, claim_token: text, popup_content: text })
type ProjectPopup = Read<typeof popup>

const isDue = ({ should_show, claim_token, popup_content }: ProjectPopup) =>
  should_show && /^[\da-f]{64}$/i.test(claim_token) && popup_content.trim() !== ''

/** The operator's notice about a project, as HTML. The back end may send it only once, so the caller has to show it. */
export const claimPopup = (project_id: string | number): Promise<ProjectPopup | undefined> => requestV3({
  url: '/api/monetize_traffic/v1/promote/claim_project_popup',
  method: 'POST',
  payload: { project_id },
  ignoreDefaultErrorToast: true,
  read: popup,
}).then(found => isDue(found) ? found : undefined, () => undefined)

/** Tells the back end that the notice is shown. */
export const exposePopup = (claim_token: string): void => void requestV3({
  url: '/api/monetize_traffic/v1/promote/expose_project_popup',
  method: 'POST',
  payload: { claim_token },
  ignoreDefaultErrorToast: true,
}).catch(() => {})
