import process from 'node:process'
import { fileURLToPath } from 'node:url'
import { build } from 'vite'

/** A production build that includes the gallery of widgets, so that these can be tested, too. */
export async function buildForTests(outDir: string): Promise<void> {
  await build({ build: { outDir, emptyOutDir: true }, define: { 'import.meta.env.DEV': 'true' }, logLevel: 'warn' })
}

if (process.argv[1] === fileURLToPath(import.meta.url))
  await buildForTests(process.argv[2]!)
