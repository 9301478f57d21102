import type { ShareCard } from './share'
import { listen } from './stand-in'

declare module './stand-in' {
  interface FromOutside {
    /** The answer is the front page's card. */
    share: []
  }
}
type Card = ShareCard | undefined
/** Answers with the card of the front page. */
export const onShareRequest = (answer: () => Card | Promise<Card>) => listen('share', answer)
