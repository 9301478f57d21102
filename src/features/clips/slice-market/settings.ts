import { imageBaseUrl } from '@/settings'

const picture = (name: string) => `${imageBaseUrl}/slices/${name}.png`
const pictures = (name: string, count: number) => Array.from({ length: count }, (_, place) => picture(`${name}-${place + 1}`))

export const hubSharePicture = picture('share')
/** Screenshots of the preparation steps in the Douyin app. */
export const preparationPictures = [pictures('guide-profile', 1), pictures('guide-videos', 2), pictures('guide-showcase', 1)] as const

export const campPictures = pictures('landing-camp', 5)
export const campServicePicture = picture('guide-camp-service')
export const circlePictures = pictures('landing-circle', 2)
export const settlePictures = pictures('landing-settle', 2)
export const teamPictures = [2, 1, 3].map(number => picture(`landing-team-${number}`))
export const stepPictures = (step: string, count: number): string[] => pictures(`guide-${step}`, count)

/** Help with changing the account's portrait, name, introduction and background: a film, and answers to problems. */
export const fourPieceFilm = `${imageBaseUrl}/slices/four-piece.mp4`
export const fourPieceHelpPicture = picture('landing-four-piece-help')
/** Pictures that explain what slicing is. */
export const aboutPictures = pictures('landing-about', 3)
/** How to make the screenshot of the settlement account: a title, and five steps with a heading each. */
export const screenshotHelp = { top: picture('guide-screenshot'), steps: pictures('guide-screenshot', 5).map((heading, place) => ({ heading, picture: picture(`landing-screenshot-${place + 1}`) })) }
