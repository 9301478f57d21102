import type { Query } from '@/runtime/types'

/** The chosen option of each group; empty for all products. */
export type ProductFilter = Record<'orderStatus' | 'directionalType', string>
export const everyProduct: ProductFilter = { orderStatus: '', directionalType: '' }

interface ProductFilterGroup {
  key: keyof ProductFilter
  label: string
  /** The back end's name for it, true for the option `yes`. */
  field: string
  yes: string
  options: readonly { id: string, name: string }[]
}
export const productFilterGroups: readonly ProductFilterGroup[] = [
  { key: 'orderStatus', label: '近30日出单', field: 'has_order_30d', yes: 'has_order', options: [{ id: '', name: '全部' }, { id: 'has_order', name: '有出单' }, { id: 'no_order', name: '无出单' }] },
  { key: 'directionalType', label: '是否定向', field: 'is_direct', yes: 'directional', options: [{ id: '', name: '全部' }, { id: 'directional', name: '商家定向' }, { id: 'non_directional', name: '非商家定向' }] },
]

/** Only the active filters. */
export const productFields = (filter: ProductFilter): Record<string, boolean> => Object.fromEntries(productFilterGroups
  .filter(({ key }) => filter[key])
  .map(({ key, field, yes }) => [field, filter[key] === yes]))

/** The order status that a link asks for. */
export const linkedOrderStatus = ({ has_order_30d = '' }: Query): string | undefined =>
  ({ true: 'has_order', false: 'no_order' })[has_order_30d]
