/*
 * Holds the guide to setting up an authorised account as plain data: four labelled sections, each
 * with its steps in the order they are listed. Every step joins a title and a text with pictures
 * that stepPictures supplies from a name and a number.
 */
import { stepPictures } from '../settings'

interface Step { title: string, text: string, pictures: string[] }

/**
 * Shared by the phone and the PC step for hiding videos, so a change here alters both; the next
 * text does the same for deleting goods.
 */
const AUTHORISED = '授权成功后，账号关联IP，需将无关视频隐藏删除'
const INFRINGEMENT = '为避免侵权，授权成功后只可velquarin切片授权货盘相关产品，需将无关授权达人的橱窗商品删除'

/** What every slicer has to do on the authorised account. */
export const guideSections: { label: string, steps: Step[] }[] = [
  { label: '更改四件套', steps: [
    { title: '第一步：更换头像', text: '上传IP相关头像，但不可于该达人主号头像相同；', pictures: stepPictures('portrait', 1) },
    { title: '第二步：更换背景', text: '点击主页背景【更换背景】，更换为IP相关背景图；', pictures: stepPictures('background', 1) },
    { title: '第三步：更换昵称', text: '禁止使用和主号一样的名称及使用达人昵称全部文字，可简称、谐音、表情代替；', pictures: stepPictures('nickname', 1) },
    { title: '第四步：更换简介', text: '表明是谁的授权账号，说明自己这里有直播间里所有的商品，直播间抢不到的都可以来这里抢', pictures: stepPictures('introduction', 1) },
  ] },
  { label: '隐藏视频', steps: [
    { title: '移动端隐藏主页无关视频', text: AUTHORISED, pictures: stepPictures('hide-phone', 3) },
    { title: 'PC端隐藏主页无关视频', text: AUTHORISED, pictures: stepPictures('hide-pc', 3) },
  ] },
  { label: '删除商品', steps: [
    { title: '移动端删除橱窗商品', text: INFRINGEMENT, pictures: stepPictures('delete-phone', 3) },
    { title: 'PC端删除橱窗商品', text: INFRINGEMENT, pictures: stepPictures('delete-pc', 2) },
  ] },
  { label: '挂链接', steps: [
    { title: '移动端添加橱窗商品', text: '如何将商品链接添加至橱窗', pictures: stepPictures('link-phone', 6) },
  ] },
]
