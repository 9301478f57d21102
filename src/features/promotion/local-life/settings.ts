import { apiV3Base, setting } from '@/settings'

/** Used when the user's city is unknown. */
export const defaultCityName = setting('LOCAL_LIFE_CITY', '杭州市')
/** Turns a position into a place. */
export const geocoderUrl = setting('GEOCODER_URL', `${apiV3Base}/api/geocoder`)
export const geocoderKey = setting('GEOCODER_KEY')
/** The mini-program in which goods are bought with a coupon. */
export const deliveryMiniProgram = setting('DELIVERY_MINI_PROGRAM_ID', 'gh_delivery')
/** Apps open mini-programs by this id; the back end names the other one. */
export const eleMiniProgram = setting('ELE_MINI_PROGRAM_ID', 'gh_ele')
