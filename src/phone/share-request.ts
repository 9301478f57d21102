import type { ShareCard } from './share'
import { listen } from './stand-in'

declare module './stand-in' {
  interface FromOutside {
    /** Answered with the front page's card. */
    share: []
  }
}
type Card = ShareCard | undefined
/** Tells the card of the page in front. */
export const onShareRequest = (answer: () => Card | Promise<Card>) => listen('share', answer)
