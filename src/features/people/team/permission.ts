import { fetchMyInfo } from '@/trade/people/user'

/** The code of "团队管理" among a profile's permissions. */
const MANAGES_TEAM = 3

/** Asks anew: a right may have been given or taken since the profile was loaded. */
export const mayManageTeam = async (): Promise<boolean> =>
  (await fetchMyInfo()).permissions?.includes(MANAGES_TEAM) ?? false
