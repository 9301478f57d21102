import { spawn } from 'node:child_process'
import process from 'node:process'

const isThere = 'command -v WebKitWebDriver && command -v Xvfb'
const install = 'apt-get -qq update && apt-get -qq install -y --no-install-recommends webkit2gtk-driver xvfb'

/** Whether this machine has WebKit, the engine of iPhones, and a driver for it: from PATH, or from the system's packages. */
export const findWebKit = (): Promise<boolean> => new Promise((resolve) => {
  spawn('sh', ['-c', `(${isThere}) || (${install})`], { env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' }, stdio: 'ignore' })
    .on('error', () => resolve(false))
    .on('close', status => resolve(status === 0))
})
