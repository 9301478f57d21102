import type { Plugin } from 'postcss'

const block = ['top', 'bottom']
const inline = ['left', 'right']
/** One value for several sides. The build writes these out by itself, but not where a variable stands in them, as in all rpx. */
const sides: Record<string, string[]> = {
  inset: ['top', 'right', 'bottom', 'left'],
  'inset-block': block,
  'inset-inline': inline,
  ...Object.fromEntries(['margin', 'padding'].flatMap(box => [
    [`${box}-block`, block.map(side => `${box}-${side}`)],
    [`${box}-inline`, inline.map(side => `${box}-${side}`)],
  ])),
}

/** `a:is(.b, .c)` is `a.b` and `a.c`. */
function writeOut(selector: string): string[] {
  const [group, choices] = /:is\(([^()]+)\)/.exec(selector) ?? []
  return group && choices ? choices.split(',').flatMap(choice => writeOut(selector.replace(group, () => choice.trim()))) : [selector]
}

/** What the oldest web views skip, in words that they know. */
export function oldWebViews(): Plugin {
  return {
    postcssPlugin: 'old-web-views',
    Rule(rule) {
      if (!/:is\(|:not\([^()]+,/.test(rule.selector))
        return
      rule.selectors = rule.selectors
        .map(selector => selector.replace(/:not\(([^()]+)\)/g, (_, others: string) => others.split(',').map(other => `:not(${other.trim()})`).join('')))
        .flatMap(writeOut)
    },
    Declaration(declaration, { list }) {
      const written = sides[declaration.prop]
      if (written) {
        const [first = '', second = first, third = first, fourth = second] = list.space(declaration.value)
        const values = [first, second, third, fourth]
        declaration.replaceWith(written.map((prop, place) => declaration.clone({ prop, value: values[place] })))
      }
      // The same by its older name.
      if (declaration.prop === 'overflow-wrap' && declaration.value === 'anywhere' && declaration.prev()?.toString() !== 'word-break: break-word')
        declaration.cloneBefore({ prop: 'word-break', value: 'break-word' })
    },
  }
}
