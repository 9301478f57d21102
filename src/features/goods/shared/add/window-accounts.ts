import type { addProductWindow, WeixinWindowAccount } from '@/trade/showcases/product-window'

/** A promotion's id and link; those from the product's details are preferred to those from a list. */
interface Offer { product_id: string | number, item_link: string }
export interface AddableGoods { activity_product?: Offer, activity_product_full?: Offer }

type Account = Pick<WeixinWindowAccount, 'auth_status' | 'talent_auth_status'>

/** Managing showcases works with either authorisation; adding goods needs the one for the window. */
export const isUsable = ({ auth_status, talent_auth_status }: Account, managing = false): boolean =>
  auth_status === 1 || (managing && talent_auth_status === 1)

/** The reason why an account can't be chosen, and the label of the button that helps. */
export function lackOf(account: Account, managing = false): { state: string, help: string } | undefined {
  if (isUsable(account, managing))
    return undefined
  if (managing || [2, 3].includes(account.auth_status))
    return { state: '授权异常', help: '更新授权' }
  return account.auth_status === 4 ? { state: '橱窗未授权', help: '去授权' } : undefined
}

export const windowItems = (goods: AddableGoods[], accounts: WeixinWindowAccount[]): Parameters<typeof addProductWindow>[0]['list'] =>
  goods.flatMap(({ activity_product, activity_product_full = activity_product }) => activity_product_full
    ? accounts.map(({ talent_appid, opentalentid }) => ({
        product_id: activity_product_full.product_id,
        weixin_uid: talent_appid,
        opentalentid,
        product_link: activity_product_full.item_link,
      }))
    : [])
