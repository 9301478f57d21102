/** What the code may use and a web view of 2020 lacks. The first import of the app. */
function add(target: object, missing: Record<string, unknown>): void {
  for (const [name, value] of Object.entries(missing)) {
    if (!(name in target))
      Object.defineProperty(target, name, { value, writable: true, configurable: true })
  }
}

type Test = (item: unknown, index: number, list: unknown[]) => unknown

function findLastIndex(this: unknown[], test: Test): number {
  let index = this.length - 1
  while (index >= 0 && !test(this[index], index, this))
    index--
  return index
}

function at(this: ArrayLike<unknown>, index: number): unknown {
  return this[Math.trunc(index) + (index < 0 ? this.length : 0)]
}

add(Array.prototype, {
  at,
  findLastIndex,
  findLast(this: unknown[], test: Test) { return this[findLastIndex.call(this, test)] },
  toSorted(this: unknown[], compare?: (a: unknown, b: unknown) => number) { return [...this].sort(compare) },
  toReversed(this: unknown[]) { return [...this].reverse() },
})
add(String.prototype, {
  at(this: string, index: number) { return at.call(this, index) },
  replaceAll(this: string, from: string | RegExp, to: string) {
    return typeof from === 'string' ? this.split(from).join(to) : this.replace(from, to)
  },
})
add(Object, { hasOwn: (record: object, name: PropertyKey) => Object.prototype.hasOwnProperty.call(record, name) })
add(globalThis, { reportError: (error: unknown) => setTimeout(() => { throw error }) })
