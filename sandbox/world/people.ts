/** The people of the demo world. Tests log in as them, and `npm start` prints how to. */
export interface Person {
  id: number
  nickname: string
  username: string
  phone: string
  password: string
  /** 0: belongs to no company. */
  company_id: number
  /** 1: the company's main account. */
  is_company_user: number
  is_founder: number
  account_role: number
  role_name: string
  /** 1 all data, 2 goods selection, 3 team, 4 permissions. */
  permissions: number[]
  department_id: number
  department_name: string
  /** 1: sees `brokerage_rate` percent of a commission. */
  brokerage_off: number
  brokerage_rate: number
}

const colleague = { password: 'demo123', company_id: 601, is_company_user: 0, is_founder: 0, brokerage_off: 0, brokerage_rate: 100 }

export const founder: Person = {
  ...colleague,
  id: 1001,
  nickname: '橙子优选',
  username: 'founder',
  phone: '13800000001',
  is_company_user: 1,
  is_founder: 1,
  account_role: 1,
  role_name: '创始人',
  permissions: [1, 2, 3, 4],
  department_id: 0,
  department_name: '',
}

export const staff: Person = {
  ...colleague,
  id: 1002,
  nickname: '阿布带好货',
  username: 'staff',
  phone: '13800000002',
  account_role: 2,
  role_name: '运营',
  permissions: [1, 2],
  department_id: 11,
  department_name: '短视频组',
}

/** Sees 40 % of each commission. */
export const staffOnBrokerage: Person = {
  ...colleague,
  id: 1003,
  nickname: '小鹿日常',
  username: 'brokerage',
  phone: '13800000003',
  account_role: 3,
  role_name: '主播',
  permissions: [2],
  department_id: 12,
  department_name: '直播组',
  brokerage_off: 1,
  brokerage_rate: 40,
}

/** Sees no commissions at all. */
export const staffWithoutCommission: Person = {
  ...staffOnBrokerage,
  id: 1004,
  nickname: '山茶剪辑',
  username: 'editor',
  phone: '13800000004',
  account_role: 4,
  role_name: '剪辑',
  brokerage_rate: 0,
}

/** On their own, without accounts or orders. */
export const newcomer: Person = {
  ...colleague,
  id: 1005,
  nickname: '刚来的豆包',
  username: 'newcomer',
  phone: '13800000005',
  company_id: 0,
  account_role: 1,
  role_name: '',
  permissions: [],
  department_id: 0,
  department_name: '',
}

export const people = { founder, staff, staffOnBrokerage, staffWithoutCommission, newcomer }
export const SMS_CODE = '123456'
