/*
 * Reads the fields that a web platform asks for, turns them into form controls, and sends the
 * filled rows back for import. Rows keep their values and errors under the platform's own field
 * keys, so validation and payload look both up without translation. `buildFormRowsPayload` leaves
 * blank answers out without complaint, so `validateFormRows` has to run before it. The only shared
 * state is the counter of row ids.
 */
import type { FieldKey, LooseRecord } from './web-records'
import type { Read } from '@/core/requests/answer'
import { fields, flag, number, optional, record, text } from '@/core/requests/answer'
import { Refused } from '@/core/requests/refusal'
import { requestV3 } from '@/core/requests/request'
import { questionsOf } from './questions'
import { fieldKeyAliases, isBlank, isQfyWebPlatform } from './web-records'

/** Each web platform defines the fields of a keyword or a published work; each of these is one row of values. */
const field = record({
  key: text,
  label: text,
  // Lower case, because `inputs` is looked up by lower-case names: "Select" and "select" get the
  // same control.
  type: (value: unknown) => text(value).toLowerCase(),
  required: flag,
  // Only an explicit false hides a field; one that doesn't mention it is shown.
  visible: (value: unknown) => value !== false,
  // What isn't a number counts as 0: a NaN in the comparison would leave the order undefined.
  sort: (value: unknown) => Number(value) || 0,
  // Anything but a list becomes an empty one, so `getFieldOptions` can map it unchecked.
  options: (value: unknown): unknown[] => Array.isArray(value) ? value : [],
  placeholder: text,
})
export type WebPlatformField = Read<typeof field>

/**
 * `values` and `errors` share their keys: the `key` of a field, spelled as the platform does.
 */
export interface FormRow { id: number, values: Record<string, unknown>, errors: Record<string, string> }

const config = record({ platform_id: number, keyword_import_fields: questionsOf(field), backfill_import_fields: questionsOf(field) })
export type WebPlatformConfig = Read<typeof config>

/** Undefined for projects without a web platform. */
export async function getQfyWebPlatformConfig(project_id: string | number): Promise<WebPlatformConfig | undefined> {
  const found = await requestV3({
    url: '/api/monetize_traffic/v1/qingfengyun/get_qfy_web_platform_config',
    method: 'POST',
    payload: { project_id },
    ignoreDefaultErrorToast: true,
    read: optional(config),
  })
  // A config of another platform counts as none, so callers have one case to check.
  return found && isQfyWebPlatform(found.platform_id) ? found : undefined
}

// --- Fields -----------------------------------------------------------------------------------

const isSecret = ({ key }: WebPlatformField) => key.toLowerCase() === 'authorization'
/**
 * Known by key or by label: "主页截图 URL" and "主页截图链接" match, but "主页截图说明" doesn't, as nothing else
 * may follow.
 */
const isScreenshot = ({ key, label }: WebPlatformField) =>
  ['homeScreenshotUrl', 'home_screenshot_url'].includes(key) || /^主页截图\s*(?:url|URL|链接)?$/.test(label.trim())

/** The fields that the user fills in, in their order. */
export const getVisibleFields = (all: readonly WebPlatformField[]): WebPlatformField[] => all
  .filter(field => field.key && field.visible && !isSecret(field))
  .map(field => ({ ...field, label: isScreenshot(field) ? '主页截图' : field.label.trim() || field.label }))
  .sort((a, b) => a.sort - b.sort)

/** Our own name for a platform's field. */
export function canonicalFieldKey({ key }: Pick<WebPlatformField, 'key'>): string {
  // Case and outer spaces don't matter for the match; a key without an alias is returned
  // untouched.
  const plain = key.trim().toLowerCase()
  return (Object.keys(fieldKeyAliases) as FieldKey[]).find(name => fieldKeyAliases[name].some(alias => alias.toLowerCase() === plain)) ?? key
}

/**
 * Types that aren't listed here become plain text inputs.
 */
