/*
 * Runs the app in a current browser that is made to behave like an old web view. `openOld` removes
 * newer built-in functions before the app's scripts start, and the tests then use the page or
 * check that it shows no error. For the looks, `movedByOldStyles` makes newer styles invalid and
 * compares the positions of elements with and without them. The functions must go first, as they
 * are taken away by a reload, which would also undo any change to the styles.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { founder } from '../sandbox/world/people'
import { openPage } from './open-page'
import { quietOrders } from './quiet-orders'

/** Functions that Chrome 84 or Safari 15.0 lacks. Without `checkVisibility`, which Playwright needs. */
const functions = {
  'Array.prototype': ['at', 'findLast', 'findLastIndex', 'toReversed', 'toSorted', 'toSpliced', 'with'],
  'String.prototype': ['at', 'replaceAll', 'isWellFormed', 'toWellFormed'],
  'Set.prototype': ['difference', 'intersection', 'isSubsetOf', 'union'],
  Array: ['fromAsync'],
  Map: ['groupBy'],
  Object: ['groupBy', 'hasOwn'],
  Promise: ['any', 'try', 'withResolvers'],
  AbortSignal: ['any', 'timeout'],
  'AbortSignal.prototype': ['reason', 'throwIfAborted'],
  'Crypto.prototype': ['randomUUID'],
  'Document.prototype': ['replaceChildren', 'startViewTransition'],
  'DocumentFragment.prototype': ['replaceChildren'],
  'Element.prototype': ['replaceChildren', 'setHTML'],
  'HTMLElement.prototype': ['inert', 'popover', 'showPopover'],
  'InputEvent.prototype': ['isComposing'],
  globalThis: ['reportError', 'structuredClone'],
}

