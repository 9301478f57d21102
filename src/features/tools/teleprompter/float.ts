import { LoginTokenStore } from '@/core/login/login-token'
import { storage } from '@/phone/storage'
import { getSystemInfo } from '@/phone/system'
import { buildQuery } from '@/runtime/query'
import { h5PageBaseUrl } from '@/settings'
import { screenMode } from './start'

/** The size of the floating window, in px on a screen with a width of 375. */
export const floatSizes = {
  '16-9': { width: 351, height: 190, proportion: '16:9' },
  '4-3': { width: 351, height: 220, proportion: '4:3' },
  '1-1': { width: 351, height: 351, proportion: '1:1' },
  '9-16': { width: 190, height: 351, proportion: '9:16' },
  '3-4': { width: 220, height: 351, proportion: '3:4' },
} as const
export type FloatShape = keyof typeof floatSizes

const SHAPE = 'toolbox-autocue-xfsz-sizeRatio'
export function floatShape(): FloatShape {
  const kept = storage.get<string>(SHAPE) ?? ''
  return kept in floatSizes ? kept as FloatShape : '16-9'
}
export const keepFloatShape = (shape: FloatShape) => storage.set(SHAPE, shape)

export const onScreen = (px: number): number => px * getSystemInfo().windowWidth / 375

/** The web page in the window; its address carries the token, to load the user's script. */
export const floatPageUrl = (id: string, platform?: 'ios'): string =>
  `${h5PageBaseUrl}/autocue-xf?${buildQuery({ id, screen: screenMode(), token: LoginTokenStore.getHttpAuthorization(), platform })}`
