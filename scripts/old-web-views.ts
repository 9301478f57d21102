import type { AcceptedPlugin } from 'postcss'
import isPseudoClass from '@csstools/postcss-is-pseudo-class'
import logical from 'postcss-logical'
import selectorNot from 'postcss-selector-not'

const sides = ['top', 'right', 'bottom', 'left']

/** Replacements that the packages below don't make. */
const rest: AcceptedPlugin = {
  postcssPlugin: 'old-web-views',
  Declaration(declaration, { list }) {
    // The build replaces `inset` by itself, but not when its value contains a variable, as all rpx do.
    if (declaration.prop === 'inset') {
      const [first = '', second = first, third = first, fourth = second] = list.space(declaration.value)
      const values = [first, second, third, fourth]
      declaration.replaceWith(sides.map((prop, place) => declaration.clone({ prop, value: values[place] })))
    }
    // The older name of the same property.
    if (declaration.prop === 'overflow-wrap' && declaration.value === 'anywhere' && declaration.prev()?.toString() !== 'word-break: break-word')
      declaration.cloneBefore({ prop: 'word-break', value: 'break-word' })
  },
}

/** Translates styles that the oldest supported web views don't know. */
export const oldWebViews = (): AcceptedPlugin[] => [selectorNot(), isPseudoClass(), logical(), rest]
