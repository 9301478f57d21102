import type { Plugin } from 'postcss'

/** Styles are written in the design's unit: 750 rpx are the app's width, which `--rpx` in ui/tokens.css measures. */
export function rpx(): Plugin {
  return {
    postcssPlugin: 'rpx',
    Declaration(declaration) {
      if (declaration.value.includes('rpx'))
        declaration.value = declaration.value.replace(/(-?(?:\d+\.)?\d+)rpx\b/g, 'calc($1 * var(--rpx))')
    },
  }
}
