/*
 * Maps the three pages of the video diagnosis to components that are imported on demand.
 */
import type { PageMap } from '@/runtime/types'

/**
 * Must name the same folder as the paths in `diagnosis.ts`.
 */
const FOLDER = 'subpackages/packageForToolbox/video-diagnosis/'

export default {
  [`${FOLDER}main`]: () => import('./VideoDiagnosisPage.vue'),
  [`${FOLDER}loading`]: () => import('./VideoDiagnosisLoadingPage.vue'),
  [`${FOLDER}result`]: () => import('./VideoDiagnosisResultPage.vue'),
} satisfies PageMap
