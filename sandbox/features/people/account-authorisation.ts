/*
 * Plays the part of the platforms with which a user authorises an account. A start endpoint opens
 * an attempt and returns its token; the app then asks a status endpoint with that token until a
 * result comes. The attempts and the decision for the next one are kept per world, and a start
 * copies that decision, so `/__sandbox/scan` has to be opened before the attempt begins. An agreed
 * attempt ends in `link`, which changes the world's account list, so that `accountsOf` shows the
 * account from then on.
 */
import type { Answers, Call } from '../../answers'
import type { Account, PlatformId } from '../../world/accounts'
import type { World } from '../../world/world'
import { open, refuse, takes } from '../../answers'
import { id, text } from '../../takes'
import { randomOf } from '../../world/random'
import { perWorld } from '../../world/world'
import { accountsOf, isValid } from './accounts'

/**
 * The other app, in which the user scans a code or logs in. It agrees at the second check of the attempt, unless
 * `/__sandbox/scan?next=refuse`, `=fail` or `=ignore` was opened before.
 */
type Decision = 'agree' | 'refuse' | 'fail' | 'ignore'
/**
 * `looks` counts the status requests so far; `account` stays empty until an agreed attempt has
 * been linked.
 */
interface Attempt { platform: PlatformId, looks: number, decision: Decision, account?: Account }

const LOOKS = 1

/**
 * `next` is not reset by an attempt: it holds for all later ones until the scan endpoint changes
 * it.
 */
const outside = perWorld(() => ({ next: 'agree' as Decision, attempts: new Map<string, Attempt>() }))

function startAttempt(world: World, platform: PlatformId): string {
  const { attempts, next } = outside(world)
  // Attempts are not removed from the map, so its size gives an unused number: the first token is
  // `attempt-1`, the next `attempt-2`.
  const token = `attempt-${attempts.size + 1}`
  attempts.set(token, { platform, looks: 0, decision: next })
  return token
}

/** The largest account without a valid authorisation is renewed; without one a new account joins. */
function link(call: Call, platform: PlatformId): Account {
  // `accountsOf` sorts by followers, so the first match is the largest. It is changed in place,
  // which renews the account in the world too.
  const expired = accountsOf(call, platform).find(account => !isValid(account))
  if (expired)
    return Object.assign(expired, { validDays: 180 })
  const { world, user } = call
  // The maximum runs over the accounts of all platforms, because ids are shared between them.
  const id = Math.max(...world.accounts.map(account => account.id)) + 1
  const account: Account = {
    id,
    platform,
    uid: `${platform}${id}`,
    nickname: `${user.nickname}的新号${id % 100}`,
    remark: '',
    followers: 36,
    level: 0,
    operator: user.id,
    validDays: 180,
  }
  world.accounts.push(account)
  return account
}

/** The result of an attempt; undefined until there is one. */
function look(call: Call, token: string): { decision: Decision, name: string } | undefined {
  const attempt = outside(call.world).attempts.get(token) ?? refuse(3, '授权码不存在')
  // The count goes up before it is compared: the first look makes 1 and gets no result, the second
  // makes 2 and passes. An ignored attempt stops at the first condition and stays without a
  // result.
  if (attempt.decision === 'ignore' || ++attempt.looks <= LOOKS)
    return undefined
  // `??=` links once per attempt. Without it, each further request for the same token would renew
  // another account or add one.
  if (attempt.decision === 'agree')
    attempt.account ??= link(call, attempt.platform)
  return { decision: attempt.decision, name: attempt.account?.nickname ?? call.user.nickname }
}

/** These endpoints answer in the form of v2, though their paths look like v3. */
const asV2 = (data: unknown) => Response.json({ code: 1000, showMsg: 'ok', data })
/**
 * A function rather than a constant, since the body of a Response can be read only once.
 */
const refusal = () => Response.json({ code: 3, showMsg: '授权失败', data: null })

const MODULES = 21
const SCALE = 8

