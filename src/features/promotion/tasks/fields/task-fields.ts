import type { FieldErrors, FieldValues, FormField } from './form-field'
import { fields, flag, key, text } from '@/core/requests/answer'
import { questionsOf } from '../../questions'
import { jianyingUidGuide } from '../../settings'
import { isBlank } from '../../web-records'

/** The outside task platform defines the questions about a promoter and about a published work. */
export interface TaskField extends FormField {
  id: string | number
  /** The platform's own key; some fields have none. */
  bs: string
  /** The platform's own name; `label` may differ. */
  name: string
  /** The platform's own code for its control. */
  type: string
  /** The format of a text: a key of `rules`. */
  data_type: string
  /** Characters; 0: any number. */
  str_min: number
  str_max: number
  /** The initial value. */
  value: string
  /** The options of a choice, each with the fields that are shown when it is chosen. */
  children: TaskField[]
}

type Control = FormField['control']

// --- What a text has to look like -------------------------------------------------------------

const mobile = /^1[3-9]\d{9}$/
const rules: Readonly<Record<string, { fits?: RegExp, message?: string, inputMode?: FormField['inputMode'] }>> = {
  1: { fits: /^\d+$/, message: '请输入纯数字', inputMode: 'numeric' },
  2: { fits: /^[a-z]+$/i, message: '请输入纯英文' },
  3: { fits: /^[a-z\d]+$/i, message: '请输入英文或数字' },
  4: { fits: /^[\u4E00-\u9FA5]+$/, message: '请输入纯中文' },
  6: { fits: mobile, message: '请输入正确的手机号', inputMode: 'tel' },
  7: { inputMode: 'tel' },
  8: { fits: /https?:\/\//i, message: '请输入正确的URL地址' },
  9: { fits: /^\d{4}-\d{2}-\d{2}$/, message: '请输入正确的日期格式，如：2025-01-01' },
}

/** The error of a required field's answer; empty when it is right. A wrong pattern comes before a wrong length. */
export function checkTypedField({ required, name, str_min, str_max, data_type }: TaskField, value: unknown): string {
  if (!required)
    return ''
  if (isBlank(value))
    return `请输入${name}`
  const given = String(value)
  const { fits, message = '' } = rules[data_type] ?? {}
  if (fits && !fits.test(given))
    return message
  if (str_max && given.length > str_max)
    return `最多输入${str_max}个字符`
  return given.length < str_min ? `最少输入${str_min}个字符` : ''
}

export const checkTypedFields = (all: readonly TaskField[], values: FieldValues): FieldErrors =>
  Object.fromEntries(all.map(field => [field.key, checkTypedField(field, values[field.key])]).filter(([, message]) => message))

// --- Reading them -----------------------------------------------------------------------------

/** The platform still sends some outdated names. */
const labelOf = (name: string) => name === '夸克网盘分享链接' ? '夸克网盘资源分享链接' : name.replace(/^夸克ID绑定\d+成功截图$/, '夸克ID绑定成功截图')
const bound = (value: unknown) => Number(value) || 0
/** For no options, the platform may also send "[]", {} or 0. */
const optionsOf = (value: unknown): unknown[] => Array.isArray(value) ? value : []

/** `controlOf` differs for reports of works: there the same codes mean other controls. */
export const readTaskField = (controlOf: (type: string, rule: string) => Control) => function read(value: unknown): TaskField {
  const given = fields(value)
  const [bs, type, data_type] = [text(given.bs), text(given.type), text(given.data_type)]
  const name = text(given.name) || text(given.label)
  const children = optionsOf(given.children).map(read)
  const control = controlOf(type, data_type)
  const options = children.length ? children.map(option => option.name) : optionsOf(given.select_arr).map(text)
  return {
    id: key(given.id),
    bs,
    key: bs || text(given.key) || text(given.id),
    name,
    label: labelOf(name),
    type,
    data_type,
    control,
    inputMode: rules[data_type]?.inputMode,
    required: flag(given.is_required),
    placeholder: text(given.placeholder),
    value: text(given.value),
    str_min: bound(given.str_min),
    str_max: bound(given.str_max),
    options: control === 'select' ? options.map(label => ({ label, value: label })) : [],
    children,
    help: name === '剪映UID' && Number(given.has_popup) === 1 ? jianyingUidGuide : undefined,
  }
}

const applyControls: Readonly<Record<string, Control>> = { 2: 'image', 3: 'select', 4: 'date', 11: 'select', upload: 'image', select: 'select', date: 'date' }
export const readApplyField = readTaskField(type => applyControls[type] ?? 'text')
export const readApplyFields = questionsOf(readApplyField)

// --- Their answers ----------------------------------------------------------------------------

export const chosenOption = ({ children, key }: TaskField, values: FieldValues): TaskField | undefined =>
  children.find(({ name }) => name === values[key])

/** All fields, with those of a chosen option after its choice. */
export const askedFields = (all: readonly TaskField[], values: FieldValues): TaskField[] =>
  all.flatMap(field => [field, ...askedFields(chosenOption(field, values)?.children ?? [], values)])

export const firstValues = (all: readonly TaskField[]): FieldValues =>
  Object.assign({}, ...all.map(({ key, value, children }) => ({ [key]: value, ...firstValues(children.flatMap(option => option.children)) })))

/** An answer in the platform's format. For a choice it is the option's id. */
export function answerOf(field: TaskField, values: FieldValues) {
  const option = chosenOption(field, values)
  return { id: option?.id || field.id, name: field.name, bs: option?.bs || field.bs, value: String(values[field.key] ?? ''), type: field.type }
}

/** The picture of an account's homepage, which is also stored with the account. */
export const isHomeScreenshotField = ({ key }: Pick<FormField, 'key'>): boolean => ['homeScreenshotUrl', 'home_screenshot_url', 'snap'].includes(key)
