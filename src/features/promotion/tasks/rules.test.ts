/*
 * Checks the rules for applying to a promotion task: typed fields, files, keywords, books,
 * passwords, tools and page content. Expected messages are compared in full, so a changed wording
 * fails too. The keyword tests build fresh groups, run them through a check or the outcome of an
 * application, and then look at the errors kept on the rows. No test depends on what another one
 * left behind.
 */
import type { KeywordGroup } from './apply/keyword-groups'
import { expect, test } from 'vitest'
import { ProjectSource } from '../codes'
import { applicationOf, keywordQuestion, outcomeOf } from './apply/keyword-application'
import { checkGroups, createKeywordGroup, createKeywordRow } from './apply/keyword-groups'
import { webKeywordQuestion } from './apply/web-application'
import { randomPassword, validateFanqiePassword } from './binding/password'
import { resolveCommonTools } from './detail/common-tools'
import { shownContent } from './detail/content'
import { answerOf, askedFields, checkTypedField, readApplyField } from './fields/task-fields'
import { fileProblem } from './fields/uploads'

/**
 * Starts from the real factories, so that rows and groups have whatever else the code under test
 * expects; only the words and the answers are set here.
 */
const groupOf = (words: string[], values: KeywordGroup['values'] = {}): KeywordGroup =>
  ({ ...createKeywordGroup(), keywords: words.map(value => ({ ...createKeywordRow(), value })), values })
/**
 * checkGroups returns a mere boolean and writes its messages into the rows, so they are read back
 * from there.
 */
const errorsOf = (groups: KeywordGroup[]) => groups.map(({ keywords }) => keywords.map(({ error }) => error))

// Numbers may come as strings, and spaces alone count as no answer. An optional field accepts
// "abc" although its type asks for digits. With str_min 4, "ab" in a digits field gets the message
// about digits, not the one about length.
test.each([
  [{ is_required: '1', name: '姓名' }, '  ', '请输入姓名'],
  [{ is_required: 0, data_type: '1' }, 'abc', ''],
  [{ is_required: 1, data_type: '1', str_min: 4 }, 'ab', '请输入纯数字'],
  [{ is_required: 1, str_min: '4' }, 'ab', '最少输入4个字符'],
  [{ is_required: 1, str_max: 2 }, 'abc', '最多输入2个字符'],
  [{ is_required: 1, data_type: '6' }, '12000000000', '请输入正确的手机号'],
  [{ is_required: 1, data_type: '8' }, '看这里 HTTPS://v.example/1', ''],
  [{ is_required: 1, data_type: '9' }, '2025-1-1', '请输入正确的日期格式，如：2025-01-01'],
  [{ is_required: 1, data_type: '7' }, '138****0001', ''],
])('a field %o takes "%s" with "%s"', (field, value, message) => {
  expect(checkTypedField(readApplyField(field), value)).toBe(message)
})

test('the chosen option adds its own questions, and is sent by its id', () => {
  const field = readApplyField({ id: 4, bs: 'way', name: '方式', type: 3, children: [{ id: 41, name: '直播', children: [{ id: 42, bs: 'url', type: '1' }] }] })
  // The question inside an option stays out until that option is chosen by its name.
  expect(askedFields([field], {}).map(({ key }) => key)).toEqual(['way'])
  expect(askedFields([field], { way: '直播' }).map(({ key }) => key)).toEqual(['way', 'url'])
  // The id is that of the option, 41, not of the question, 4, while name and bs stay those of the
  // question. The type 3 goes out as a string.
  expect(answerOf(field, { way: '直播' })).toEqual({ id: 41, name: '方式', bs: 'way', value: '直播', type: '3' })
})

test('files are taken by size and kind', () => {
  const file = (name: string, size: number) => ({ name, size }) as File
  // 10,485,760 bytes are 10 × 1024 × 1024 and still pass; one byte more is refused. The case of
  // the extension doesn't matter.
  expect(fileProblem(file('a.PNG', 10_485_760), 'image')).toBe('')
  expect(fileProblem(file('a.png', 10_485_761), 'image')).toBe('上传文件过大，请确保文件在10MB以内')
  expect(fileProblem(file('a.heic', 1), 'image')).toBe('请上传受支持的文件类型')
})

test('a keyword has four to eight characters and is used only once', () => {
  const question = keywordQuestion(ProjectSource.QIMAO, [])
  const book = { book_id: '123456' }
  const groups = [groupOf(['长风渡春', '长风'], book), groupOf(['长风渡春', '一二三四五六七八九', ''], book), groupOf(['灯下旧城', '灯下旧城'], book)]
  expect(checkGroups(groups, question, true)).toBe(false)
  // Across groups the first use stays valid and the later one is marked; within one group both
  // equal words are marked.
  expect(errorsOf(groups)).toEqual([['', '关键词不能少于4位'], ['关键词重复', '关键词不能大于8位', '请输入关键词'], ['关键词重复', '关键词重复']])
})

