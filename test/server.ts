import type { TestProject } from 'vitest/node'
import { rmSync } from 'node:fs'
import { mkdtemp } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import process from 'node:process'
import { build, createServer, preview } from 'vite'
import { findChromium } from '../scripts/chromium'

declare module 'vitest' {
  export interface ProvidedContext { appUrl: string, chromium: string }
}

/** The app as users get it. */
async function serveBuild() {
  const outDir = await mkdtemp(join(tmpdir(), 'velquarin-'))
  // The gallery, which only development has, is tested as well.
  await build({ build: { outDir, emptyOutDir: true }, define: { 'import.meta.env.DEV': 'true' }, logLevel: 'warn' })
  const server = await preview({ build: { outDir }, preview: { port: 0, host: '127.0.0.1' }, logLevel: 'warn' })
  server.httpServer.on('close', () => rmSync(outDir, { recursive: true }))
  return server
}

async function serveSources() {
  const server = await createServer({ server: { port: 0, hmr: false, ws: false }, logLevel: 'warn' })
  return server.listen()
}

/**
 * One server for all page tests. A full run takes the built app; a single one the development server,
 * so that somebody else's half-written page is not in the way.
 */
export default async function setup(project: TestProject) {
  project.provide('chromium', findChromium())
  // With Vitest's own "test" a build has Vue's development half, and dependencies are prepared anew after each `npm start`.
  const { NODE_ENV, TEST_BUILD } = process.env
  process.env.NODE_ENV = TEST_BUILD ? 'production' : 'development'
  const server = await (TEST_BUILD ? serveBuild() : serveSources())
  process.env.NODE_ENV = NODE_ENV
  project.provide('appUrl', server.resolvedUrls!.local[0]!)
  return () => server.close()
}
