/*
 * Checks how settings reach builds, the demo server and the code that reads them. Settings come
 * from a temporary `.env.local`, the environment of a spawned server, or Vitest's stubbed
 * environment. Vite's `build` is replaced by a mock, so importing the build script only records
 * its options, which `resolveConfig` then turns into the settings of a build.
 */
import type { InlineConfig } from 'vite'
import { spawn } from 'node:child_process'
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import process from 'node:process'
import { loadEnv, resolveConfig } from 'vite'
import { expect, onTestFinished, test, vi } from 'vitest'
import { checkSettings } from '../scripts/check-settings'

/**
 * Vitest moves `vi.mock` above the imports, so the mock that its factory uses must be hoisted,
 * too.
 */
const build = vi.hoisted(() => vi.fn<(options: InlineConfig) => void>())
vi.mock('vite', async original => ({ ...await original<object>(), build }))

/** Creates a folder with these settings in its `.env.local`. */
function folderWith(settings: string): string {
  const root = mkdtempSync(join(tmpdir(), 'velquarin-'))
  // This ties the folder to the running test, so `folderWith` has to be called inside one.
  onTestFinished(() => rmSync(root, { recursive: true }))
  writeFileSync(join(root, '.env.local'), settings)
  return root
}

test('only builds for users read the real back end from .env.local, not tests or the demo', async () => {
  const root = folderWith('VITE_API_V3_BASE=https://real.example')
  // The config file needs an absolute path, as `root` points to the temporary folder.
  const backEndOf = async (options: InlineConfig) =>
    (await resolveConfig({ ...options, root, configFile: resolve('vite.config.ts') }, 'build')).env.VITE_API_V3_BASE as string | undefined

  await import('../scripts/build')
  expect(await backEndOf(build.mock.lastCall![0])).toBe('https://real.example')
  expect(await backEndOf({})).toBeUndefined()
})

test('the demo ignores a real back end that is set in the shell', async () => {
  // Port 0 picks a free port; `NO_COLOR` keeps colour codes out of the address that is read from
  // the output.
  const server = spawn(process.execPath, ['scripts/run.mjs', 'start', '--port', '0'], { env: { ...process.env, NO_COLOR: '1', VITE_API_V3_BASE: 'https://real.example' } })
  onTestFinished(() => void server.kill())
  let said = ''
  server.stdout.on('data', text => said += String(text))
  const address = () => /http:\S+/.exec(said)?.[0]
  await expect.poll(address).toBeTruthy()
  const settings = await (await fetch(`${address()}src/settings.ts`)).text()
  // Without this check, an error page would pass the next one.
  expect(settings).toContain('import.meta.env = {')
  expect(settings).not.toContain('real.example')
})

test.each([
  ['VITE_CUSTOM_TAB_BAR_CONFIG={"color":"#7A7E83"}', false],
  ['VITE_CUSTOM_TAB_BAR_CONFIG=\'{"color":"#7A7E83"}\'', true],
  ['VITE_UPLOAD_KEY=abcdefghijklmnopqr$tuv', false],
  ['VITE_UPLOAD_KEY=abcdefghijklmnopqr\\$tuv', true],
  ['VITE_INVOICE_RECEIVER=name|tax|account|bank|3#楼|phone', false],
  ['VITE_INVOICE_RECEIVER=\'name|tax|account||3#楼|phone\'', true],
  ['VITE_API_V2_BASE=api.example', false],
  ['VITE_API_V2_BASE=https://api.example/', false],
  ['VITE_API_V2_BASE=https://api.example/v2', true],
  ['VITE_GEOCODER_URL=https://places.example/v1/', true],
  ['WECHAT_UNIVERSAL_LINK=app.example/open/', false],
])('%s: a build takes it: %s', (line, isTaken) => {
  // Unquoted, `#` starts a comment and `$tuv` is expanded as a variable: the invoice line ending
  // in `3#楼|phone` is read as `name|tax|account|bank|3`.
  const check = () => checkSettings(loadEnv('production', folderWith(line), ['VITE_', 'WECHAT_']))
  isTaken ? check() : expect(check).toThrow(line.split('=')[0])
})

test('the fields of an invoice keep their order when one of them is empty', async () => {
  // Dropping the empty fifth field would move `phone` from index 5 to 4.
  vi.stubEnv('VITE_INVOICE_RECEIVER', 'name|tax|account|bank||phone')
  expect((await import('@/features/money/wallet/settings')).invoiceReceiver).toEqual(['name', 'tax', 'account', 'bank', '', 'phone'])
})
