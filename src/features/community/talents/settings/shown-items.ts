/*
 * Brings accounts and products, which the back end describes with different fields, into the one
 * form of ShownItem, so that the same code can handle both. `list` fetches a page and builds its
 * items, and each item carries a `change` that remembers its own id and posts to the endpoint of
 * its kind. The texts that differ between the kinds stand beside it.
 */
import { formatWanCount } from '@/core/figures/numbers'
import { askV2 } from '@/core/requests/request'
import { getPersonalBurstGoods, getPersonalExcellentSite } from '@/trade/community/rank-profile'

/** An account or a product that the company's profile can show. */
export interface ShownItem {
  id: string | number
  name: string
  picture: string
  notes: string[]
  /**
   * The state as loaded: `change` only sends the request and leaves this field as it is.
   */
  isShown: boolean
  /** Tells the back end whether the item is shown. */
  change: (isShown: boolean) => Promise<unknown>
}
interface Kind {
  removal: string
  empty: string
  list: (query: { companyId: number, page: number }) => Promise<{ list: ShownItem[], has_more: boolean }>
}

const post = (name: string, payload: object) => askV2({ url: `/zevo/api/applet/personal/${name}`, method: 'POST', payload })
const QUERY = { isShow: 1, pagesize: 20 } as const

export const shownKinds: Record<'accounts' | 'goods', Kind> = {
  accounts: {
    removal: '账号将从个人主页移除，对商家的吸引力可能会下降，确定移除吗？',
    empty: '暂未设置优质账号展示',
    list: async (query) => {
      const { data, next_page } = await getPersonalExcellentSite({ ...QUERY, ...query })
      return {
        list: data.map(({ id = '', nick_name = '', avatar_url = '', level = 0, follower_count, is_show = false }) => ({
          id,
          name: nick_name,
          picture: avatar_url.replace('-sign', ''),
          notes: [`LV${level}`, `粉丝：${formatWanCount(follower_count)}`],
          isShown: is_show,
          // The back end gets 1 or 0 instead of a boolean.
          change: isShown => post('update_excellent_site', { siteId: id, isShow: Number(isShown) }),
        })),
        has_more: next_page,
      }
    },
  },
  goods: {
    removal: '商品将从个人主页移除，对商家的吸引力可能会下降，确定移除吗？',
    empty: '暂未设置爆款商品展示',
    list: async (query) => {
      const { data, next_page } = await getPersonalBurstGoods({ ...QUERY, ...query })
      // `||` also passes over an empty `compress_image`, which a default value wouldn't. The
      // filter drops the platform's note when its text is missing; the two sales notes stay even
      // without figures, because of their labels.
      return {
        list: data.map(({ goods_id = '', title = '', img = '', compress_image, platform_type, platform_type_text = '', all_count_format = '', pay_amount_format = '', is_burst = false }) => ({
          id: goods_id,
          name: title,
          picture: compress_image || img,
          notes: [platform_type_text, `销量：${all_count_format}件`, `销售额：${pay_amount_format}`].filter(Boolean),
          isShown: is_burst,
          // A `platform_type` other than 1, also a missing one, is sent as 2.
          change: isShown => post('update_burst_goods', { goods_id, is_burst: Number(isShown), platform_type: platform_type === 1 ? 1 : 2 }),
        })),
        has_more: next_page,
      }
    },
  },
}
