import type { Plugin } from 'vite'
import { ownCookieDomains } from '../src/settings.ts'

/** The settings whose hosts may be shown inside the app; must match `mayStandInside`. */
const hosts = ['H5_PAGE_BASE_URL', 'WEB_EDITION_URL', 'IMAGE_BASE_URL', 'API_V2_BASE', 'API_V3_BASE']

/** Allows every port, as the app ignores the port when it compares hosts. */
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
    // The installed app's own address on iPhones, as their web view doesn't always match it with 'self'.
    'script-src \'self\' capacitor://localhost',
    'object-src \'none\'',
    'base-uri \'none\'',
    `frame-src 'self' ${[...new Set(frames)].join(' ')}`,
  ].join('; ')
}

/**
 * Limits the scripts and frames of the built app, in case a text with HTML is ever inserted unsafely. The policy must
 * come after the start of <head>, where older Android web views get Capacitor's inline script: it only blocks what
 * follows it.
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
