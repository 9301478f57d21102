import type { InlineConfig } from 'vite'
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { resolveConfig } from 'vite'
import { expect, onTestFinished, test, vi } from 'vitest'

const build = vi.hoisted(() => vi.fn<(options: InlineConfig) => void>())
vi.mock('vite', async original => ({ ...await original<object>(), build }))

test('the real back end of .env.local is known to the build for people, not to tests and the demo world', async () => {
  const root = mkdtempSync(join(tmpdir(), 'velquarin-'))
  onTestFinished(() => rmSync(root, { recursive: true }))
  writeFileSync(join(root, '.env.local'), 'VITE_API_V3_BASE=https://real.example')
  const backEndOf = async (options: InlineConfig) =>
    (await resolveConfig({ ...options, root, configFile: resolve('vite.config.ts') }, 'build')).env.VITE_API_V3_BASE as string | undefined

  await import('../scripts/build')
  expect(await backEndOf(build.mock.lastCall![0])).toBe('https://real.example')
  expect(await backEndOf({})).toBeUndefined()
})
