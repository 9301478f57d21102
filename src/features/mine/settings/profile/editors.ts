import { push } from '@/runtime/navigation'
import { buildQuery } from '@/runtime/query'

const MINE = '/subpackages/packageFormine'

/** Opens the page that edits one text of the profile; `type` is the field's name on that page. */
export const openEditor = (type: 'nickname' | 'name' | 'identity_desc' | 'other_phone' | 'other_wechat', value = '') =>
  push(`${MINE}/rank-set-baseInfo/main?${buildQuery({ type, value })}`)

/** The company data that the rankings show; each part has its own page to choose it. */
export const rankingSections = [
  { name: '主推达人', field: 'accounts', page: `${MINE}/set-rank-excellent-account/main` },
  { name: '爆品展示', field: 'goods', page: `${MINE}/set-rank-excellent-good/main` },
  { name: '机构风采', field: 'photos', page: `${MINE}/rank-set-organ/main` },
] as const
