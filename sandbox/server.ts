import type { Answers, Call } from './answers'
import type { World } from './world/index'
import type { Person } from './world/people'
import { Hono } from 'hono'
import { getCookie } from 'hono/cookie'
import { isOpen, Plain, Refusal } from './answers'
import { faultFor } from './faults'
import { pictureOf } from './pictures'
import { worldOf } from './world/index'

const features = import.meta.glob<Answers>('./features/*.ts', { eager: true, import: 'default' })
const answers: Answers = Object.assign({}, ...Object.values(features))
export const knownEndpoints = (): string[] => Object.keys(answers)

/** Each API speaks in its own way. */
const styles = [
  { prefix: '/zevo/', success: 1000, wrap: (code: number, text: string, data: unknown) => ({ code, msg: text, data }) },
  { prefix: '/api/', success: 0, wrap: (code: number, text: string, data: unknown) => ({ code, http: code ? 400 : 200, message: text, data }) },
  { prefix: '/zentrova/', success: 0, wrap: (code: number, message: string, data: unknown) => ({ code, message, data }) },
  { prefix: '/', success: 1000, wrap: (code: number, showMsg: string, data: unknown) => ({ code, showMsg, data }) },
]

function personOf(world: World, authorization = ''): Person | undefined {
  const id = /^\S* demo-(\d+)-/.exec(authorization)?.[1]
  return world.people.find(person => person.id === Number(id))
}

export const sandbox = new Hono()

sandbox.get('/images/*', c => c.body(pictureOf(decodeURIComponent(c.req.path)), 200, { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=3600' }))

sandbox.all('*', async (c) => {
  const { method, path } = c.req
  const style = styles.find(({ prefix }) => path.startsWith(prefix))!
  const world = worldOf(getCookie(c, 'world') ?? 'main')

  const seed = getCookie(c, 'faults') ?? process.env.SANDBOX_FAULTS
  const fault = seed ? await faultFor(seed, path) : undefined
  if (fault)
    return fault

  const answer = answers[`${method} ${path}`]
  if (!answer) {
    console.warn(`sandbox: no answer for ${method} ${path}`)
    return c.json({ message: `no such endpoint: ${method} ${path}` }, 404)
  }
  const user = personOf(world, c.req.header('authorization'))
  if (!user && !isOpen(answer))
    return c.json({ message: 'not logged in' }, 401)

  const given = { ...c.req.query(), ...await bodyOf(c.req.raw) }
  const text = (name: string) => String(given[name] ?? '')
  const number = (name: string) => Number(given[name]) || 0
  const call: Call = {
    world,
    user: user!,
    given,
    text,
    number,
    list: name => Array.isArray(given[name]) ? given[name].map(String) : text(name).split(',').filter(Boolean),
    page(rows) {
      const size = number('paginate') || number('page_size') || 20
      const start = Math.max(number('page') - 1, 0) * size
      return { list: rows.slice(start, start + size), total: rows.length }
    },
  }
  try {
    const data = await answer(call)
    return c.json(data instanceof Plain ? data.body : style.wrap(style.success, 'ok', data ?? null))
  }
  catch (failure) {
    if (failure instanceof Refusal)
      return c.json(style.wrap(failure.code, failure.message, failure.data))
    console.error(`sandbox: ${method} ${path}`, failure)
    return c.json({ message: 'the sandbox failed' }, 500)
  }
})

async function bodyOf(request: Request): Promise<Record<string, unknown>> {
  const type = request.headers.get('content-type') ?? ''
  if (type.includes('multipart/form-data'))
    return Object.fromEntries(await request.formData())
  const text = await request.text()
  try {
    return JSON.parse(text) as Record<string, unknown>
  }
  catch {
    return {}
  }
}
