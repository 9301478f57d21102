import process from 'node:process'
import { parseArgs } from 'node:util'
import { createServer } from 'vite'
import { people, SMS_CODE } from '../sandbox/world/people'

const { values } = parseArgs({ options: {
  host: { type: 'string' },
  port: { type: 'string' },
  /** A part of all answers is late, damaged or missing; the same seed always selects the same ones. */
  faults: { type: 'string' },
  /** The back end leaves out all fields that are empty. */
  sparse: { type: 'boolean' },
  /** Answers are delayed, as on a real network. */
  slow: { type: 'boolean' },
} })
if (values.faults)
  process.env.SANDBOX_FAULTS = values.faults
if (values.sparse)
  process.env.SANDBOX_SPARSE = '1'
if (values.slow)
  process.env.SANDBOX_SLOW = '1'

const server = await createServer({ server: { host: values.host, port: values.port ? Number(values.port) : undefined } })
await server.listen()

console.log('\nvelquarin runs on the sandbox back end:')
server.printUrls()
console.log(`\nLog in as (the SMS code is always ${SMS_CODE}):`)
console.table(Object.fromEntries(Object.entries(people).map(([name, { username, phone, password, role_name }]) => [name, { username, phone, password, role: role_name || '–' }])))
