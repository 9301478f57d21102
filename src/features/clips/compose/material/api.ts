/*
 * Manages the library of uploaded videos at the back end: listing by type and keyword, adding,
 * renaming and deleting. The video file itself doesn't pass through here.
 */
import type { MaterialType } from '../config'
import type { Read } from '@/core/requests/answer'
import { key, listOf, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

const material = record({ id: key, material_name: text, material_url: text, duration_sec: number })
export type ComposeMaterial = Read<typeof material>

const root = '/api/slice/v1/compose_material'

/**
 * Sends twenty entries per page; `total` tells the caller whether more pages follow.
 */
export const listMaterials = (query: { material_type: MaterialType, keyword: string, page: number }) => requestV3({
  url: `${root}/list`,
  payload: { ...query, page_size: 20 },
  read: record({ list: listOf(material), total: number }),
})

/**
 * Comes last in an upload: storeMaterial calls it once the file has an address, and skips it when
 * the upload was stopped.
 */
export const createComposeMaterial = (given: { material_type: MaterialType, material_url: string, duration_sec: number }) =>
  requestV3({ url: `${root}/create`, method: 'POST', payload: given })

export const renameMaterial = (id: ComposeMaterial['id'], material_name: string) =>
  requestV3({ url: `${root}/rename`, method: 'POST', payload: { id, material_name } })

export const deleteMaterial = (id: ComposeMaterial['id']) =>
  requestV3({ url: `${root}/delete`, method: 'POST', payload: { id } })
