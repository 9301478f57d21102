import { decodeText } from '@/runtime/query'

/** What the code on a poster names: "p;CODE" a post, "t;ID" a topic. */
export function idFromCode(scene: string | undefined, kind: 'p' | 't'): string {
  const [letter, id = ''] = decodeText(scene ?? '').split(';')
  return letter === kind ? id : ''
}
