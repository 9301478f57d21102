/*
 * Reads the music on offer from the back end, first the categories and then the tracks of one of
 * them. The category's number links the two requests, and a track's id and address are what the
 * preview needs to play it.
 */
import type { Read } from '@/core/requests/answer'
import { listOf, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

export const listMusicCategories = () => requestV3({
  url: '/api/slice/v1/music/category_list',
  read: record({ list: listOf(record({ category: number, name: text })) }),
})

const track = record({ id: number, name: text, category: number, duration_sec: number, music_url: text })
export type MusicTrack = Read<typeof track>

/** Only the first hundred tracks of a category are offered. */
export const listMusic = (category: number) => requestV3({
  url: '/api/slice/v1/music/list',
  payload: { category, page: 1, page_size: 100 },
  read: record({ list: listOf(track) }),
})
