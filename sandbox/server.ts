import type { Context } from 'hono'
import type { Answers, Call } from './answers'
import type { Sent } from './takes'
import type { Person } from './world/people'
import type { World } from './world/world'
import { setTimeout as sleep } from 'node:timers/promises'
import { Hono } from 'hono'
import { getCookie } from 'hono/cookie'
import { factsOf, Refusal } from './answers'
import { faultFor } from './faults'
import { givenOf } from './given'
import { pictureOf } from './pictures'
import { delayOf } from './slow'
import { thinned } from './sparse'
import { CHECK_ONLY, MISFIT, misfitOf } from './takes'
import { clipAnswer } from './world/clips'
import { uploadedFiles } from './world/uploads'
import { register, worldOf } from './world/world'

const answers: Answers = {}
const features = import.meta.glob<Answers>('./features/*/*.ts', { import: 'default' })
// A feature that is being written doesn't stop the others.
await Promise.all(Object.entries(features).map(([file, load]) => load().then(
  feature => Object.assign(answers, feature),
  (failure: Error) => console.error(`sandbox: ${file} can't be loaded: ${failure.message}`),
)))

/** Each API has its own form of answers. */
const styles = [
  { prefix: '/zevo/', success: 1000, wrap: (code: number, msg: string, data: unknown) => ({ code, msg, data }) },
  { prefix: '/api/', success: 0, wrap: (code: number, message: string, data: unknown) => ({ code, http: code ? 400 : 200, message, data }) },
  { prefix: '/zentrova/', success: 0, wrap: (code: number, msg: string, data: unknown) => ({ code, msg, data }) },
  { prefix: '/', success: 1000, wrap: (code: number, showMsg: string, data: unknown) => ({ code, showMsg, data }) },
]

const missing = new Map<string, number>()

/** The token "demo-1001-…" is a login of person 1001. It stays valid after a restart, and tests can write it themselves. */
function personOf(world: World, authorization = ''): Person | undefined {
  const id = /^\S* demo-(\d+)-/.exec(authorization)?.[1]
  return world.people.find(person => String(person.id) === id) ?? (id?.length === 11 ? register(world, id) : undefined)
}

const worldAskedBy = (c: Context) => worldOf(getCookie(c, 'world') ?? 'main')

const isApi = (path: string) => /^\/(?:zevo|api|v1|applet|zentrova)\//.test(path)

export const sandbox = new Hono()

/** The requested endpoints that have no answer yet. */
sandbox.get('/__sandbox/missing', c => c.json(Object.fromEntries(missing)))

/** The settings of the demo world; `?underReview=1` changes one. */
sandbox.get('/__sandbox/world', (c) => {
  const world = worldAskedBy(c)
  const underReview = c.req.query('underReview')
  if (underReview)
    world.underReview = underReview === '1'
  return c.json({ underReview: world.underReview })
})

