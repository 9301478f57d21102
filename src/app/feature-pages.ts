/*
 * Merges the page maps of all features into one, when the app loads.
 */
import type { PageMap } from '@/runtime/types'

const features = import.meta.glob<PageMap>('../features/**/pages.ts', { eager: true, import: 'default' })

/**
 * If two maps share a key, the later one wins.
 */
export const featurePages: PageMap = Object.assign({}, ...Object.values(features))
