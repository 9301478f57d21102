import { spawnSync } from 'node:child_process'
import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'
import process from 'node:process'

/** The headless shell comes first, as it opens pages three times as fast as the whole browser. */
const names = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome-stable', 'google-chrome', 'chrome', 'msedge']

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

const apt = '/usr/bin/apt-get'
const mayInstall = () => process.getuid?.() === 0 && isProgram(apt)
const hasChineseFont = () => spawnSync('fc-list', [':lang=zh']).stdout?.length > 0

function install(packages: string[]): void {
  console.log(`Installing ${packages.join(' and ')} from the system's packages …`)
  for (const command of [['update'], ['install', '-y', ...packages]]) {
    const { status, stderr } = spawnSync(apt, ['-qq', ...command], { env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' }, encoding: 'utf8' })
    if (status !== 0)
      console.warn(stderr)
  }
}

const succeeds = (...args: string[]) => spawnSync(process.execPath, args, { stdio: 'inherit' }).status === 0

/** Downloads Playwright's own browser, whose path stays empty. On Linux, it needs some system packages, so it is started once. */
const download = () =>
  succeeds('node_modules/playwright-core/cli.js', 'install', '--only-shell', 'chromium')
  && succeeds('-e', 'require("playwright-core").chromium.launch().then(browser => browser.close())')
    ? ''
    : undefined

/** Finds the browser for tests and screenshots: from the setting CHROMIUM, from PATH, or by installing a system package or Playwright's own. */
export function findChromium(): string {
  const chosen = process.env.CHROMIUM || onPath()
  const missing = [...chosen ? [] : ['chromium-headless-shell'], ...hasChineseFont() ? [] : ['fonts-noto-cjk']]
  if (missing.length && mayInstall())
    install(missing)
  // Older systems only have a package for the whole browser.
  if (!chosen && !onPath() && mayInstall())
    install(['chromium'])
  const found = chosen || onPath() || download()
  if (found === undefined)
    throw new Error('Chromium is missing. Install it (on Debian: apt-get install chromium-headless-shell), or name its path in the environment variable CHROMIUM.')
  return found
}
