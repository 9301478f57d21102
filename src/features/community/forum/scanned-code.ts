import { decodeText } from '@/runtime/query'

/** The id in the QR code of a poster: "p;CODE" for a post, "t;ID" for a topic. */
export function idFromCode(scene: string | undefined, kind: 'p' | 't'): string {
  const [letter, id = ''] = decodeText(scene ?? '').split(';')
  return letter === kind ? id : ''
}
