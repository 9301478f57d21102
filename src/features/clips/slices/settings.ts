import { h5PageBaseUrl, imageBaseUrl, setting, webEditionUrl } from '@/settings'

/** Where slices are downloaded on a computer. */
export const pcSliceSiteUrl = setting('PC_SLICE_SITE_URL', webEditionUrl)
/** From where the app itself is downloaded. */
export const appDownloadPageUrl = setting('APP_DOWNLOAD_PAGE_URL', `${h5PageBaseUrl}/download`)
/** What slicers should read. */
export const sliceDocumentUrl = setting('SLICE_DOCUMENT_URL', `${h5PageBaseUrl}/slice-document`)
/** The page about the app: a banner, and what one does with it. */
export const appPagePictures = ['banner', 'guide-1', 'guide-2'].map(name => `${imageBaseUrl}/slices/app-${name}.png`)
export const appQr = `${imageBaseUrl}/slices/app-qr.png`
