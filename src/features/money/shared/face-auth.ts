import { push } from '@/runtime/navigation'

const PAGE = '/subpackages/packageForWallet/auth_web_view/index'

/** The link is never part of the page's address. Otherwise any site could be opened there and would get the camera. */
let handedOver = ''

/** Opens the link of the back end, a page of the identity service. False when the page didn't open. */
export async function openFaceAuth(link: string): Promise<boolean> {
  handedOver = link
  return (await push(PAGE)).ok
}

/** Empty when the page was not opened by `openFaceAuth`. */
export function takeFaceAuthLink(): string {
  const link = handedOver
  handedOver = ''
  return link
}
