import type { TestProject } from 'vitest/node'
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import process from 'node:process'
import { build, createServer, preview } from 'vite'
import { findChromium } from '../scripts/chromium'

declare module 'vitest' {
  export interface ProvidedContext { appUrl: string, chromium: string }
}

/**
 * One server for all page tests. A full run takes the built app, as users get it; a single one the development server,
 * so that somebody else's half-written page is not in the way.
 */
export default async function setup(project: TestProject) {
  project.provide('chromium', findChromium())
  if (!process.env.TEST_BUILD) {
    const server = await createServer({ server: { port: 0, hmr: false, ws: false }, logLevel: 'warn' })
    await server.listen()
    project.provide('appUrl', server.resolvedUrls!.local[0]!)
    return () => server.close()
  }
  const outDir = await mkdtemp(join(tmpdir(), 'velquarin-'))
  await build({ build: { outDir, emptyOutDir: true }, logLevel: 'warn' })
  const server = await preview({ build: { outDir }, preview: { port: 0, host: '127.0.0.1' }, logLevel: 'warn' })
  project.provide('appUrl', server.resolvedUrls!.local[0]!)
  return async () => {
    await server.close()
    await rm(outDir, { recursive: true })
  }
}
