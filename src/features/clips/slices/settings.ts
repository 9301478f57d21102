import { h5PageBaseUrl, imageBaseUrl, setting, webEditionUrl } from '@/settings'

/** The website for downloading slices on a computer. */
export const pcSliceSiteUrl = setting('PC_SLICE_SITE_URL', webEditionUrl)
/** The download page of the app itself. */
export const appDownloadPageUrl = setting('APP_DOWNLOAD_PAGE_URL', `${h5PageBaseUrl}/download`)
/** Instructions for slicers. */
export const sliceDocumentUrl = setting('SLICE_DOCUMENT_URL', `${h5PageBaseUrl}/slice-document`)
/** Pictures of the page about the app: a banner and a guide. */
export const appPagePictures = ['banner', 'guide-1', 'guide-2'].map(name => `${imageBaseUrl}/slices/app-${name}.png`)
export const appQr = `${imageBaseUrl}/slices/app-qr.png`
