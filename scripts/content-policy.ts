import type { Plugin } from 'vite'
import { ownCookieDomains } from '../src/settings.ts'

/** The settings that name hosts whose pages may stand inside the app; see `mayStandInside`. */
const hosts = ['H5_PAGE_BASE_URL', 'WEB_EDITION_URL', 'IMAGE_BASE_URL', 'API_V2_BASE', 'API_V3_BASE']

/** With every port, as the app takes a host for the operator's own whatever its port. */
function originOf(address: string): string {
  const { protocol, hostname } = new URL(address)
  return `${protocol}//${hostname}:*`
}

function policyFor(env: Record<string, string | undefined>): string {
  const domains = env.VITE_OWN_COOKIE_DOMAINS ? env.VITE_OWN_COOKIE_DOMAINS.split(',') : ownCookieDomains
  const frames = [
    ...domains.filter(Boolean).flatMap(domain => [`https://${domain.slice(1)}:*`, `https://*${domain}:*`]),
    ...hosts.flatMap(name => env[`VITE_${name}`] ? [originOf(env[`VITE_${name}`]!)] : []),
  ]
  return [
    // The installed app's own address on iPhones, whose web view doesn't always take it for 'self'.
    'script-src \'self\' capacitor://localhost',
    'object-src \'none\'',
    'base-uri \'none\'',
    `frame-src 'self' ${[...new Set(frames)].join(' ')}`,
  ].join('; ')
}

/**
 * What a built app may run and frame, should a text ever get in as markup. It stands behind the place right after
 * <head>, where Android's older web views get Capacitor's own script inline: a policy holds for what follows it.
 */
export const contentPolicy = (): Plugin => {
  let policy = ''
  return {
    name: 'content-policy',
    apply: 'build',
    configResolved: ({ env }) => { policy = policyFor(env) },
    transformIndexHtml: () => [{ tag: 'meta', attrs: { 'http-equiv': 'Content-Security-Policy', content: policy }, injectTo: 'head-prepend' }],
  }
}
