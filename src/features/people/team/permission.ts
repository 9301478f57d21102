import { fetchMyInfo } from '@/trade/people/user'

/** The code of "团队管理" among a profile's permissions. */
const MANAGES_TEAM = 3

/** Loads the profile again: the right may have changed since. */
export const mayManageTeam = async (): Promise<boolean> =>
  (await fetchMyInfo()).permissions?.includes(MANAGES_TEAM) ?? false