sandbox.all('*', async (c) => {
  const { method, path } = c.req
  const answer = answers[`${method as 'GET'} ${path as '/'}`]
  const [, fileName] = /^\/images\/uploads\/(.+)/.exec(path) ?? []
  const uploaded = fileName && uploadedFiles(worldAskedBy(c)).get(fileName)
  if (uploaded && uploaded.type.startsWith('image/'))
    return c.body(await uploaded.arrayBuffer(), 200, { 'content-type': uploaded.type, 'cache-control': 'max-age=3600' })
  if (!answer && /^\/images\/.*(?:\.mp4$|\/play_by_aweme_id\/)/i.test(path))
    return clipAnswer(path, { picture: !!c.req.query('x-oss-process'), range: c.req.header('range') ?? '' })
  if (!answer && /^\/(?:images|poster)\//.test(path)) {
    const size = { width: Number(c.req.query('w')), height: Number(c.req.query('h')) }
    return c.body(pictureOf(path, size), 200, { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=3600' })
  }

  const sent = await sentIn(c)
  const misfit = misfitIn(c, sent)
  if (misfit)
    return misfit
  // Tests that answer a request themselves still have its parameters checked here.
  if (c.req.header(CHECK_ONLY))
    return c.body(null, answer ? 204 : 404)

  const slow = getCookie(c, 'slow') ?? process.env.SANDBOX_SLOW
  if (slow && isApi(path))
    await sleep(delayOf(slow, `${method} ${path}`, sent))

  const world = worldAskedBy(c)
  const seed = getCookie(c, 'faults') ?? process.env.SANDBOX_FAULTS
  const fault = seed ? faultFor(world, seed, path) : undefined
  return fault ? fault(() => respond(c, world, sent)) : respond(c, world, sent)
})

const styleOf = (path: string) => styles.find(({ prefix }) => path.startsWith(prefix))!

/** Refuses a request with wrong parameters. An endpoint without `takes` accepts none. */
function misfitIn(c: Context, sent: Sent): Response | undefined {
  const { method, path } = c.req
  const endpoint = `${method as 'GET'} ${path as '/'}` as const
  const answer = answers[endpoint]
  // Requests for files and web pages aren't checked.
  const misfit = answer && isApi(path) ? misfitOf(factsOf(answer).takes ?? {}, sent) : undefined
  if (!misfit)
    return
  console.error(`sandbox: ${endpoint}: ${misfit}`)
  c.header(MISFIT, encodeURIComponent(`${endpoint}: ${misfit}`))
  return c.json(styleOf(path).wrap(400, `参数错误: ${misfit}`, null))
}

async function respond(c: Context, world: World, { query, form, body }: Sent): Promise<Response> {
  const { method, path } = c.req
  const endpoint = `${method as 'GET'} ${path as '/'}` as const
  const { wrap, success } = styleOf(path)
  /** The app shows the `message` of answers with an HTTP error. */
  const fail = (status: 401 | 404 | 500, message: string) => c.json({ ...wrap(status, message, null), message }, status)

  const answer = answers[endpoint]
  if (!answer) {
    missing.set(endpoint, (missing.get(endpoint) ?? 0) + 1)
    console.warn(`sandbox: nobody answers ${endpoint}`)
    // Like wrong parameters, a missing endpoint fails the test. A missing file doesn't.
    if (!/\.\w+$/.test(path))
      c.header(MISFIT, encodeURIComponent(`${endpoint}: nobody has written its answer in sandbox/features`))
    return fail(404, `no such endpoint: ${endpoint}`)
  }
  const facts = factsOf(answer)
  const user = personOf(world, c.req.header('authorization'))
  if (user?.is_delete)
    return c.json(wrap(4002, '此用户已注销', null))
  if (!user && !facts.isOpen)
    return fail(401, '登录信息已过期，请重新登录')

  try {
    const given = givenOf({ ...query, ...form, ...body })
    // The cast is safe: without a user only open answers get here.
    const data = await answer({ ...given, world, user, header: name => c.req.header(name) ?? '' } as Call)
    if (data instanceof Response)
      return data
    const isSparse = getCookie(c, 'sparse') ?? process.env.SANDBOX_SPARSE
    return c.json(wrap(success, 'ok', isSparse ? thinned(data, facts.sparse) : data ?? null))
  }
  catch (failure) {
    if (failure instanceof Refusal)
      return c.json(wrap(failure.code, failure.message, failure.data))
    console.error(`sandbox: ${endpoint} failed`, failure)
    return fail(500, '服务器又开小差了，请稍后再试')
  }
}

/** The app's request layer may add this flag to any request. */
const withoutFlag = ({ isTokenNotRequired, ...values }: Record<string, unknown>) => values

/** Marks long numbers; no typed text begins with this character. */
const DIGITS = '\uE000'

/** Whole numbers beyond 2^53 come as a `bigint`, with all their digits. */
const readJson = (json: string): unknown => JSON.parse(
  json.replace(/"[^"\\]*(?:\\.[^"\\]*)*"|-?\d[\d.e+-]*/gi, part => /^-?\d{16,}$/.test(part) && !Number.isSafeInteger(Number(part)) ? `"${DIGITS}${part}"` : part),
  (_name, value: unknown) => typeof value === 'string' && value.startsWith(DIGITS) ? BigInt(value.slice(1)) : value,
)

async function sentIn(c: Context): Promise<Sent> {
  // A name that comes twice is a list.
  const query = withoutFlag(Object.fromEntries(Object.entries(c.req.queries()).map(([name, values]) => [name, values.length > 1 ? values : values[0]])))
  try {
    return c.req.header('content-type')?.includes('multipart/form-data')
      ? { query, form: Object.fromEntries(await c.req.raw.formData()) }
      : { query, body: withoutFlag(readJson(await c.req.raw.text()) as Record<string, unknown>) }
  }
  catch {
    return { query }
  }
}
