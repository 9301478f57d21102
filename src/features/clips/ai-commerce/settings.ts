import { imageBaseUrl } from '@/settings'

const picture = (name: string) => `${imageBaseUrl}/ai-commerce/${name}.png`
const pictures = (name: string) => [1, 2, 3].map(place => picture(`${name}-${place}`))

export const landingPictures = pictures('landing')
/** Shows where to find an account's permissions in the Douyin app. */
export const screenshotGuide = pictures('guide-screenshot')
export const consultQr = picture('consult-qr')
/** Shown once the account is bound. */
export const cooperationQr = picture('cooperation-qr')