// Each field that was checked gets an entry, with an empty text when it is fine. An id of 18
// digits fails where 19 are asked for, and a six-digit id is found inside a pasted link.
test.each([
  [ProjectSource.FANQIE, { book_id: '123456789012345678' }, { book_id: '请输入正确19位bookID', alias_post_type: '请选择发文类型' }],
  [ProjectSource.FANQIE, { book_id: '1234567890123456789', alias_post_type: 2 }, { book_id: '', alias_post_type: '' }],
  [ProjectSource.QIMAO, { book_id: '12345' }, { book_id: '请输入正确的bookID或正确的链接' }],
  [ProjectSource.QIMAO, { book_id: '看书 https://q.example/123456/' }, { book_id: '' }],
  [ProjectSource.ZHIHU, { book_link: 'http://a.example' }, { book_link: '请输入正确的链接' }],
  [ProjectSource.ZHIHU, {}, { book_link: '请输入文章链接' }],
])('source %i checks the book %o', (source, values, errors) => {
  expect(keywordQuestion(source, []).checkValues(values)).toEqual(errors)
})

test('refused keywords stay with the reason, however the answer names their book', () => {
  const link = 'https://share.example/h5/book/1234567?from=app'
  const groups = [groupOf(['长风渡春', '热门好书'], { book_id: link }), groupOf(['灯下旧城', '热门旧城'], { book_id: link }), groupOf(['山茶花开'], { book_id: '654321' })]
  expect(applicationOf(groups)[2]).toEqual({ book_id: '654321', keywords: ['山茶花开'] })
  // The back end names the book by its id, 1234567, though two groups hold a link to it, and lists
  // all words under that one book.
  const answer = (refused: string[], words = groups.flatMap(({ keywords }) => keywords.map(({ value }) => value))) =>
    [{ book_id: '1234567', keyword_list: words.map(keyword => ({ keyword, is_success: !refused.includes(keyword), err_msg: refused.includes(keyword) ? '已被占用' : '' })) }]
  const { left, isDone } = outcomeOf(groups, answer(['热门好书', '热门旧城']))
  expect(isDone).toBe(false)
  // Both groups have the same book, yet each keeps its own refused word, and accepted words are
  // gone.
  expect(left.map(({ keywords }) => keywords.map(({ value, error }) => [value, error]))).toEqual([[['热门好书', '已被占用']], [['热门旧城', '已被占用']]])
  // A refused word that is in none of the groups can't be assigned to a row, so all groups stay
  // and the reason is told for the whole.
  expect(outcomeOf(groups, answer(['别的词语'], ['别的词语']))).toMatchObject({ isDone: false, reason: '已被占用', left: groups })
  expect([outcomeOf(groups, answer([])), outcomeOf(groups, [])].map(({ isDone }) => isDone)).toEqual([true, true])
})

test('a web platform takes Chinese keywords, for a book given by its link or its id', () => {
  const field = { key: 'keyword', label: '口令', type: 'text', required: false, visible: true, sort: 0, options: [], placeholder: '' }
  const { checkKeyword, checkValues } = webKeywordQuestion([field, { ...field, key: 'article_url' }, { ...field, key: 'book_id' }])
  expect(['', 'abcd', '长风渡春'].map(checkKeyword)).toEqual(['', '请输入4-8个汉字', ''])
  // Either of the two is enough, so both carry the same message while both are empty, and filling
  // one clears both.
  expect(checkValues({})).toEqual({ article_url: '请填写文章链接或书籍ID', book_id: '请填写文章链接或书籍ID' })
  expect(checkValues({ book_id: '1' })).toEqual({})
  expect(webKeywordQuestion([field]).checkValues({})).toEqual({})
})

// Both limits of the length are included: 30 characters pass, 31 don't. A space is refused even
// where the length would do.
test.each([
  ['', '请输入密码'],
  ['abc 12345', '密码只能包含数字、英文和符号'],
  ['abc1234', '密码长度为8-30位'],
  ['12345678', '密码需包含数字、英文和符号中的至少两种'],
  ['a1'.repeat(15), ''],
  [`${'a1'.repeat(15)}b`, '密码长度为8-30位'],
  [randomPassword(), ''],
])('the password "%s" gets "%s"', (password, message) => {
  expect(validateFanqiePassword(password)).toBe(message)
})

test.each([
  [undefined, 3],
  [{}, 3],
  [{ tool_keys: ['pei_yin_gong_ju'] }, 1],
  [{ tool_keys: ['pei_yin_gong_ju', 'pei_yin_gong_ju'] }, undefined],
  [{ tool_keys: ['unheard'] }, undefined],
  [[], undefined],
])('a project with the tools %o has %s', (config, count) => {
  // A project without usable tools gives undefined; an empty list would give 0 here.
  expect(resolveCommonTools(config)?.length).toBe(count)
})

test('content without courses is hidden once the courses are loaded', () => {
  const module = { title: '', sub_title: '', rich_text: '', is_expand: false }
  const categories = [{ name: '课程', modules: [{ ...module, course: { course_ids: ['404'] } }] }, { name: '玩法', modules: [{ ...module, course: undefined }] }]
  // Undefined means that the courses are still loading, so nothing is hidden yet. An empty map
  // means they are loaded and 404 isn't among them.
  expect(shownContent(categories, undefined)).toHaveLength(2)
  expect(shownContent(categories, new Map()).map(({ category }) => category.name)).toEqual(['玩法'])
})
