/** For lengths that a component is given; style sheets have theirs translated when the app is built. */
export const withRpx = (style: string): string => style.replace(/(-?(?:\d+\.)?\d+)rpx\b/g, 'calc($1 * var(--rpx))')