/** Styles that these web views ignore. Left out are those that only affect colours, shadows or speed. */
const styles = [
  /(?<=[{;\s])(?:inset|(?:margin|padding|border)-(?:block|inline))(?:-\w+)*(?=\s*:)/,
  /(?<=[{;\s])(?:rotate|scale|translate)(?=\s*:)/,
  /(?<=overflow-wrap:\s*)anywhere/,
  /(?<=:)(?:focus-visible|has|is|where)\b/,
  /(?<=:)not(?=\([^()]*,)/,
  /\b(?:\d+[dls]v[hw]|color-mix|oklch)\b/,
  /(?<=@)(?:container|layer|property|scope|starting-style)\b/,
].map(({ source }) => source).join('|')

/**
 * Runs inside the page, so it can use nothing from this module except its argument.
 */
function takeAway(functions: Record<string, string[]>) {
  for (const [path, names] of Object.entries(functions)) {
    // "Array.prototype" is followed from the global object to `Array` and on to its prototype.
    // Each path must exist in the browser, as `Reflect` throws when it is given undefined.
    const owner = path.split('.').reduce<object>((found, name) => Reflect.get(found, name), globalThis)
    for (const name of names)
      Reflect.deleteProperty(owner, name)
  }
}

/** Disables the styles that an old web view ignores, and lists the elements that move as a result. */
const movedByOldStyles = (page: Page): Promise<string[]> => page.evaluate(async (skipped) => {
  const rest = () => new Promise(resolve => setTimeout(resolve, 100))
  // Maps each element to its rounded box, such as "0 56 375 44", so shifts that vanish in rounding
  // don't count. The elements themselves are the keys, which makes the three looks comparable.
  const look = () => new Map([...document.querySelectorAll('#app *')].map((element) => {
    const { x, y, width, height } = element.getBoundingClientRect()
    return [element, [x, y, width, height].map(Math.round).join(' ')]
  }))
  for (const animation of document.getAnimations())
    animation.pause()
  // All texts are fetched before the first look, so that the swap itself needs no waiting.
  const sheets = await Promise.all([...document.querySelectorAll<HTMLLinkElement | HTMLStyleElement>('link[rel=stylesheet], style')].map(async (sheet) => {
    const text = sheet instanceof HTMLLinkElement ? await (await fetch(sheet.href)).text() : sheet.textContent
    // "inset: 0" becomes "unknown-inset: 0", which the browser drops. A selector with an unknown
    // pseudo-class makes its whole rule invalid, just as in an old web view.
    const old = Object.assign(document.createElement('style'), { textContent: text.replace(new RegExp(skipped, 'g'), 'unknown-$&') })
    return { sheet, old }
  }))
  const before = look()
  // Replacing a sheet in its place keeps the order of the sheets, on which the cascade depends.
  for (const { sheet, old } of sheets)
    sheet.replaceWith(old)
  await rest()
  const between = look()
  for (const { sheet, old } of sheets)
    old.replaceWith(sheet)
  await rest()
  const after = look()
  for (const { sheet, old } of sheets)
    sheet.replaceWith(old)
  // An element at "0 0 375 56" that is at "0 0 375 40" under the old styles, and back at the first
  // place afterwards, is listed. One that vanishes in between is not. Five are enough for a
  // readable message.
  return [...before]
    // An element that doesn't move back when the styles return is animated.
    .filter(([element, place]) => after.get(element) === place && between.has(element) && between.get(element) !== place)
    .slice(0, 5)
    .map(([element, place]) => `<${element.localName} class="${element.getAttribute('class')}"> is at ${between.get(element)} instead of ${place}`)
}, styles)

async function openOld(route: string) {
  const app = await openPage(route, { as: founder, storage: quietOrders() })
  // An init script takes effect with the next load, hence the reload. `openPage` notices this call
  // and closes the phone after the test instead of reusing it.
  await app.page.addInitScript(takeAway, functions)
  await app.page.reload()
  // The reload starts with an empty list of marks, so a mark found here belongs to the new load.
  await app.page.waitForFunction(() => performance.getEntriesByType('mark').some(({ name }) => name.startsWith('page-shown:')))
  await app.page.waitForLoadState('networkidle')
  return app
}

test.each([
  'pages/index/main',
  'pages/inspection/main',
  'pages/monetization/main',
  'pages/tools/main',
  'pages/mine/main',
  'subpackages/packageForRank/selection-detail/main?activity_goods_id=410011',
  'subpackages/packageForZevo/zevo-car-list/main',
  'subpackages/packageForWorkBox/team-manage-page/main',
  'subpackages/packageForCommunity/home/main',
  'subpackages/packageForWorkBox/shopwindow-increase/main',
  'subpackages/packageForToolbox/xhs-hot-title/main',
  'subpackages/packageForAccountList/main/main',
])('in a web view of 2020, %s looks as in any other', async (route) => {
  const { page } = await openOld(route)
  // An error screen might keep its place under both sets of styles, so it is ruled out first.
  expect(await page.getByText('页面出了点问题').count()).toBe(0)
  expect(await movedByOldStyles(page)).toEqual([])
})

test('a user writes a comment in a web view of 2020 and sees that it was sent', async () => {
  const app = await openOld('subpackages/packageForCommunity/post-detail/main?share_code=p15838&comment=1')
  // Enters the characters one by one, each with its own input event, while `isComposing` is
  // missing from `InputEvent`. `app.type` would fill in the text at once.
  await app.page.getByRole('textbox').pressSequentially('好的')
  await app.tap('表情')
  await app.tap('表情 emoji-02-laugh')
  await app.tap('发送')
  await app.see('社区发表评论任务已完成')
})

test('the goods of a topic show their menu in a web view of 2020', async () => {
  // Only the functions are missing here; the styles stay as they are, because `movedByOldStyles`
  // isn't called.
  const app = await openOld('subpackages/packageForKsZevo/focus-detail/main?id=80')
  await app.tap(/^更多操作/)
  await app.see('复制口令')
})
