import { push } from '@/runtime/navigation'

const PAGE = '/subpackages/packageForWallet/auth_web_view/index'

/** The link never stands in the page's own address: any site could pose as the wallet's then, and would get the camera. */
let handedOver = ''

/** Shows the identity service's page behind the link that the back end gave. False: it didn't open. */
export async function openFaceAuth(link: string): Promise<boolean> {
  handedOver = link
  return (await push(PAGE)).ok
}

/** Empty when the page was opened in another way. */
export function takeFaceAuthLink(): string {
  const link = handedOver
  handedOver = ''
  return link
}
