import { neededText, number, record } from '@/core/requests/answer'
import { isAccepted } from '@/core/requests/refusal'
import { rawRequest, withCommonHeaders } from '@/core/requests/request'
import { screenshotBase } from '@/settings'

const PHONE = 'Mozilla/5.0 (iPhone; CPU iPhone OS 11_0 like Mac OS X) AppleWebKit/604.1.38 (KHTML, like Gecko) Version/11.0 Mobile/15A372 Safari/604.1'

export interface Phone {
  /** In px; the picture is as high as the whole page. */
  width: number
  height?: number
  scale?: number
  /** The phone's user agent. */
  userAgent?: string
}
/** A modern phone, for pages that fill its screen. */
export const TALL_PHONE: Phone = {
  width: 375,
  height: 812,
  userAgent: 'Mozilla/5.0 (iPhone; CPU iPhone OS 16_0 like Mac OS X) AppleWebKit/605.1.15 Version/16.0 Mobile/15E148 Safari/604.1',
}
/** The page to draw, and the format: a phone's screen, or one of the service's own. */
type Screenshot = { url: string, ignoreDefaultErrorToast?: boolean } & (Phone | { device: 'mobile_553_457' })

const onPhone = ({ width, height = 100, scale = 2, userAgent = PHONE }: Phone) => ({
  fullPage: true,
  device_info: { userAgent, viewport: { width, height, deviceScaleFactor: scale, isMobile: true, hasTouch: true, isLandscape: false } },
})

const answer = record({ code: number, data: record({ url: neededText }) })

/** Lets the screenshot service draw a page, and resolves with the picture's address. */
export async function requestScreenshot({ url, ignoreDefaultErrorToast, ...format }: Screenshot): Promise<string> {
  const given = answer(await rawRequest({
    url: `${screenshotBase}/api/v1/screenshot`,
    method: 'POST',
    header: withCommonHeaders(),
    ignoreDefaultErrorToast,
    payload: { url, mime_type: 'png', ...'device' in format ? format : onPhone(format) },
  }))
  if (!isAccepted(given))
    throw new Error(`no screenshot: ${given.code}`)
  return given.data.url
}
