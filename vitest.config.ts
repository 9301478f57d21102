import { readdirSync, readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vitest/config'

const folder = (path: string) => fileURLToPath(new URL(path, import.meta.url))

const plugins = [vue()]
const resolve = { alias: { '@': folder('./src'), '@test': folder('./test') } }
// `.env.local` names a real back end, which no test may reach.
const envDir = false
const patience = {
  // A machine that builds, lints and tests at once is slow at times. What passes waits for nothing.
  testTimeout: 60_000,
  hookTimeout: 45_000,
  expect: { poll: { timeout: 20_000 } },
}

/** Since version 25, Node.js has a `localStorage` of its own, which would hide that of the tests' page. */
const execArgv = 'localStorage' in globalThis ? ['--no-webstorage'] : []

/** Those that open pages. */
const ofPages = ['src', 'test']
  .flatMap(top => readdirSync(folder(top), { recursive: true, encoding: 'utf8' }).map(file => `${top}/${file}`))
  .filter(file => file.endsWith('.test.ts') && /\/(?:open-page|webkit)'/.test(readFileSync(folder(file), 'utf8')))
const walk = 'test/walk.test.ts'

export default defineConfig({
  envDir,
  test: {
    globalSetup: './test/server.ts',
    // A page, its browser and its test need more than one processor: more at once take as long, and wait for each other.
    maxWorkers: '75%',
    // A failed step points at the test's line, not at the helper's.
    onStackTrace: (_error, { file }) => !file.endsWith('/test/open-page.ts'),
    silent: 'passed-only',
    projects: [
      // What a page test changes is in its phone, so that the next file can go on with the browser.
      { plugins, resolve, envDir, test: { name: 'pages', include: ofPages, setupFiles: './test/new-day.ts', isolate: false, execArgv, ...patience } },
      { plugins, resolve, envDir, test: { name: 'rest', include: ['{src,sandbox,test}/**/*.test.ts'], exclude: [...ofPages, walk], sequence: { groupOrder: 1 }, execArgv, ...patience } },
      // It takes all processors for itself.
      { plugins, resolve, envDir, test: { name: 'walk', include: [walk], sequence: { groupOrder: 2 }, execArgv, ...patience } },
    ],
  },
})
