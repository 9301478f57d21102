/*
 * Builds the picture addresses of the slice market from `imageBaseUrl`, so its pages need only
 * names and counts.
 */
import { imageBaseUrl } from '@/app/settings'

const picture = (name: string) => `${imageBaseUrl}/slices/${name}.png`
/**
 * Numbers start at 1: `pictures('guide-videos', 2)` gives `guide-videos-1.png` and
 * `guide-videos-2.png`. A higher count needs files with the next numbers.
 */
const pictures = (name: string, count: number) => Array.from({ length: count }, (_, place) => picture(`${name}-${place + 1}`))

export const hubSharePicture = picture('share')
/** What the steps of the preparation look like in the Douyin app. */
export const preparationPictures = [pictures('guide-profile', 1), pictures('guide-videos', 2), pictures('guide-showcase', 1)] as const

export const campPictures = pictures('landing-camp', 5)
export const campServicePicture = picture('guide-camp-service')
export const circlePictures = pictures('landing-circle', 2)
export const settlePictures = pictures('landing-settle', 2)
/**
 * The second picture comes first here, so `pictures` with its rising numbers can't be used.
 */
export const teamPictures = [2, 1, 3].map(number => picture(`landing-team-${number}`))
export const stepPictures = (step: string, count: number): string[] => pictures(`guide-${step}`, count)
