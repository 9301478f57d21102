/*
 * Holds the fixed catalogue of illustrations and derives the id, order and picture address of each
 * from its place in a list of captions.
 */
import { imageBaseUrl } from '@/settings'

export interface IllustrationItem {
  id: string
  /** Starts at 1. */
  order: number
  name: string
  url: string
}
export interface IllustrationGroup { id: string, name: string, items: IllustrationItem[] }

/**
 * Captions are separated by spaces, so none may contain one. Inserting a caption in the middle
 * shifts the ids after it to other pictures; new ones belong at the end.
 */
const group = (id: string, name: string, captions: string): IllustrationGroup => ({
  id,
  name,
  items: captions.split(' ').map((caption, place) => {
    const order = place + 1
    // Two digits, as in the file names: the second caption of `zhihu` gets `zhihu-02`.
    const item = `${id}-${String(order).padStart(2, '0')}`
    return { id: item, order, name: caption, url: `${imageBaseUrl}/novel-illustrations/${item}.jpg` }
  }),
})

/** Pictures for posts about novels, grouped by the platform of the novels. */
export const novelIllustrationCatalogue: readonly IllustrationGroup[] = [
  group('zhihu', '知乎小说', '雨夜街灯 空荡车站 海边背影 旧信封 落地窗前 深夜书桌 雾中山路 老式电话 医院长廊 天台晚风 地铁末班 半杯冷茶 雪地脚印 褪色合影 窗外霓虹 无人渡口 枯叶长椅 手写日记 远处灯塔 清晨厨房'),
  group('fanqie', '番茄小说', '古城城门 竹林小径 月下宫墙 红烛书案 大漠孤烟 江上扁舟 雪山之巅 桃花渡口 云海仙山 长街灯会 将军战甲 山间茅屋 荷塘月色 驿站古道 庭院秋千 悬崖古松 海上楼船 草原星空 深谷寒潭 城楼落日'),
]