const inputs: Record<string, 'select' | 'textarea' | 'number' | 'upload'> = {
  ...Object.fromEntries(['select', 'enum', 'radio'].map(type => [type, 'select'])),
  ...Object.fromEntries(['textarea', 'text_area'].map(type => [type, 'textarea'])),
  ...Object.fromEntries(['number', 'int', 'integer', 'float'].map(type => [type, 'number'])),
  ...Object.fromEntries(['upload', 'image', 'upload_image'].map(type => [type, 'upload'])),
}
/** The control for a field. */
export const getFieldInputType = ({ key, type }: WebPlatformField): 'select' | 'textarea' | 'number' | 'upload' | 'text' =>
  key === 'homeScreenshotUrl' ? 'upload' : inputs[type] ?? 'text'

/**
 * A blank value is passed over like a missing one, and the next name is tried.
 */
const firstOf = (option: LooseRecord, ...names: string[]) => names.map(name => option[name]).find(value => !isBlank(value))

/**
 * Options may be bare values or objects: 'A' gives label and value 'A', { id: 3, name: 'A' } gives
 * label 'A' and value 3.
 */
export const getFieldOptions = ({ options }: WebPlatformField): { label: string, value: unknown }[] => options.map((option) => {
  // `typeof null` is 'object' too, hence the second test.
  if (typeof option !== 'object' || !option)
    return { label: text(option), value: option }
  const given = fields(option)
  return { label: text(firstOf(given, 'label', 'name', 'text', 'value')), value: firstOf(given, 'value', 'id', 'key', 'label') }
})

// --- Rows -------------------------------------------------------------------------------------

let lastRow = 0
/**
 * Ids are never reused while the app runs, so they still tell rows apart after some were removed.
 */
export const createFormRow = (): FormRow => ({ id: ++lastRow, values: {}, errors: {} })

/**
 * Judges exactly the fields it is given: a required one that isn't shown to the user is reported
 * as well.
 */
export const missingValues = (all: readonly WebPlatformField[], values: LooseRecord): Record<string, string> =>
  Object.fromEntries(all.filter(({ key, required }) => required && isBlank(values[key])).map(({ key, label }) => [key, `请输入${label || '必填项'}`]))

/** Marks all missing answers; true when there are none. */
export function validateFormRows(rows: readonly FormRow[], all: readonly WebPlatformField[]): boolean {
  // All rows are marked before the result is taken, since `every` stops at the first bad row. Each
  // run replaces the old errors, so answered fields lose theirs.
  for (const row of rows)
    row.errors = missingValues(all, row.values)
  // No rows at all count as valid.
  return rows.every(({ errors }) => !Object.keys(errors).length)
}

/** The values of the rows; `defaults` fill the empty ones. */
export const buildFormRowsPayload = (rows: readonly FormRow[], all: readonly WebPlatformField[], defaults: LooseRecord = {}): LooseRecord[] => rows.map(({ values }) => ({
  ...Object.fromEntries(Object.entries(defaults).filter(([, value]) => !isBlank(value))),
  ...Object.fromEntries(all.filter(field => !isSecret(field) && !isBlank(values[field.key])).map(({ key }) => [key, values[key]])),
}))

/**
 * Only an explicit false is a refusal; an answer without `success` passes.
 */
const imported = record({ success: (value: unknown) => value !== false, message: text })

/** Sends rows to the web platform: new keywords or published works. A refusal rejects with the platform's text. */
export async function importQfyWebRows(what: 'keywords' | 'backfills', { platform_id, project_id, items }: { platform_id: number, project_id: string | number, items: readonly LooseRecord[] }): Promise<void> {
  // `what` ends the address, and each row is wrapped: { a: 1 } is sent as { fields: { a: 1 } }.
  const { success, message } = await requestV3({
    url: `/api/monetize_traffic/v1/qingfengyun/import_qfy_web_${what}`,
    method: 'POST',
    payload: { platform_id, project_id, items: items.map(fields => ({ fields })) },
    ignoreDefaultErrorToast: true,
    read: imported,
  })
  // The refusal comes inside an answer that was read normally, so without this throw callers would
  // take it for a finished import.
  if (!success)
    throw new Refused({ http: 200, data: { message } })
}
