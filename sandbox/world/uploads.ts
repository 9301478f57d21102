import { perWorld } from './world'

/** The files that the app has uploaded, by name. */
export const uploadedFiles = perWorld(() => new Map<string, File>())
