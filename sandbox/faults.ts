import type { World } from './world/world'
import { randomOf } from './world/random'
import { perWorld } from './world/world'

type Random = ReturnType<typeof randomOf>
/** Replaces or delays an answer. If a fault doesn't call `answer`, the request has no effect. */
type Fault = (answer: () => Promise<Response>, random: Random) => Promise<Response>

const json = (body: unknown, status = 200) => Response.json(body, { status })

const withData = (change: (data: unknown) => unknown): Fault => async (answer) => {
  const response = await answer()
  if (!response.headers.get('content-type')?.includes('json'))
    return response
  const body = await response.json() as { data: unknown }
  return json({ ...body, data: change(body.data) }, response.status)
}

function twist(value: unknown): unknown {
  if (Array.isArray(value))
    return { 0: value[0] }
  if (value && typeof value === 'object')
    return Object.fromEntries(Object.entries(value).map(([name, inner]) => [name, twist(inner)]))
  return typeof value === 'number' ? '--' : typeof value === 'string' ? {} : 'null'
}

/** The faults of a bad network and an overloaded back end. */
const faults: Fault[] = [
  async (answer, random) => {
    await new Promise(resolve => setTimeout(resolve, random.between(200, 1500)))
    return answer()
  },
  async () => json({ message: '系统繁忙' }, 500),
  // The request takes effect, but the connection is lost before the answer.
  async (answer) => {
    await answer()
    return Response.error()
  },
  async () => json({ code: 9, http: 500, msg: '请稍后再试', message: '请稍后再试' }),
  async () => new Response('<html><body>502 Bad Gateway</body></html>', { status: 502, headers: { 'content-type': 'text/html' } }),
  async (answer) => {
    const text = await (await answer()).text()
    return new Response(text.slice(0, text.length / 2), { headers: { 'content-type': 'application/json' } })
  },
  withData(() => null),
  withData(() => ({})),
  withData(() => []),
  withData(twist),
]

const asked = perWorld(() => new Map<string, number>())

/** A third of all answers is late, broken or missing; the same seed always breaks the same ones. Logging in fails, too, if the seed ends with "!". */
export function faultFor(world: World, seed: string, path: string): ((answer: () => Promise<Response>) => Promise<Response>) | undefined {
  if (!seed.endsWith('!') && /^\/zevo\/api\/(?:login|v1\/app_login)/.test(path))
    return
  const key = `${seed} ${path}`
  const count = asked(world).get(key) ?? 0
  asked(world).set(key, count + 1)
  const random = randomOf(`${key} ${count}`)
  if (random.chance(1 / 3))
    return answer => random.pick(faults)(answer, random)
}
