import { h5PageBaseUrl, setting, webEditionUrl } from '@/app/settings'

/** Where slices are downloaded on a computer. */
export const pcSliceSiteUrl = setting('PC_SLICE_SITE_URL', webEditionUrl)
/** From where the app itself is downloaded. */
export const appDownloadPageUrl = setting('APP_DOWNLOAD_PAGE_URL', `${h5PageBaseUrl}/download`)
/** What slicers should read. */
export const sliceDocumentUrl = setting('SLICE_DOCUMENT_URL', `${h5PageBaseUrl}/slice-document`)
