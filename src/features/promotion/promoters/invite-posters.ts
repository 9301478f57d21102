/*
 * Builds the texts, links and cards that invite people with a promoter's code, and fetches the
 * poster pictures. `draw` looks in `posters`, then in the storage, and only then asks for a
 * screenshot, whose result goes to both. `posters` is keyed by style alone, so one use of
 * `useInvitePosters` is meant for one code.
 */
import { shallowReactive } from 'vue'
import { storage } from '@/phone/storage'
import { buildQuery } from '@/runtime/query'
import { h5PageBaseUrl, imageBaseUrl, posterViewBaseUrl } from '@/settings'
import { requestScreenshot } from '@/trade/operator/posters'

/** Pictures with a promoter's code, in four styles; drawn by the back end and kept for a day. */
export const posterStyles = [1, 2, 3, 4] as const
type PosterStyle = typeof posterStyles[number]
type Posters = Partial<Record<PosterStyle, string>>

export const inviteFriendsShareText = '邀请你一起加入velquarin，参与平台赚钱项目，推广有奖励，收益无上限。'
export const inviteText = (code: string): string =>
  `${inviteFriendsShareText}我的邀请码：${code}\n注册/登录velquarin后填写邀请码，即可加入我的团队，一起赚收益。`
export const inviteLink = (inviteCode: string): string => `${h5PageBaseUrl}/invite-register?${buildQuery({ inviteCode })}`
export const inviteCardPath = (inviteCode: string): string => `subpackages/packageForUser/invite-register/main?${buildQuery({ inviteCode })}`
export const inviteCardImage = (style: PosterStyle): string => `${imageBaseUrl}/promotion/invite-card-${style}.png`

const DAY = 24 * 60 * 60 * 1000
interface Kept { expiredAt: number, inviteCode: string, data: Posters }
const keyOf = (code: string) => `InviteFriendsPosterCache:${code}`

function readKept(code: string): Posters {
  const kept = storage.get<Partial<Kept>>(keyOf(code))
  // An entry without a readable `expiredAt` gives NaN here, fails the comparison and is removed
  // like an expired one.
  if (kept?.data && kept.inviteCode === code && Number(kept.expiredAt) > Date.now())
    return kept.data
  storage.remove(keyOf(code))
  return {}
}

export function useInvitePosters() {
  const posters = shallowReactive<Posters>({})
  const drawing = new Map<string, Promise<string>>()

  /** Two calls share one drawing; a failed one is started again. */
  function draw(code: string, style: PosterStyle): Promise<string> {
    const known = posters[style] ?? readKept(code)[style]
    const running = drawing.get(code + style)
    if (known || running) {
      posters[style] = known
      return running ?? Promise.resolve(known!)
    }
    const url = `${posterViewBaseUrl}/inviteFriendsPoster?${buildQuery({ inviteCode: code, styleType: style })}`
    const drawn = requestScreenshot({ url, width: 375 }).then((picture) => {
      posters[style] = picture
      // The storage is read again after the drawing, because other styles may have been saved
      // meanwhile and would be lost otherwise. All styles share one expiry: saving style 2 an hour
      // after style 1 keeps both for a day from then.
      storage.set(keyOf(code), { expiredAt: Date.now() + DAY, inviteCode: code, data: { ...readKept(code), [style]: picture } } satisfies Kept)
      return picture
    }).finally(() => drawing.delete(code + style))
    // Set before any answer can arrive, so a second call finds the running drawing.
    drawing.set(code + style, drawn)
    return drawn
  }

  /** For a poster whose picture can't be loaded any more: the next `draw` makes a new one. */
  function forget(code: string, style: PosterStyle): void {
    const { [style]: _, ...others } = readKept(code)
    // `draw` looks here first, so clearing the storage alone would bring the old picture back.
    delete posters[style]
    storage.set(keyOf(code), { expiredAt: Date.now() + DAY, inviteCode: code, data: others } satisfies Kept)
  }

  return { posters, draw, forget }
}
