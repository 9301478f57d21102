import type { Plugin } from 'vite'
import type { TestProject } from 'vitest/node'
import { existsSync, rmSync } from 'node:fs'
import { mkdtemp } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import process from 'node:process'
import { createServer, preview } from 'vite'
import { buildForTests } from '../scripts/build-for-tests'
import { findChromium } from '../scripts/chromium'

declare module 'vitest' {
  export interface ProvidedContext { appUrl: string, chromium: string }
}

/** Lets the browser cache built files for good, as their names change with their content. */
const keptFiles: Plugin = {
  name: 'kept-files',
  configurePreviewServer: ({ middlewares }) => void middlewares.use('/assets', (_request, response, next) => {
    response.setHeader('Cache-Control', 'max-age=31536000, immutable')
    next()
  }),
}

/** Serves the built app as users get it: from an existing folder, or after building it for this run. */
async function serveBuild(folder: string) {
  const outDir = existsSync(folder) ? folder : await mkdtemp(join(tmpdir(), 'velquarin-'))
  if (outDir !== folder)
    await buildForTests(outDir)
  const server = await preview({ plugins: [keptFiles], build: { outDir }, preview: { port: 0, host: '127.0.0.1' }, logLevel: 'warn' })
  if (outDir !== folder)
    server.httpServer.on('close', () => rmSync(outDir, { recursive: true }))
  return server
}

async function serveSources() {
  const server = await createServer({ server: { port: 0, hmr: false, ws: false }, logLevel: 'warn' })
  return server.listen()
}

/**
 * One server for all page tests. A full run tests the built app (`TEST_BUILD`). A run of single tests uses the
 * development server, so that an unfinished page elsewhere doesn't matter.
 */
export default async function setup(project: TestProject) {
  project.provide('chromium', findChromium())
  // Vitest sets NODE_ENV to "test". With it, a build would contain Vue's development code, and the dependencies would be
  // prepared again after each `npm start`.
  const { NODE_ENV, TEST_BUILD } = process.env
  process.env.NODE_ENV = TEST_BUILD ? 'production' : 'development'
  const server = await (TEST_BUILD ? serveBuild(TEST_BUILD) : serveSources())
  process.env.NODE_ENV = NODE_ENV
  project.provide('appUrl', server.resolvedUrls!.local[0]!)
  return () => server.close()
}
