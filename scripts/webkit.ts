import { execFile } from 'node:child_process'
import process from 'node:process'
import { promisify } from 'node:util'

const succeeds = (command: string): Promise<boolean> =>
  promisify(execFile)('sh', ['-c', command], { env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } }).then(() => true, () => false)

/** WebKit is the engine of iPhones. Its tests need a driver and a virtual screen. */
export const hasWebKit = () => succeeds('command -v WebKitWebDriver && command -v Xvfb')

/** Installs missing system packages. If that isn't possible, the WebKit tests are skipped. */
export async function prepareWebKit(): Promise<void> {
  const packages = 'webkit2gtk-driver xvfb'
  if (!await hasWebKit() && !await succeeds(`apt-get -qq update && apt-get -qq install -y --no-install-recommends ${packages}`))
    console.log(`– left out: tests in WebKit, the engine of iPhones (on Debian: apt-get install ${packages})`)
}
