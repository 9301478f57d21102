/*
 * Plays the saving of illustrations in an opened page: a failed download, a stop halfway and a
 * refused album. Each test then continues from the interruption and checks by the counts that
 * nothing is saved twice.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { ILLUSTRATIONS } from '../routes'

const SECOND = 'GET /images/novel-illustrations/zhihu-02.jpg'

test('pictures are saved one by one, and only failed ones are tried again', async () => {
  const app = await openPage(ILLUSTRATIONS)
  for (const name of ['选择雨夜街灯', '选择空荡车站', '选择海边背影'])
    await app.tap(name)
  await app.tap('保存已选（3张）')
  await app.see('保存你选中的3张配图，需要访问相册。请在系统提示中允许保存。')
  await app.tap('暂不保存')

  await app.answer(SECOND, { status: 500 })
  // The count is still 3, so declining the dialog has kept the choice.
  await app.tap('保存已选（3张）')
  await app.tap('允许并保存')
  await app.see('2张已保存，1张失败，请检查网络后重试。')
  await app.answerAsUsual()
  await app.tap('重试失败图片')
  await app.see('已保存1张')
  // Two calls come from the first run and one from the retry; the picture whose download failed
  // never reached the album.
  await expect.poll(() => app.phone.calls('saveToAlbum')).toHaveLength(3)
  await app.tap('完成')
  await app.see('已选 0 张')
})

test('a save can be stopped and continued, and the page can\'t be left during it', async () => {
  const app = await openPage(ILLUSTRATIONS)
  // Holding back the second picture keeps the save at 1 of 20 while the back key and the stop are
  // tried.
  const second = await app.hold(SECOND)
  await app.tap('全选')
  await app.tap('保存全部（20张）')
  await app.tap('允许并保存')
  await app.see('已保存 1 / 20 张')
  await app.phone.fire('backKey')
  await app.see('请先停止保存后返回')
  await app.tap('停止保存')
  await app.see('正在停止…')
  // The picture in progress is still finished after the stop, hence 2 saved and 18 left.
  second.release()
  await app.see('已保存2张，还有18张未保存。')
  await app.tap('继续保存')
  await app.see('已保存18张')
})

test('without access to the album the settings are opened, and the choice is kept', async () => {
  const app = await openPage(ILLUSTRATIONS, { phoneSetup: { permissions: { album: false } } })
  await app.tap('番茄小说')
  await app.tap('全选')
  await app.tap('保存全部（20张）')
  await app.tap('允许并保存')
  await app.tap('去设置')
  await app.see('设置后重新保存')
  // Stands for the user allowing album access in the system settings.
  await app.page.evaluate(() => Object.assign(window.phoneSetup!, { permissions: { album: true } }))
  await app.tap('重新保存')
  await app.see('已保存20张')
})
