import { randomOf } from './world/random'

const asked = new Map<string, number>()
const json = (body: unknown, status = 200) => new Response(JSON.stringify(body), { status, headers: { 'content-type': 'application/json' } })

/** What a bad network and a tired back end make of an answer. */
const faults: (() => Response)[] = [
  () => json({ message: '系统繁忙' }, 500),
  () => json({ code: 9, http: 500, msg: '请稍后再试' }),
  () => json({ code: 1000, http: 200, data: null }),
  () => json({ code: 0, http: 200, data: null }),
  () => json({ code: 0, http: 200, data: {} }),
  () => json({ code: 1000, data: [] }),
  () => json({ code: 0, http: 200, data: { list: 'x', total: {} } }),
  () => new Response('{"code":1000,"data":{"li', { headers: { 'content-type': 'application/json' } }),
  () => new Response('<html>502 Bad Gateway</html>', { status: 502 }),
]

/** A third of all answers is broken and another part late; the same seed breaks the same ones. */
export async function faultFor(seed: string, path: string): Promise<Response | undefined> {
  const key = `${seed} ${path}`
  const count = asked.get(key) ?? 0
  asked.set(key, count + 1)
  const random = randomOf(`${key} ${count}`)
  if (random.chance(0.3))
    await new Promise(resolve => setTimeout(resolve, random.between(100, 1500)))
  return random.chance(0.33) ? random.pick(faults)() : undefined
}
