/*
 * Turns the fields that a web platform configures into form questions, and the answers into import
 * lines. For books, webKeywordQuestion supplies the questions and checks for the keyword groups,
 * and webKeywordLines makes the lines. For Douyin accounts, accountValues fills in what the
 * account knows, fieldsBeside leaves the rest to the user, and douyinLines makes the lines. Both
 * paths end in importOf. Account fields are matched by their canonical key, so spelling variants
 * find the same answer, but the keyword is matched by its raw key.
 */
import type { WebPlatformConfig, WebPlatformField } from '../../form-rows'
import type { LooseRecord } from '../../web-records'
import type { FieldValues, FormField } from '../fields/form-field'
import type { SelectedPromotionAccount } from '../pickers/selected-account'
import type { KeywordGroup, KeywordQuestion } from './keyword-groups'
import { wholeAddress } from '@/core/addresses'
import { uploadPicture } from '@/core/requests/upload'
import { buildFormRowsPayload, canonicalFieldKey, getFieldInputType, getFieldOptions, getVisibleFields, missingValues } from '../../form-rows'
import { douyinHomePage } from '../../settings'
import { isBlank } from '../../web-records'

/** Applications for keywords of web platforms, which define their own questions. */

/** The answers of a filled-in form. */
export interface WebLines {
  items: LooseRecord[]
  /** The account they belong to, and the new picture of its homepage. */
  account?: SelectedPromotionAccount
  screenshot?: unknown
}

export const fieldsOf = (config: WebPlatformConfig): WebPlatformField[] => getVisibleFields(config.keyword_import_fields)

/** Turns a platform's field into a question of our forms. */
export function toFormField(field: WebPlatformField): FormField {
  const type = getFieldInputType(field)
  // The table needs an entry for each input type, because the result is destructured at once. A
  // number is a text control that differs only by its numeric keyboard below.
  const [control, verb] = ({
    upload: ['image', '请上传'],
    number: ['text', '请输入'],
    select: ['select', '请选择'],
    textarea: ['textarea', '请输入'],
    text: ['text', '请输入'],
  } as const)[type]
  return {
    key: field.key,
    label: field.label,
    control,
    inputMode: type === 'number' ? 'numeric' : undefined,
    required: field.required,
    placeholder: field.placeholder || `${verb}${field.label}`,
    options: getFieldOptions(field),
  }
}

/** Gives a full address, because the platform loads the picture too. */
export const storeForWebPlatform = async (picture: File): Promise<string> => wholeAddress(await uploadPicture(picture, 'qfy-web-apply'))

/**
 * The shared builder takes form rows, so a single set of answers is wrapped as one row whose id
 * and errors are mere fillers.
 */
const importOf = (all: readonly WebPlatformField[], values: FieldValues, defaults?: LooseRecord) =>
  buildFormRowsPayload([{ id: 0, values, errors: {} }], all, defaults)

// --- Books ------------------------------------------------------------------------------------

const KEYWORD = 'keyword'

/**
 * The keyword is taken out of the other questions because a group has many keywords but only one
 * set of values.
 */
export function webKeywordQuestion(all: readonly WebPlatformField[]): KeywordQuestion {
  const field = all.find(({ key }) => key === KEYWORD)
  const rest = all.filter(({ key }) => key !== KEYWORD)
  const label = field?.label || '关键词'
  /** One of these is enough to identify the book. */
  const names = rest.filter(field => ['articleUrl', 'bookId'].includes(canonicalFieldKey(field)))
  return {
    keyword: field && { label, required: field.required, placeholder: field.placeholder || `请输入${label}` },
    fields: rest.map(toFormField),
    checkKeyword(value) {
      if (!value)
        return field?.required ? `请输入${label}` : ''
      // Only whole strings of 4 to 8 characters from this range pass: 星河故事 does, while 星河1号 fails
      // because of the digit. An empty keyword never gets here; it is an error only if the field
      // is required.
      return /^[\u4E00-\u9FA5]{4,8}$/.test(value) ? '' : '请输入4-8个汉字'
    },
    checkValues(values) {
      const isNamed = !names.length || names.some(({ key }) => !isBlank(values[key]))
      // When the link and the id are both asked for and both blank, both are marked, and filling
      // in either clears this message from both. missingValues is spread last, so its message wins
      // where both concern the same field.
      return { ...!isNamed && Object.fromEntries(names.map(({ key }) => [key, '请填写文章链接或书籍ID'])), ...missingValues(rest, values) }
    },
  }
}

/** A line for each keyword that was typed. */
export const webKeywordLines = (all: readonly WebPlatformField[], groups: readonly KeywordGroup[]): LooseRecord[] =>
  groups.flatMap(({ keywords, values }) => keywords.filter(({ value }) => value).flatMap(({ value }) => importOf(all, { ...values, [KEYWORD]: value })))

// --- Douyin accounts --------------------------------------------------------------------------

const SCREENSHOT = 'homeScreenshotUrl'
/**
 * An empty id stays empty instead of becoming a link to nobody, and a full address is kept as it
 * is. Anything else is taken as an id and appended to the homepage prefix.
 */
const profilePage = (address: string) => !address || /^https?:\/\//i.test(address) ? address : `${douyinHomePage}${address}`

/** Questions that the chosen account answers. */
const answers: Readonly<Record<string, (account: SelectedPromotionAccount) => string>> = {
  douyinUid: account => account.douyin_uid,
  douyinUniqueId: account => account.unique_id,
  douyinHomeUrl: account => profilePage(account.sec_uid.trim()),
  douyinNickname: account => account.nick_name,
  accountNickname: account => account.nick_name,
  accountId: account => account.account_id,
  [SCREENSHOT]: account => account.snap,
}

/**
 * Fields without an entry in `answers` are left out entirely, so spreading the result over other
 * values can't overwrite those with undefined. An empty value of the account does stay in, as an
 * empty string.
 */
export const accountValues = (all: readonly WebPlatformField[], account: SelectedPromotionAccount): FieldValues =>
  Object.fromEntries(all.map(field => [field.key, answers[canonicalFieldKey(field)]?.(account)]).filter(([, value]) => value !== undefined))

/** The questions for the user: the account's picture, and required ones that the account can't answer. */
export const fieldsBeside = (all: readonly WebPlatformField[], account: SelectedPromotionAccount | undefined): WebPlatformField[] =>
  all.filter((field) => {
    const name = canonicalFieldKey(field)
    const answer = answers[name]
    // A field that accounts never answer is shown in any case. The others stay hidden until an
    // account is chosen; then the picture is asked for, and so is, for example, a required UID if
    // the account's douyin_uid is empty.
    return !answer || (account && (name === SCREENSHOT || (field.required && !answer(account))))
  }).map(field => canonicalFieldKey(field) === SCREENSHOT ? { ...field, label: '抖音主页截图' } : field)

export const screenshotOf = (all: readonly WebPlatformField[], values: FieldValues): unknown =>
  all.filter(field => canonicalFieldKey(field) === SCREENSHOT).map(({ key }) => values[key])[0]

/**
 * The account's identity is passed separately from the values, under our own names, and its one
 * nickname serves as both the account's and the Douyin name.
 */
export const douyinLines = (all: readonly WebPlatformField[], values: FieldValues, { account_id, nick_name, unique_id }: SelectedPromotionAccount): LooseRecord[] =>
  importOf(all, values, { accountId: account_id, accountNickname: nick_name, douyinNickname: nick_name, douyinUniqueId: unique_id })
