/*
 * Builds the addresses of the pictures, films and sound below one folder.
 */
import { imageBaseUrl } from '@/settings'

const file = (name: string) => `${imageBaseUrl}/order-report/${name}`

export const reportSharePicture = file('share.png')
export const firecrackerSharePicture = file('firecracker-share.png')
export const wishTreeSharePicture = file('wish-tree-share.png')
/**
 * The keys are the values of a celebration's type.
 */
export const celebrationFilms = { bz: file('firecracker.mp4'), yh: file('fireworks.mp4') }
export const treeSound = file('tree.mp3')
