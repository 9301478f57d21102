import { imageBaseUrl, setting } from '@/settings'

/** The contact for help with the automatic upgrade. */
export const upgradeServiceQr = setting('UPGRADE_SERVICE_QR', `${imageBaseUrl}/showcase/service-qr.png`)
/** The contact who recruits sellers for the operator's own team. */
export const recruitmentQr = setting('RECRUITMENT_QR', `${imageBaseUrl}/recruitment/qr.png`)

export const upgradeOfferPicture = `${imageBaseUrl}/showcase/offer-banner.png`
export const coursePictures = [1, 2, 3, 4].map(step => `${imageBaseUrl}/showcase/link-guide-${step}.png`)
export const recruitmentPictures = [1, 2, 3].map(part => `${imageBaseUrl}/recruitment/banner-${part}.png`)
export const recruitmentSharePicture = `${imageBaseUrl}/share/recruitment.png`
export const checkSharePicture = `${imageBaseUrl}/share/commission-check.png`
