import type { Read, Reader } from '@/core/requests/answer'
import { flag, listOf, neededText, number, optional, record, text } from '@/core/requests/answer'
import { askV2, requestV2, requestV3 } from '@/core/requests/request'

const company = record({ avatar: text, company_name: text, user_name: text })
export type TeamCompanyInfo = Read<typeof company>

export const getTeamCompanyInfo = () => requestV3({ url: '/api/user/v2/company/get_company_info', read: company })

// --- Members ----------------------------------------------------------------------------------

const member = record({
  id: number,
  avatar: text,
  nickname: text,
  /** 1: staff, 2: leads others, 3: responsible for the company. */
  identity_type: number,
  /** 1: founded the company. */
  is_founder: number,
  role_info: optional(record({ role_name: text })),
  /** Names from the top group down, joined by "->". */
  group_info: optional(record({ group_path: text })),
})
export type TeamMember = Read<typeof member>

interface TeamMemberQuery {
  page: number
  /** Part of a nickname; empty: all members. */
  word_q: string
  /** Null: all groups. */
  group_id: number | null
}

export const listTeamMembers = (query: TeamMemberQuery) => requestV3({
  url: '/api/user/v2/user/user_management_list',
  method: 'POST',
  payload: { cursor: null, pageSize: 10, page_method: 2, ...query },
  read: record({ list: listOf(member), total: optional(number) }),
})

const memberInfo = record({ user_id: number, phone: text, nickname: text, group_id: number, role_id: number, role_name: text })
export type TeamMemberInfo = Read<typeof memberInfo>

export const getTeamMemberInfo = (user_id: number) =>
  requestV3({ url: '/api/user/v2/user/get_info', payload: { user_id }, read: memberInfo })

export const updateTeamMember = (payload: TeamMemberInfo) =>
  requestV3({ url: '/api/user/v2/user/update', method: 'POST', payload })

export const deleteTeamMember = (id: number) =>
  requestV2({ url: '/zevo/api/v1/user/delete', method: 'POST', payload: { id } })

const staffOption = record({ user_id: number, nickname: text, avatar: text, role_name: text })
export type TeamStaffOption = Read<typeof staffOption>

/** The colleagues who may lead a group. */
export const listTeamStaffOptions = () => requestV3({
  url: '/api/user/v2/user/list_user_filter',
  payload: { type: 1 },
  read: value => record({ list: listOf(staffOption) })(value).list,
})

// --- Roles ------------------------------------------------------------------------------------

const role = record({
  role_id: number,
  role_name: text,
  /** Whose data the role sees: 1 their own, 2 their group's, 3 the whole company's. */
  account_role: number,
  permission_list: listOf(text),
  /** 2: sees no commissions. */
  brokerage_off: number,
  /** Percent of a commission that the role sees. */
  brokerage_rate: number,
})
export type TeamRole = Read<typeof role>

export const listTeamRoles = () => requestV3({
  url: '/api/user/v2/role/list_role_filter',
  read: value => record({ list: listOf(role) })(value).list,
})

// --- Groups -----------------------------------------------------------------------------------

export interface TeamGroup {
  id: number
  name: string
  /** The group above; 0 and an empty name at the top. */
  gid: number
  gname: string
  /** The leader's id; 0: no leader. */
  group_user_id: number
  member_count: number
  children: TeamGroup[]
}

const group: Reader<TeamGroup> = value => record({
  id: number,
  name: text,
  gid: number,
  gname: text,
  group_user_id: number,
  member_count: number,
  children: listOf(group),
})(value)

/** The groups whose names hold `name`; without it the whole tree. */
export const listTeamGroupTree = (name?: string) => requestV3({
  url: '/api/user/v2/group/list_tree_group',
  payload: { name },
  read: value => record({ list: listOf(group) })(value).list,
})

export interface TeamGroupForm {
  /** Null: a new group. */
  id: number | null
  name: string
  group_user_id: number | null
  parent_id: number | null
  /** The name of the group above, of an existing group. */
  gname?: string
}

export const createTeamGroup = (payload: TeamGroupForm) =>
  requestV3({ url: '/api/user/v2/group/create', method: 'POST', payload })

export const updateTeamGroup = (payload: TeamGroupForm) =>
  requestV3({ url: '/api/user/v2/group/update', method: 'POST', payload })

export const deleteTeamGroup = (id: number) =>
  requestV3({ url: '/api/user/v2/group/delete', method: 'POST', payload: { id } })

export const checkTeamGroupName = (name: string) => requestV3({
  url: '/api/user/v2/group/check_name',
  payload: { name },
  read: value => record({ exist: flag })(value).exist,
})

// --- Invitations ------------------------------------------------------------------------------

/** The group and role of users who join. */
export interface TeamInviteSettings { group_id?: number, role_id?: number }

export const getTeamInviteCode = (payload: TeamInviteSettings) => askV2({
  url: '/zevo/api/v1/user/get_invite_code',
  payload,
  read: value => record({ invite_code: neededText })(value).invite_code,
})
