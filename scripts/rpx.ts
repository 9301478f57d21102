import type { Plugin } from 'postcss'

/** Converts rpx, the unit of all styles: 750 rpx are the app's width. `--rpx` in ui/tokens.css holds its size. */
export function rpx(): Plugin {
  return {
    postcssPlugin: 'rpx',
    Declaration(declaration) {
      if (declaration.value.includes('rpx'))
        declaration.value = declaration.value.replace(/(-?(?:\d+\.)?\d+)rpx\b/g, 'calc($1 * var(--rpx))')
    },
  }
}