/** Something like a QR code, as a bitmap of one bit per pixel. */
function pictureFor(token: string): string {
  const random = randomOf(token)
  const dots = Array.from({ length: MODULES ** 2 }, () => random.chance(0.5))
  const ring = (x: number, y: number) => Math.max(Math.abs(x), Math.abs(y))
  const isDark = (x: number, y: number) => {
    // The distance to the nearest of three corner squares, centred on (3, 3), (17, 3) and (3, 17).
    const finder = Math.min(ring(x - 3, y - 3), ring(x - MODULES + 4, y - 3), ring(x - 3, y - MODULES + 4))
    // Distances 0, 1 and 3 are dark, 2 and 4 light: (0, 0) lies at 3 and is dark, (7, 0) at 4 and
    // belongs to the light border. Farther out the random dots show.
    return finder <= 4 ? finder !== 2 && finder !== 4 : dots[y * MODULES + x]
  }
  const size = MODULES * SCALE
  // BMP rows are padded to a multiple of 4 bytes: 168 pixels fill 21 bytes and take 24.
  const rowBytes = Math.ceil(size / 32) * 4
  // The pixels follow a file header of 14 bytes, an info header of 40 and a palette of two colours
  // with 4 bytes each.
  const start = 62
  const bytes = new Uint8Array(start + rowBytes * size)
  const view = new DataView(bytes.buffer)
  view.setUint16(0, 0x424D)
  // Pairs of offset and value, written as little-endian 32-bit numbers. The value at 26 fills two
  // 16-bit fields at once: one plane, one bit per pixel. Those at 54 and 58 are the palette, so
  // bit 0 is white and bit 1 black.
  const fields = [[2, bytes.length], [10, start], [14, 40], [18, size], [22, size], [26, 1 | 1 << 16], [34, rowBytes * size], [46, 2], [54, 0xFFFFFF], [58, 0]] as const
  for (const [place, value] of fields)
    view.setUint32(place, value, true)
  for (let y = 0; y < size; y++) {
    for (let x = 0; x < size; x++) {
      // With a positive height, BMP rows run from the bottom up, so y = 0 takes module row 20. The
      // leftmost pixel is the highest bit: x = 10 sets 0x20 in byte 1 of its row.
      if (isDark(Math.floor(x / SCALE), MODULES - 1 - Math.floor(y / SCALE)))
        bytes[start + y * rowBytes + (x >> 3)]! |= 0x80 >> (x & 7)
    }
  }
  // The spread passes each byte as an argument. That works for these 4094 bytes, but a much larger
  // picture could exceed the engine's limit on arguments.
  return `data:image/bmp;base64,${btoa(String.fromCharCode(...bytes))}`
}

export default {
  'GET /__sandbox/scan': open(({ world, text }) => {
    // Opening the path without `next` brings back the default.
    outside(world).next = (text('next') || 'agree') as Decision
    return outside(world).next
  }),

  'POST /api/douyin_account/v1/auth/open_auth_qr': takes({ source: 17 }, ({ world }) => {
    const state = startAttempt(world, 8)
    return asV2({ state, qrcode_image: pictureFor(state) })
  }),
  'GET /api/douyin_account/v1/auth/open_auth_status': takes({ state: text }, (call) => {
    const seen = look(call, call.text('state'))
    if (seen?.decision === 'fail')
      return refusal()
    // While there is no result, `data` is undefined and JSON leaves the key out. A refusal is an
    // ordinary answer here, with status 2; only a failure gets the error code.
    return asV2(seen && { auth_status: seen.decision === 'agree' ? 1 : 2, nick_name: seen.name })
  }),
  'POST /api/douyin_account/v1/auth/open_auth_connect': ({ world }) => {
    const state = startAttempt(world, 8)
    return asV2({ state, url: `https://open.example/login?state=${state}` })
  },
  'GET /api/douyin_account/v1/auth/open_auth_connect_status': takes({ state: text }, (call) => {
    const seen = look(call, call.text('state'))
    // Unlike the QR status above, this one answers a refusal and a failure alike with the error
    // code.
    return seen && seen.decision !== 'agree' ? refusal() : asV2(seen && { nick_name: seen.name })
  }),

  'GET /api/kuaishou_account/v1/authorize/get_url': takes({ source: 1, type: [1, 2] }, ({ world }) => {
    const auth_key = startAttempt(world, 1)
    return { auth_key, url: `https://open.example/authorize?key=${auth_key}` }
  }),
  'GET /api/kuaishou_account/v1/authorize/get_result': takes({ auth_key: text }, (call) => {
    const seen = look(call, call.text('auth_key'))
    // 0 means still waiting, 1 agreed, and 2 stands for both refused and failed.
    return { result: !seen ? 0 : seen.decision === 'agree' ? 1 : 2, kuaishou_nickname: seen?.name ?? '' }
  }),

  // The log-in happens outside of the app, so here the account is authorised as soon as the link is requested.
  'GET /api/taobao_talent_saas/v1/account/auth_url': takes({ view: 'wap', 'aid?': id }, (call) => {
    const { nickname } = link(call, 9)
    return { url: `https://open.example/union?account=${encodeURIComponent(nickname)}` }
  }),
} satisfies Answers
