import type { Person } from './people'
import type { World } from './world'
import { staff } from './people'

export interface Company { id: number, name: string }

export const companies: Company[] = [
  { id: 601, name: '橙子优选' },
  { id: 602, name: '半夏工作室' },
]

/** The company's current name; empty if there is no company. */
export const companyName = (world: Pick<World, 'companies'>, company: number): string =>
  world.companies.find(({ id }) => id === company)?.name ?? ''

export interface Role {
  role_id: number
  role_name: Person['role_name']
  /** The data that the role sees: 1 the user's own, 2 the group's, 3 the whole company's. */
  account_role: 1 | 2 | 3
  /** 1 all data, 2 goods selection, 3 team, 4 permissions. */
  permissions: number[]
  /** 1: the role sees commissions, but only `brokerage_rate` percent of each. */
  brokerage_off: 1 | 2
  brokerage_rate: number
}

export const roles: Role[] = [
  { role_id: 1, role_name: '公司负责人', account_role: 3, permissions: [1, 2, 3, 4], brokerage_off: 1, brokerage_rate: 100 },
  { role_id: 2, role_name: '运营组长', account_role: 2, permissions: [2, 3], brokerage_off: 1, brokerage_rate: 100 },
  { role_id: 3, role_name: '运营专员', account_role: 1, permissions: [2], brokerage_off: 1, brokerage_rate: 40 },
  { role_id: 4, role_name: '员工', account_role: 1, permissions: [2], brokerage_off: 2, brokerage_rate: 0 },
]
/** Users without colleagues keep all they earn. */
const alone: Role = { role_id: 0, role_name: '', account_role: 1, permissions: [], brokerage_off: 1, brokerage_rate: 100 }
export const roleOf = (person: Person): Role => roles.find(role => role.role_name === person.role_name) ?? alone

export interface Group {
  id: number
  company: number
  name: string
  /** The group above; 0 at the top. */
  parent: number
  leader: number
}

export const groups: Group[] = [
  { id: 11, company: 601, name: '短视频组', parent: 0, leader: staff.id },
  { id: 12, company: 601, name: '直播组', parent: 0, leader: 1010 },
  { id: 13, company: 601, name: '剪辑小组', parent: 11, leader: 0 },
  { id: 14, company: 601, name: '美食账号小组', parent: 11, leader: 1012 },
  { id: 15, company: 601, name: '晚场小组', parent: 12, leader: 0 },
  { id: 16, company: 601, name: '家常菜', parent: 14, leader: 0 },
  { id: 17, company: 601, name: '快手早餐', parent: 16, leader: 0 },
  { id: 18, company: 601, name: '包子馒头', parent: 17, leader: 0 },
  { id: 21, company: 602, name: '全体成员', parent: 0, leader: 0 },
]

/** An invitation, with the group and role of users who accept it. */
export interface Invitation {
  company: number
  /** The inviter. */
  user: number
  group: number
  role: number
  /** ms since 1970 */
  expires: number
}

const others: [string, Person['role_name'], number][] = [
  ['南枝直播', '运营组长', 12],
  ['一颗小番茄', '运营专员', 11],
  ['禾木爱下厨', '运营组长', 14],
  ['周末去野餐', '运营专员', 14],
  ['棉花糖选品', '运营专员', 12],
  ['夜航主播间', '运营专员', 15],
  ['慢慢来的阿青', '员工', 15],
  ['雨后打包员', '员工', 13],
  ['云朵客服', '员工', 0],
  ['旧同事小满', '运营专员', 11],
]

/** The rest of the team; they log in like the others. */
export const colleagues: Person[] = others.map(([nickname, role_name, group_id], index) => ({
  id: 1010 + index,
  nickname,
  username: `colleague${index + 1}`,
  phone: `138000000${10 + index}`,
  password: 'demo123',
  company_id: 601,
  role_name,
  group_id,
  join_days: 190 - index * 17,
  is_delete: nickname === '旧同事小满',
}))
