import { spawn } from 'node:child_process'
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import process from 'node:process'
import { findChromium } from './chromium'
import { prepareWebKit } from './webkit'

interface Outcome { status: number, output: string }

function run(command: string, args: string[], env: NodeJS.ProcessEnv = {}, echo = false): Promise<Outcome> {
  // The fourth stream is for `test-progress.ts`.
  const child = spawn(process.execPath, [`node_modules/${command}`, ...args], { env: { ...process.env, ...env }, stdio: ['ignore', 'pipe', 'pipe', 1] })
  let output = ''
  for (const stream of [child.stdout!, child.stderr!]) {
    stream.setEncoding('utf8')
    stream.on('data', (text: string) => {
      output += text
      if (echo)
        process.stdout.write(text)
    })
  }
  return new Promise(resolve => child.on('close', status => resolve({ status: status ?? 1, output })))
}

const only = process.argv.slice(2)
// With names of tests, runs only those, on the development server and with their full output.
if (only.length) {
  if (only.some(name => name.includes('webkit')))
    await prepareWebKit()
  process.exit((await run('vitest/vitest.mjs', ['run', ...only], {}, true)).status)
}

findChromium()

/** Shows the output of a step only when it fails. */
async function step(name: string, work: Promise<Outcome>): Promise<Outcome> {
  const start = Date.now()
  const outcome = await work
  if (outcome.status)
    console.log(`\n${outcome.output}`)
  console.log(`${outcome.status ? '✗' : '✓'} ${name} (${Math.round((Date.now() - start) / 1000)} s)`)
  return outcome
}

const folder = await mkdtemp(join(tmpdir(), 'velquarin-'))
const env = { TEST_BUILD: folder }

// The tests run after the checks: otherwise they would compete for the processors, and pages would load too slowly.
const webkit = prepareWebKit()
const checks = await Promise.all([
  step('types', run('vue-tsc/bin/vue-tsc.js', ['--noEmit', '--incremental', '--tsBuildInfoFile', 'node_modules/.cache/types.tsbuildinfo'])),
  step('lint', run('eslint/bin/eslint.js', ['.', '--cache', '--concurrency', 'auto'])),
  step('build', run('tsx/dist/cli.mjs', ['scripts/build-for-tests.ts', folder], { NODE_ENV: 'production' })),
])
await webkit
const reporters = process.stdout.isTTY ? ['--reporter=default', '--reporter=./scripts/test-progress.ts'] : []
const tests = await step('tests', run('vitest/vitest.mjs', ['run', '--no-color', ...reporters], env))
await rm(folder, { recursive: true, force: true })

const count = (output: string, what: string) => Number(new RegExp(`^\\s*Tests\\s.*?(\\d+) ${what}`, 'm').exec(output)?.[1] ?? 0)
// A failed step without a failed test counts as one failure.
const failed = checks.filter(({ status }) => status).length + (count(tests.output, 'failed') || (tests.status ? 1 : 0))
console.log(`${count(tests.output, 'passed')} passed, ${failed} failed`)
process.exit(failed ? 1 : 0)
