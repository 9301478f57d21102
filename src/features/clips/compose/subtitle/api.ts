import { listOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** Fonts, each with a preview picture; incomplete ones are left out. */
export async function listFonts() {
  const { fonts, manifest_version } = await requestV3({
    url: '/api/slice/v1/compose_job/font_list',
    ignoreDefaultErrorToast: true,
    read: record({ fonts: listOf(record({ font_id: text, name: text, preview_url: text })), manifest_version: text }),
  })
  const version = manifest_version.trim()
  // The pictures of an older version may still lie in the phone's cache.
  const versioned = (url: string) => version ? `${url}${url.includes('?') ? '&' : '?'}font_preview_version=${encodeURIComponent(version)}` : url
  return fonts
    .filter(({ font_id, name, preview_url }) => font_id && name && preview_url)
    .map(font => ({ ...font, preview_url: versioned(font.preview_url) }))
}
export type ComposeFont = Awaited<ReturnType<typeof listFonts>>[number]
