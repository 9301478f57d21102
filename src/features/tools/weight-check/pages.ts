/*
 * Maps the main, loading and result routes of the weight check to pages loaded on demand.
 */
import type { PageMap } from '@/runtime/types'

const FOLDER = 'subpackages/packageForToolbox/douyin-weight-check/'

export default {
  [`${FOLDER}main`]: () => import('./WeightCheckPage.vue'),
  [`${FOLDER}loading`]: () => import('./WeightLoadingPage.vue'),
  [`${FOLDER}result`]: () => import('./WeightResultPage.vue'),
} satisfies PageMap
