// Runs before anything is installed: plain JavaScript on Node's own modules.
import { spawnSync } from 'node:child_process'
import { statSync } from 'node:fs'
import process from 'node:process'
import { fileURLToPath } from 'node:url'

const [major, minor] = process.versions.node.split('.').map(Number)
if (major < 20 || (major === 20 && minor < 19)) {
  console.error(`velquarin needs Node.js 20.19 or newer; this is ${process.versions.node}.`)
  process.exit(1)
}
process.chdir(fileURLToPath(new URL('..', import.meta.url)))

const writtenAt = file => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0

// npm notes in node_modules what it installed; a lock file that is newer than that asks for more.
const installedAt = writtenAt('node_modules/.package-lock.json')
if (writtenAt('package-lock.json') > installedAt + 5000) {
  console.log('Installing what the project needs …')
  const { status } = spawnSync('npm', [installedAt ? 'install' : 'ci', '--loglevel=error'], { stdio: 'inherit', shell: process.platform === 'win32' })
  if (status !== 0)
    process.exit(status ?? 1)
}

const [command] = process.argv.splice(2, 1)
// Settings of the shell lead to a real back end, like those of .env.local: only what is built for people may have them.
if (!['build', 'native'].includes(command)) {
  for (const name of Object.keys(process.env).filter(name => name.startsWith('VITE_')))
    delete process.env[name]
}

// In this process, so that whoever ends it ends the command.
const script = new URL(`${command}.ts`, import.meta.url)
process.argv[1] = fileURLToPath(script)
await import('tsx')
await import(script)
