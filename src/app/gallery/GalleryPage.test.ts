/*
 * Drives the gallery page in a browser to check three things: accessibility, by running axe on the
 * page and then on each dialog; the choices of filters that share one sheet; and the way out of a
 * page that fails to draw.
 */
import type { AxeResults, RunOptions } from 'axe-core'
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'

const axeSource = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8')

async function openGallery() {
  const app = await openPage('gallery')
  await app.page.getByText('EcCanvas').waitFor({ timeout: 15_000 })
  return app
}

test('the widgets work for people who can\'t see or tap them', async () => {
  const app = await openGallery()
  // The app's content policy blocks script tags from other hosts.
  await app.page.evaluate(axeSource)
  // Gives one text per affected element, not per rule, and `place` tells which state of the page
  // was checked. Findings of lesser impact are dropped.
  const findings = async (place: string | RegExp) => {
    const { violations } = await app.page.evaluate(() => (window as unknown as { axe: { run: (options: RunOptions) => Promise<AxeResults> } }).axe.run({
      // With voice control, a control is named by its visible words.
      rules: { 'label-content-name-mismatch': { enabled: true } },
    }))
    return violations
      .filter(({ impact }) => impact === 'serious' || impact === 'critical')
      .flatMap(({ id, nodes }) => nodes.map(node => `${place}: ${id} ${node.html.slice(0, 160)}`))
  }

  // Everything must be visible and uncovered: axe can't check the colours of covered elements.
  await app.page.setViewportSize({ width: 375, height: 6000 })
  const cover = await app.page.addStyleTag({ content: '#app-overlays, .page-overlays { display: none }' })
  const found = await findings('page')
  // From here on dialogs show again, but without transitions, so that axe doesn't measure colours
  // halfway through a change.
  await cover.evaluate(style => (style as HTMLStyleElement).textContent = '#app-overlays { display: none } .overlay { transition: none !important }')

  for (const opener of ['员工 1', '周期 按周', /^日期/, '授权状态', '编辑成员', '转移账号', '规则说明', '删除账号', '联系客服']) {
    await app.tap(opener)
    const dialog = app.page.getByRole('dialog')
    await dialog.waitFor()
    found.push(...await findings(opener))
    await app.page.keyboard.press('Escape')
    // The next round finds its dialog by role alone, so this one must be gone or it could be taken
    // for the next.
    await dialog.waitFor({ state: 'detached' })
  }
  // Compared only at the end, so a failure lists the findings of all places at once.
  expect(found).toEqual([])
})

test('each filter has its own choice, though one sheet serves them all', async () => {
  const { page, tap } = await openGallery()
  const ticked = page.getByRole('radio', { checked: true })
  const orange = page.getByRole('radio', { name: '橙子' })

  await tap(/^一个名字/)
  expect(await page.getByRole('radio').first().getAttribute('aria-checked'), 'the choice comes first').toBe('true')
  await orange.tap()
  await tap('确认')

  await tap('授权状态')
  // '橙子' was confirmed in the other filter and must not appear as ticked here.
  expect(await ticked.count()).toBe(0)
  await tap('授权过期')
  await tap('确认')

  await tap('橙子')
  expect(await ticked.textContent()).toContain('橙子')
  // A second tap on the ticked choice takes it away, so the filter's button shows '运营人' again
  // instead of '橙子'.
  await orange.tap()
  await tap('确认')
  await page.getByRole('button', { name: '运营人', exact: true }).waitFor()
})

test('a page that can\'t be drawn says so and has a way back, even if it draws its own header', async () => {
  const app = await openPage('gallery')
  await app.see('Widgets')
  await app.page.evaluate(() => location.hash = '#/gallery-broken')
  await app.see('页面出了点问题')
  await app.tap('重试')
  await app.see('页面出了点问题')
  // Setting the length empties the same array, so anything else that holds it sees it empty, too.
  app.errors.length = 0
  await app.tap('返回')
  await app.at('pages/index/main')
})
