/*
 * Runs the web build, then passes the production settings to `warnOfHosts`.
 */
import { build, loadEnv } from 'vite'
import { warnOfHosts } from './needed-hosts.ts'

await build({ envDir: '.' })
warnOfHosts(loadEnv('production', '.'))
