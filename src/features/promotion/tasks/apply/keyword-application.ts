import type { AppliedBook } from '../../keyword-sources'
import type { FieldValues, FormField } from '../fields/form-field'
import type { KeywordGroup, KeywordQuestion } from './keyword-groups'
import { key, listOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { ProjectSource } from '../../codes'

/** Applications for keywords, for all sources with the same endpoints. */
interface BookField extends FormField {
  /** Why the typed value is wrong; empty when it is right. */
  problem: (value: string) => string
}

const typed = (key: string, label: string, maxLength: number | undefined, wrong: string, fits: RegExp, missing = `请输入${label}`): BookField => ({
  key,
  label,
  control: 'text',
  required: true,
  placeholder: `请输入${label}`,
  options: [],
  maxLength,
  problem: value => value ? fits.test(value) ? '' : wrong : missing,
})

const CONTENT_TYPE = 'alias_post_type'
const contentType: BookField = {
  key: CONTENT_TYPE,
  label: '发文类型',
  control: 'select',
  required: true,
  placeholder: '请选择发文类型',
  options: [],
  problem: value => value ? '' : '请选择发文类型',
}

const bookFields: Partial<Record<number, BookField[]>> = {
  [ProjectSource.FANQIE]: [typed('book_id', 'bookID', undefined, '请输入正确19位bookID', /^\d{19}$/), contentType],
  [ProjectSource.QIMAO]: [typed('book_id', '书籍链接/bookID', 5000, '请输入正确的bookID或正确的链接', /^\d{6,}$|https/, '请输入书籍链接或bookID')],
  [ProjectSource.ZHIHU]: [typed('book_link', '文章链接', 2000, '请输入正确的链接', /^https:\/\/./)],
}

function checkKeyword(value: string): string {
  if (!value)
    return '请输入关键词'
  if (value.length < 4)
    return '关键词不能少于4位'
  return value.length > 8 ? '关键词不能大于8位' : ''
}

/** `types`: the kinds of work that 番茄 knows. */
export function keywordQuestion(source: number, types: FormField['options']): KeywordQuestion {
  const own = bookFields[source] ?? []
  return {
    keyword: { label: '关键词', required: true, placeholder: '请输入关键词' },
    fields: own.map(field => field.key === CONTENT_TYPE ? { ...field, options: types } : field),
    checkKeyword,
    checkValues: values => Object.fromEntries(own.map(({ key, problem }) => [key, problem(String(values[key] ?? ''))])),
  }
}

// --- Kinds of work ----------------------------------------------------------------------------

const NONE = 0
const OTHER = 99
let known: FormField['options'] = []

/** Loaded once while the app runs. */
export async function loadAliasPostTypes(): Promise<FormField['options']> {
  if (!known.length) {
    const { items } = await requestV3({
      url: '/api/monetize_traffic/v1/fanqie/fq_get_enum_config',
      method: 'POST',
      payload: { config_key: 'kol_alias_post_type' },
      ignoreDefaultErrorToast: true,
      read: record({ items: listOf(record({ name: text, value: key })) }),
    })
    known = items.filter(({ name, value }) => name && ![NONE, OTHER].includes(Number(value))).map(({ name, value }) => ({ label: name, value }))
  }
  return known
}

// --- The answer -------------------------------------------------------------------------------

export const applicationOf = (groups: readonly KeywordGroup[]) =>
  groups.map(({ keywords, values }) => ({ ...values as FieldValues & { book_id?: string, book_link?: string }, keywords: keywords.map(({ value }) => value) }))

/** The result of an application. */
interface Outcome {
  /** Nothing was refused. */
  isDone: boolean
  /** The keywords to send again: refused ones with the reason, and those missing in the answer. */
  left: KeywordGroup[]
  /** The reason for a refused keyword that isn't in the form. */
  reason: string
}

const REFUSED = '申请未通过'

/** Matches by keyword, which is unique in the form: the answer may name the books differently. */
export function outcomeOf(groups: readonly KeywordGroup[], answer: readonly AppliedBook[]): Outcome {
  const results = new Map(answer.flatMap(({ keyword_list }) => keyword_list).map(result => [result.keyword.trim(), result]))
  const refused = [...results.values()].filter(({ is_success }) => !is_success)
  const asked = new Set(groups.flatMap(({ keywords }) => keywords.map(({ value }) => value)))
  const stray = refused.find(({ keyword }) => !asked.has(keyword.trim()))
  return {
    isDone: !refused.length,
    reason: stray ? stray.err_msg || REFUSED : '',
    left: groups.map(group => ({
      ...group,
      keywords: group.keywords.flatMap((row) => {
        const result = results.get(row.value)
        return result?.is_success ? [] : [{ ...row, error: result ? result.err_msg || REFUSED : '' }]
      }),
    })).filter(({ keywords }) => keywords.length),
  }
}
