import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vitest/config'

const folder = (path: string) => fileURLToPath(new URL(path, import.meta.url))

export default defineConfig({
  plugins: [vue()],
  resolve: { alias: { '@': folder('./src'), '@test': folder('./test') } },
  test: {
    include: ['{src,sandbox,test}/**/*.test.ts'],
    globalSetup: './test/server.ts',
    // Patient: a machine that builds, lints and tests at once is slow at times. What passes waits for nothing.
    testTimeout: 45_000,
    hookTimeout: 45_000,
    // A page, its browser and its test need more than one processor: more at once take as long, and wait for each other.
    maxWorkers: '75%',
    expect: { poll: { timeout: 10_000 } },
    // A failed step points at the test's line, not at the helper's.
    onStackTrace: (_error, { file }) => !file.endsWith('/test/open-page.ts'),
    silent: 'passed-only',
  },
})
