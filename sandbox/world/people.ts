/** The people of the demo world. Tests log in as them, and `npm start` prints how to. */
export interface Person {
  id: number
  nickname: string
  username: string
  phone: string
  password: string
  /** 0: belongs to no company. */
  company_id: number
  /** The role determines what the user sees and may do, see `roles`. Empty without a company. */
  role_name: '公司负责人' | '运营组长' | '运营专员' | '员工' | ''
  /** 0: in no group. */
  group_id: number
  /** Days since they joined. */
  join_days: number
  /** Left the company: can't log in any more, but their orders stay. */
  is_delete?: boolean
}

const colleague = { password: 'demo123', company_id: 601, join_days: 214 }

export const founder: Person = {
  ...colleague,
  id: 1001,
  nickname: '橙子优选',
  username: 'founder',
  phone: '13800000001',
  role_name: '公司负责人',
  group_id: 0,
}

/** Leads a group and sees all that it does. */
export const staff: Person = {
  ...colleague,
  id: 1002,
  nickname: '阿布带好货',
  username: 'staff',
  phone: '13800000002',
  role_name: '运营组长',
  group_id: 11,
}

/** Sees their own orders, and 40 % of each commission. */
export const staffOnBrokerage: Person = {
  ...colleague,
  id: 1003,
  nickname: '小鹿日常',
  username: 'brokerage',
  phone: '13800000003',
  role_name: '运营专员',
  group_id: 12,
}

/** Sees their own orders, but no commissions. */
export const staffWithoutCommission: Person = {
  ...colleague,
  id: 1004,
  nickname: '山茶剪辑',
  username: 'editor',
  phone: '13800000004',
  role_name: '员工',
  group_id: 13,
}

/** On their own since the day before yesterday: no company, no accounts, no orders. */
export const newcomer: Person = {
  id: 1005,
  nickname: '刚来的豆包',
  username: 'newcomer',
  phone: '13800000005',
  password: 'demo123',
  company_id: 0,
  role_name: '',
  group_id: 0,
  join_days: 2,
}

/** Has a company, but has linked no account yet. */
export const founderWithoutAccounts: Person = {
  ...colleague,
  id: 1006,
  nickname: '半夏工作室',
  username: 'fresh',
  phone: '13800000006',
  company_id: 602,
  role_name: '公司负责人',
  group_id: 0,
  join_days: 20,
}

export const people = { founder, staff, staffOnBrokerage, staffWithoutCommission, newcomer, founderWithoutAccounts }
export const SMS_CODE = '123456'
/** Where the app has room for four digits. */
export const SHORT_SMS_CODE = '1234'
/** Was right once. */
export const EXPIRED_CODE = '654321'
