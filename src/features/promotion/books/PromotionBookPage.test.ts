/*
 * Walks through the book page as a logged-in user: choosing a category, opening a book, then
 * reading and copying its chapters.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const FOLDER = 'subpackages/packageForPromotion/'

test('a book is found, its chapters read and copied', async () => {
  const app = await openPage(`${FOLDER}promotion-book/main?pFrom=3&rtbId=2`, { as: founder })
  await app.tap('分类')
  await app.tap('悬疑')
  // The list may have been requested before the category was chosen, so the newest request is
  // checked, repeatedly until it matches.
  await expect.poll(() => app.requests('POST /api/monetize_traffic/v1/fanqie/get_fanqie_book_list').at(-1)!.body).toMatchObject({ content_tab: 2, genre: 1, rank_id: '1', filters: [{ key: 'category', value: '悬疑' }] })
  await app.tap(/灯下旧城 作者/)
  await app.tap('第1章 雪停')
  await app.tap('复制整章')
  await app.see('已复制本章正文')
  await app.tap('关闭')
  await app.tap('复制第1章 雪停')
  // Reading and copying the same chapter twice must cost one request.
  await expect.poll(() => app.requests('POST /api/monetize_traffic/v1/fanqie/get_fanqie_chapter_detail')).toHaveLength(1)
  await app.tap('第10章 灯火')
  await app.see('本章暂无可复制内容')
})
