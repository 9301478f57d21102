/*
 * Stops a build whose settings have an unusable form. Once Vite has resolved its configuration,
 * the plugin runs them through one table of rules and throws all faults as a single error.
 */
import type { Plugin } from 'vite'
import process from 'node:process'
import { neededHosts } from './needed-hosts.ts'

type Settings = Record<string, string | undefined>

const hosts = [...neededHosts, 'VITE_SCREENSHOT_BASE', 'VITE_WEB_EDITION_URL', 'VITE_FIXED_V3_API_BASE', 'VITE_UPDATE_URL', 'WECHAT_UNIVERSAL_LINK']

function isJson(text: string): boolean {
  try {
    // `null`, `0` and `false` are valid JSON but falsy, so they are refused too.
    return !!JSON.parse(text)
  }
  catch {
    return false
  }
}

const rules: { names: string[], fits: (value: string) => boolean, wish: string }[] = [
  { names: hosts, fits: value => /^https?:\/\/[^/]/i.test(value) && URL.canParse(value), wish: 'has to begin with https:// or http://' },
  // Paths are added directly after these addresses.
  { names: hosts.filter(name => /_BASE(?:_URL)?$/.test(name)), fits: value => !value.endsWith('/'), wish: 'has to end without a slash' },
  { names: ['VITE_UPLOAD_KEY'], fits: value => value.length === 22, wish: 'has to have 22 characters' },
  { names: ['VITE_CUSTOM_TAB_BAR_CONFIG'], fits: isJson, wish: 'has to be JSON' },
  { names: ['VITE_INVOICE_RECEIVER'], fits: value => value.split('|').length === 6, wish: 'has to have six parts, with | between them' },
]

/** Throws an error that names the settings which the app can't use. */
export function checkSettings(settings: Settings): void {
  const faults = rules.flatMap(({ names, fits, wish }) => names
    .filter(name => settings[name] && !fits(settings[name]))
    .map(name => `${name} ${wish}`))
  if (faults.length)
    throw new Error(`Some settings are wrong. The first lines of .env.example say how to write values with # or $.\n${faults.join('\n')}`)
}

export const settingsCheck = (): Plugin => ({
  name: 'settings-check',
  apply: 'build',
  // Vite's `env` holds only prefixed variables, by default VITE_, so this one comes from the
  // process.
  configResolved: ({ env }) => checkSettings({ WECHAT_UNIVERSAL_LINK: process.env.WECHAT_UNIVERSAL_LINK, ...env as Settings }),
})
