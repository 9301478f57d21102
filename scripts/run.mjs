// Runs before the packages are installed, so it uses only plain JavaScript and Node's own modules.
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

// npm records the installation in node_modules. If the lock file is newer, packages may be missing.
const installedAt = writtenAt('node_modules/.package-lock.json')
if (writtenAt('package-lock.json') > installedAt + 5000) {
  console.log('Installing what the project needs …')
  const { status } = spawnSync('npm', [installedAt ? 'install' : 'ci', '--loglevel=error'], { stdio: 'inherit', shell: process.platform === 'win32' })
  if (status !== 0)
    process.exit(status ?? 1)
}

const [command] = process.argv.splice(2, 1)
// Settings in the shell or in .env.local lead to a real back end, so only builds for users may read them.
if (!['build', 'native'].includes(command)) {
  for (const name of Object.keys(process.env).filter(name => name.startsWith('VITE_')))
    delete process.env[name]
}

// Runs in this process, so that stopping it stops the command, too.
const script = new URL(`${command}.ts`, import.meta.url)
process.argv[1] = fileURLToPath(script)
await import('tsx')
await import(script)
