import type { AcceptedPlugin } from 'postcss'
import isPseudoClass from '@csstools/postcss-is-pseudo-class'
import logical from 'postcss-logical'
import selectorNot from 'postcss-selector-not'

const sides = ['top', 'right', 'bottom', 'left']

/** What the packages leave as it is. */
const rest: AcceptedPlugin = {
  postcssPlugin: 'old-web-views',
  Declaration(declaration, { list }) {
    // The build writes `inset` out by itself, but not where a variable stands in it, as in all rpx.
    if (declaration.prop === 'inset') {
      const [first = '', second = first, third = first, fourth = second] = list.space(declaration.value)
      const values = [first, second, third, fourth]
      declaration.replaceWith(sides.map((prop, place) => declaration.clone({ prop, value: values[place] })))
    }
    // The same by its older name.
    if (declaration.prop === 'overflow-wrap' && declaration.value === 'anywhere' && declaration.prev()?.toString() !== 'word-break: break-word')
      declaration.cloneBefore({ prop: 'word-break', value: 'break-word' })
  },
}

/** What the oldest web views skip, in words that they know. */
export const oldWebViews = (): AcceptedPlugin[] => [selectorNot(), isPseudoClass(), logical(), rest]
