/*
 * Pins down which spellings of a report the parser accepts and how it repairs single fields.
 */
import { expect, test } from 'vitest'
import { clampDiagnosisScore, parseDiagnosisReport, toDiagnosisTextList } from './report'

/**
 * Covers the repairs at once: `name` stands in for `attr`, the text "85.5" becomes 86, numbering
 * such as "1. " and "2、" goes, and the empty suggestion is dropped.
 */
const written = { scoring: [{ name: '开场', score: '85.5' }], issues: '1. 开场太慢\n2、节奏拖沓', suggestion: [{ text: '先说价格' }, {}], optimized_copy: '新文案' }
const read = { scoring: [{ attr: '开场', score: 86, reason: '' }], issues: ['开场太慢', '节奏拖沓'], suggestion: ['先说价格'], optimized_copy: '新文案' }

test.each([
  ['a record', written],
  ['JSON', JSON.stringify(written)],
  ['JSON in a fence', `\`\`\`JSON\n${JSON.stringify(written)}\n\`\`\``],
  ['JSON among words', `好的，如下：${JSON.stringify(written)} 希望有帮助`],
  ['JSON written twice', JSON.stringify(JSON.stringify(written))],
])('a report is read from %s', (_name, value) => {
  expect(parseDiagnosisReport(value)).toEqual(read)
})

test('invalid reports are rejected, and scores stay within their bounds', () => {
  // 'null' is valid JSON but no record, so it is rejected like plain words.
  expect(['', 'null', '抱歉', undefined].map(parseDiagnosisReport)).toEqual([undefined, undefined, undefined, undefined])
  expect([120, -3, 'abc'].map(clampDiagnosisScore)).toEqual([100, 0, 0])
  expect(toDiagnosisTextList(undefined)).toEqual([])
})
