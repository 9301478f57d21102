// Runs before anything is installed: plain JavaScript on Node's own modules.
import { spawnSync } from 'node:child_process'
import { statSync } from 'node:fs'
import process from 'node:process'
import { fileURLToPath } from 'node:url'

const root = fileURLToPath(new URL('..', import.meta.url))
const [major, minor] = process.versions.node.split('.').map(Number)
if (major < 20 || (major === 20 && minor < 19)) {
  console.error(`velquarin needs Node.js 20.19 or newer; this is ${process.versions.node}.`)
  process.exit(1)
}

const run = (command, args) =>
  spawnSync(command, args, { cwd: root, stdio: 'inherit', shell: process.platform === 'win32' }).status ?? 1

const writtenAt = (file) => {
  try {
    return statSync(root + file).mtimeMs
  }
  catch {
    return 0
  }
}

// npm notes in node_modules what it installed; a lock file that is newer than that asks for more.
const installedAt = writtenAt('node_modules/.package-lock.json')
if (writtenAt('package-lock.json') > installedAt + 5000) {
  console.log('Installing what the project needs …')
  const status = run('npm', [installedAt ? 'install' : 'ci', '--no-audit', '--no-fund', '--loglevel=error'])
  if (status)
    process.exit(status)
}

const [command, ...args] = process.argv.slice(2)
process.exit(run(process.execPath, ['--import', 'tsx', `scripts/${command}.ts`, ...args]))
