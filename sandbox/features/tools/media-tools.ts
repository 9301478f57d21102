/*
 * Serves a fixed set of card templates and draws every picture they refer to. The config answer
 * and the image routes are both built from the same colours and formats, so adding a colour or a
 * format extends both together. The novel illustrations are a separate batch of routes, drawn by
 * the same helper.
 */
import type { Answers } from '../../answers'
import { open } from '../../answers'
import { sceneryOf } from '../../scenery'

/** The formats of a cover's background, as templates name them. */
const formats: Record<string, [width: number, height: number]> = {
  THUMBNAIL: [180, 240],
  RATIO_3_4: [1242, 1660],
  RATIO_1_1: [1080, 1080],
  RATIO_16_9: [1080, 608],
  RATIO_9_16: [1080, 1920],
}
/** The text colour of each template. */
const colours = ['#5d2b46', '#16384c', '#ffffff', '#26401f', '#5a1f3c', '#3f3423']

/**
 * Shared by the config and the route keys, so a listed address has a route. It uses the index from
 * 0, while the config's ids start at 1: id 1 has its pictures under 0.
 */
const pictureAddress = (template: number, ratio: string) => `/images/tuwen/${template}-${ratio}.svg`
const picture = (name: string, [width, height]: [number, number], mood?: number) => open(() =>
  new Response(sceneryOf(name, width, height, mood), { headers: { 'content-type': 'image/svg+xml' } }))

export default {
  'GET /api/creative_assistant/v1/tools/config': open(() => ({
    card_template_list: {
      templates: colours.map((font_color, template) => ({
        id: template + 1,
        font_color,
        images: Object.keys(formats).map(ratio => ({ ratio, url: pictureAddress(template, ratio) })),
      })),
    },
  })),
  ...Object.fromEntries(colours.flatMap((_, template) => Object.entries(formats).map(([ratio, size]) =>
    [`GET ${pictureAddress(template, ratio)}`, picture(`cover ${template}`, size, template)]))),
  ...Object.fromEntries(['zhihu', 'fanqie'].flatMap(group => Array.from({ length: 20 }, (_, place) => {
    // Places run from 01 to 20, padded to two digits.
    const name = `${group}-${String(place + 1).padStart(2, '0')}`
    return [`GET /images/novel-illustrations/${name}.jpg`, picture(name, [900, 1200])]
  }))),
} satisfies Answers
