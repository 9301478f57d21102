/*
 * Lists, reads, changes and deletes clip templates. One reader, `template`, serves both the list
 * and the detail, and `ClipTemplate` is derived from it, so a changed field reaches the answers
 * and the type together.
 */
import type { Read } from '@/core/requests/answer'
import { flag, key, listOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

const root = '/api/slice/v1/clip_template'

const template = record({ id: key, name: text, prompt: text, is_system: flag })
export type ClipTemplate = Read<typeof template>

export const listTemplates = () => requestV3({ url: `${root}/list`, read: record({ list: listOf(template) }) })
export const getTemplate = (id: ClipTemplate['id']) => requestV3({ url: `${root}/detail`, payload: { id }, read: template })
/**
 * `given` is passed on whole, so further properties of a wider object would go along.
 */
export const updateTemplate = (given: Pick<ClipTemplate, 'id' | 'name' | 'prompt'>) => requestV3({ url: `${root}/update`, method: 'POST', payload: given })
export const deleteTemplate = (id: ClipTemplate['id']) => requestV3({ url: `${root}/delete`, method: 'POST', payload: { id } })
