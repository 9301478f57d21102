import { push } from '@/runtime/navigation'
import { buildQuery } from '@/runtime/query'

const MINE = '/subpackages/packageFormine'

/** One text of the profile on a page of its own, by its field's name there. */
export const openEditor = (type: 'nickname' | 'name' | 'identity_desc' | 'other_phone' | 'other_wechat', value = '') =>
  push(`${MINE}/rank-set-baseInfo/main?${buildQuery({ type, value })}`)

/** What the rankings show of a company, chosen on pages of their own. */
export const rankingSections = [
  { name: '主推达人', field: 'accounts', page: `${MINE}/set-rank-excellent-account/main` },
  { name: '爆品展示', field: 'goods', page: `${MINE}/set-rank-excellent-good/main` },
  { name: '机构风采', field: 'photos', page: `${MINE}/rank-set-organ/main` },
] as const
