import type { TeamMember, TeamMemberInfo, TeamRole } from './api'

const identityNames: Record<number, string> = { 1: '员工', 2: '上级', 3: '机构负责人' }
const scopeNames: Record<number, string> = { 1: '个人数据', 2: '小组数据', 3: '全部数据' }

/** Empty when the role has the same name. */
export function identityOf(member: TeamMember): string {
  const identity = identityNames[member.identity_type] ?? ''
  return member.is_founder === 1 || identity === member.role_info?.role_name ? '' : identity
}

/** Users can't edit the founder or themselves. */
export const isEditable = (member: TeamMember, ownId: number): boolean => member.is_founder !== 1 && member.id !== ownId

export const groupPathOf = (member: TeamMember): string => (member.group_info?.group_path ?? '').replaceAll('->', ' > ')

/** What a role may see. */
export function describeRole({ account_role, permission_list, brokerage_off, brokerage_rate }: TeamRole): string {
  const commission = brokerage_off === 2 ? '佣金不可见' : `佣金可见${brokerage_rate}%`
  return [scopeNames[account_role], ...permission_list, ` ${commission}`].join('&')
}

const needed: [keyof TeamMemberInfo, string][] = [
  ['group_id', '请选择分组'],
  ['nickname', '请输入昵称'],
  ['phone', '请输入员工手机号'],
  ['role_id', '请选择角色'],
]

/** The error for the first missing field; undefined when the form is complete. */
export const missingIn = (form: TeamMemberInfo): string | undefined => needed.find(([field]) => !form[field])?.[1]
