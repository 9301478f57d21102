import { key, listOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

const coverTemplate = record({
  id: key,
  /** The colour of the text on the template. */
  font_color: text,
  /** One picture for each format, and a "THUMBNAIL". */
  images: listOf(record({ ratio: text, url: text })),
})
export type CoverTemplate = ReturnType<typeof coverTemplate>

export const listCoverTemplates = async (): Promise<CoverTemplate[]> => (await requestV3({
  url: '/api/creative_assistant/v1/tools/config',
  read: record({ card_template_list: record({ templates: listOf(coverTemplate) }) }),
})).card_template_list.templates

export const templatePicture = ({ images }: CoverTemplate, ratio: string): string =>
  images.find(image => image.ratio === ratio)?.url ?? ''
