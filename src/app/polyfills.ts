/**
 * Functions that the code uses and a web view of 2020 lacks. This must be the app's first import: other modules use them
 * while loading.
 */
function add(target: object, missing: Record<string, unknown>): void {
  for (const [name, value] of Object.entries(missing)) {
    if (!(name in target))
      Object.defineProperty(target, name, { value, writable: true, configurable: true })
  }
}

/** Defines properties of elements and events that are computed when they are read. */
function addProperty<T extends object>(target: T, name: keyof T, property: PropertyDescriptor & ThisType<T>): void {
  if (!(name in target))
    Object.defineProperty(target, name, { configurable: true, ...property })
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
  toSpliced(this: unknown[], ...change: [start: number, count: number, ...items: unknown[]]) {
    const list = [...this]
    list.splice(...change)
    return list
  },
  with(this: unknown[], index: number, item: unknown) { return Object.assign([...this], { [index < 0 ? this.length + index : index]: item }) },
})
add(String.prototype, {
  at(this: string, index: number) { return at.call(this, index) },
  replaceAll(this: string, from: string | RegExp, to: string) {
    return typeof from === 'string' ? this.split(from).join(to) : this.replace(from, to)
  },
})
add(Object, { hasOwn: (record: object, name: PropertyKey) => Object.prototype.hasOwnProperty.call(record, name) })

function replaceChildren(this: ParentNode & Node, ...nodes: (Node | string)[]): void {
  this.textContent = ''
  this.append(...nodes)
}
add(Element.prototype, { replaceChildren })
add(DocumentFragment.prototype, { replaceChildren })

// Vue sets unknown properties as attributes, and inert="false" would disable the element, too.
addProperty(HTMLElement.prototype, 'inert', {
  get() { return this.hasAttribute('inert') },
  set(isInert: boolean) { this.toggleAttribute('inert', isInert) },
})

// iOS 15 doesn't say whether the keyboard is still composing a word.
let isComposing = false
for (const [event, begins] of [['compositionstart', true], ['compositionend', false]] as const)
  addEventListener(event, () => { isComposing = begins }, true)
addProperty(InputEvent.prototype, 'isComposing', { get: () => isComposing })

add(globalThis, { reportError: (error: unknown) => setTimeout(() => { throw error }) })
