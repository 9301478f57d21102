import { thresholds } from '@/features/goods/shared/filters/douyin-filter'

/** Filters that are shown as tags above the goods. */
export const quickTags = [
  { key: 'is_sample', title: '可免费领样' },
  { key: 'sales_threshold', title: '领样门槛低' },
  { key: 'has_material_tag', title: '免费素材' },
  { key: 'has_douin_goods_tag', title: '抖in好物' },
  { key: 'has_brand', title: '品牌' },
  { key: 'is_assured', title: '安心购' },
  { key: 'has_sxt', title: '随心推' },
] as const
export type QuickTag = (typeof quickTags)[number]['key']

/** The value of 领样门槛低; the filter sheet has no chip for it. */
export const LOW_THRESHOLD = '500'

/** Adds a lower option to the sales threshold for samples. */
export const groups = thresholds.map(group => group.key === 'sales_threshold'
  ? { ...group, options: [['<500', '499'] as [string, string], ...group.options] }
  : group)

/** Combines the sheet's fields and the tags. The tag 领样门槛低 always follows the sheet's field. */
export function filterValues(sheet: Record<string, string>, active: readonly QuickTag[]) {
  const others: QuickTag[] = active.filter(key => key !== 'sales_threshold')
  const tags: QuickTag[] = sheet.sales_threshold === LOW_THRESHOLD ? [...others, 'sales_threshold'] : others
  const flags = quickTags.filter(({ key }) => key !== 'sales_threshold').map(({ key }) => [key, others.includes(key) ? 1 : ''])
  return { tags, values: { ...sheet, ...Object.fromEntries(flags) } as GoodsFilterValues }
}
/** Values as the back end wants them: -1 for no limit, an empty text for no tag. */
export type GoodsFilterValues = Record<string, string | number>
