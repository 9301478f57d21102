import { execFileSync, spawnSync } from 'node:child_process'
import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'
import process from 'node:process'

const names = ['chromium', 'chromium-browser', 'google-chrome-stable', 'google-chrome', 'chrome', 'msedge']

function isProgram(path: string): boolean {
  try {
    accessSync(path, constants.X_OK)
    return true
  }
  catch {
    return false
  }
}

const onPath = () => names
  .flatMap(name => (process.env.PATH ?? '').split(delimiter).map(folder => join(folder, name)))
  .find(isProgram)

const mayInstall = () => process.getuid?.() === 0 && isProgram('/usr/bin/apt-get')
const hasChineseFont = () => spawnSync('fc-list', [':lang=zh']).stdout?.length > 0

function install(...packages: string[]): void {
  console.log(`Installing ${packages.join(' and ')} from the system's packages …`)
  const environment = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' }
  execFileSync('apt-get', ['update', '-qq'], { stdio: 'ignore', env: environment })
  execFileSync('apt-get', ['install', '-y', '-qq', ...packages], { stdio: 'ignore', env: environment })
}

/** The browser for tests and pictures: from the setting CHROMIUM, from PATH, or from the system's packages. */
export function findChromium(): string {
  const chosen = process.env.CHROMIUM || onPath()
  const missing = [...chosen ? [] : ['chromium'], ...hasChineseFont() ? [] : ['fonts-noto-cjk']]
  if (missing.length && mayInstall())
    install(...missing)
  const found = chosen || onPath()
  if (!found)
    throw new Error('Chromium is missing. Install it (on Debian: apt-get install chromium), or name its path in the environment variable CHROMIUM.')
  return found
}
