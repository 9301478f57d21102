/*
 * Gives each text tool's folder two routes, main for the form and detail for the result, which
 * makes 18 routes for nine folders. All share the same two components, so a page can tell its tool
 * only by its route; a folder must therefore stand in textTools too, or textToolOf throws.
 */
import type { PageMap } from '@/runtime/types'

const ROOT = 'subpackages/packageForToolbox/'
/** Of the tools that write a text from a text. */
const folders = [
  'xhs-hot-title',
  'xhs-popular-notes',
  'novel-writing',
  'official-accounts-title',
  'official-accounts-article',
  'tou-tiao-article',
  'AI-expand-article',
  'AI-continue-write',
  'AI-logogram',
]

export default {
  ...Object.fromEntries(folders.flatMap(folder => [
    [`${ROOT}${folder}/main`, () => import('./TextToolPage.vue')],
    [`${ROOT}${folder}/detail`, () => import('./TextToolResultPage.vue')],
  ])),
} satisfies PageMap
