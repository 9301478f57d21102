/*
 * Holds the requests for scripts: save one, list them, load one with its settings, and save the
 * settings. Loaded details pass through `readScriptDetail`, so callers get normalized settings,
 * and saving translates them back into the form of the back end.
 */
import type { AutocueSettings } from './settings'
import type { Read } from '@/core/requests/answer'
import { key, listOf, record, text } from '@/core/requests/answer'
import { askV2, requestV2 } from '@/core/requests/request'
import { readScriptDetail } from './settings'

const SCRIPT = '/zevo/api/tools/V1/script/'

/** Called each time a script is started. */
export const saveAutocueScript = (content: string) => askV2({
  url: `${SCRIPT}save`,
  method: 'POST',
  payload: { content, uuid: `${makeUuid()}-${Date.now()}` },
  read: record({ id: text }),
})

/** The oldest supported web view has no `crypto.randomUUID`. */
function makeUuid(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(16))
  // Bytes 6 and 8 carry the version and variant of a random UUID (version 4): 0xAB becomes 0x4B
  // here, and 0xFF becomes 0xBF below.
  bytes[6] = (bytes[6]! & 0x0F) | 0x40
  bytes[8] = (bytes[8]! & 0x3F) | 0x80
  // Without the padding, a byte such as 5 would give one digit and shift the groups below.
  const digits = [...bytes].map(byte => byte.toString(16).padStart(2, '0')).join('')
  return digits.replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-')
}

const script = record({ id: key, content: text, updated_at: text })
export type AutocueScript = Read<typeof script>
export const listAutocueScripts = () => requestV2({ url: `${SCRIPT}list`, read: record({ list: listOf(script) }) })

export const getAutocueScriptDetail = (id: string) => askV2({ url: `${SCRIPT}detail`, payload: { id }, read: readScriptDetail })

/**
 * The back end takes 2 for mirrored and 1 for not; `normalizeAutocueSettings` reads the same
 * numbers.
 */
export const saveAutocueSettings = (settings: AutocueSettings) =>
  askV2({ url: `${SCRIPT}setting`, method: 'POST', payload: { ...settings, text_mirror: settings.text_mirror ? 2 : 1 } })

/** Whether the failure is an answer of the back end, not a network error. */
export const wasAnswered = (failure: unknown): boolean => 'code' in new Object(failure)
