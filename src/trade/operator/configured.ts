/*
 * Loads the configured ads and menu entries and opens their targets. Entries of both lists carry a
 * `config_page` of the same shape, which can be handed to `openConfigPage`. Its `type` then
 * decides between a mini program, a web page and a link inside the app.
 */
import type { Read } from '@/core/requests/answer'
import { listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { launchWechatMiniProgram } from '@/core/sharing/wechat'
import { openConfigLink, openWebPage } from './config-link'

/** The target of a menu entry or an ad. */
const configPage = patchOf({ id: text, title: text, path: text, type: number, app_id: text, original_id: text })
export type ConfigPage = Read<typeof configPage>
const MINI_PROGRAM = 3
const WEB_PAGES = [2, 4]

/**
 * A missing type counts as 0 and is treated as a link, and a link with an empty path opens
 * nothing. Types 2 and 4 skip the link's own check for `http`: the path `a.example` is stored as a
 * web address, while as a link it would become the page `/a.example`.
 */
export async function openConfigPage({ type = 0, path = '', app_id, original_id }: ConfigPage): Promise<void> {
  if (type === MINI_PROGRAM)
    await launchWechatMiniProgram({ appId: app_id, ghId: original_id, path })
  else if (WEB_PAGES.includes(type))
    await openWebPage(path)
  else
    await openConfigLink(path)
}

const adItem = patchOf({ ad_item_id: number, image_url: text, url: text, config_page_id: text, config_page: configPage })
export type ConfigAdItem = Read<typeof adItem>

/** The ads of a slot; `banner_duration` is the time for each, in seconds. */
export const getConfigAdPages = (payload: { id: string, source?: number }) => requestV3({
  url: '/api/developer/v1/config_ad/get_pages',
  payload,
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(adItem), banner_duration: value => Number(value) || 0 }),
})

const goldenItem = patchOf({ config_page_id: text, title: text, icon: text, tip: text, config_page: configPage })
export type GoldenItem = Read<typeof goldenItem>

/** The configured menus. `page`: 1 orders tab, 2 goods tab; `level`: 1 tiles, 2 banners. */
export const getGoldenConfig = (payload: { end: 1, page: 1 | 2, platform: number, level: 1 | 2 }) => requestV3({
  url: '/api/developer/v1/config_golden/all',
  method: 'POST',
  payload,
  read: record({ list: listOf(goldenItem) }),
})
