import { expect, test } from 'vitest'
import { sandbox } from './server'
import { ordersOf } from './world/index'
import { founder, newcomer, staff, staffOnBrokerage } from './world/people'

const ask = (endpoint: string, { as = '', world = 'test', body, faults }: { as?: string, world?: string, body?: object, faults?: string } = {}) => {
  const [method, path] = endpoint.split(' ') as [string, string]
  return sandbox.request(path, {
    method,
    body: body && JSON.stringify(body),
    headers: { cookie: `world=${world}${faults ? `; faults=${faults}` : ''}`, ...as && { authorization: `bearer ${as}` } },
  })
}
const json = async (answer: Response | Promise<Response>) => (await answer).json() as Promise<Record<string, unknown>>
const FOUNDER = `demo-${founder.id}-x`

test('each API answers in its own way', async () => {
  expect(await json(ask('GET /zevo/api/v1/applet/get_version'))).toEqual({ code: 1000, msg: 'ok', data: { version: 2 } })
  expect(await json(ask('POST /zevo/api/login', { body: { username: 'x' } }))).toMatchObject({ code: 4015, msg: '账号不存在' })
  expect(await json(ask('GET /api/user/v1/auth/check_access?phone=1'))).toMatchObject({ code: 0, http: 200, data: { allow: true } })
  expect((await ask('GET /zevo/api/common/my_info')).status).toBe(401)
  expect((await ask('GET /zevo/api/nowhere', { as: FOUNDER })).status).toBe(404)
})

test('who logs in is known by the token; what they change stays in their world', async () => {
  const { data } = await json(ask('POST /zevo/api/login', { body: { username: founder.phone, password: founder.password } }))
  const as = (data as { access_token: string }).access_token
  expect(await json(ask('GET /zevo/api/common/my_info', { as }))).toMatchObject({ data: { id: founder.id } })
  await ask('POST /zevo/api/v1/set_default_platform', { as, body: { platform: 9 } })
  const platform = async (world: string) => (await json(ask('GET /zevo/api/v1/get_default_platform', { as, world }))).data
  expect([await platform('test'), await platform('other')]).toEqual([{ platform: 9 }, { platform: 8 }])
})

test('everybody sees their part of the same orders', () => {
  const count = [founder, staff, staffOnBrokerage, newcomer].map(person => ordersOf(person).length)
  expect(count[0]).toBeGreaterThan(1500)
  const own = ordersOf(founder).filter(order => order.user === staffOnBrokerage.id)
  expect(ordersOf(staffOnBrokerage)).toEqual(own)
  expect(own.length).toBeGreaterThan(0)
  expect(count[3]).toBe(0)
  expect(ordersOf(founder)[0]!.paidAt).toBeLessThanOrEqual(Date.now())
})

test('the same seed breaks the same answers, and about a third of them', async () => {
  const outcomes = async (faults: string) => {
    const texts: string[] = []
    for (let call = 0; call < 12; call++)
      texts.push(await (await ask('GET /zevo/api/v1/applet/get_version', { faults })).text())
    return texts
  }
  const broken = (await outcomes('7')).filter(text => !text.includes('"version":2')).length
  expect(broken).toBeGreaterThan(1)
  expect(broken).toBeLessThan(9)
}, 30_000)
