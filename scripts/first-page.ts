import type { Plugin } from 'vite'

/** The first page for logged-in users. */
const FIRST_PAGE = /\/src\/features\/orders\/home\/OrderTabPage\.vue$/
const START = /\/src\/app\/main\.ts$/
/** Parts of the first page that are loaded as soon as the user is known. */
const ROWS = [/\/src\/features\/orders\/home\/lists\/OrderLists\.vue$/, /\/src\/features\/orders\/home\/filters\/FilterBar\.vue$/]

interface ModuleGraph { getModuleInfo: (id: string) => { importedIds: readonly string[] } | null }

/** Finds all modules that a module imports directly or indirectly. */
function needs(graph: ModuleGraph, root: string, found = new Set<string>()): Set<string> {
  if (found.has(root) || /\.css$|type=style/.test(root))
    return found
  found.add(root)
  for (const id of graph.getModuleInfo(root)?.importedIds ?? [])
    needs(graph, id, found)
  return found
}

let start = new Set<string>()
let page = new Set<string>()
let rows = new Set<string>()

/**
 * Puts the start and the first page into two files that load at the same time, and the page's rows into a third. More
 * files would cost more time than a few extra kilobytes.
 */
export const firstPageChunks = [
  { name: 'start', test: (id: string) => start.has(id), priority: 3 },
  { name: 'orders', test: (id: string) => page.has(id), priority: 2 },
  { name: 'rows', test: (id: string) => rows.has(id), priority: 1 },
]

export function firstPagePlugin(): Plugin {
  return {
    name: 'first-page',
    apply: 'build',
    // At this point all modules are known, and none has been assigned to a file yet.
    buildEnd() {
      const graph = this as unknown as ModuleGraph
      const ids = [...this.getModuleIds()]
      const rootOf = (pattern: RegExp) => ids.find(id => pattern.test(id)) ?? ''
      start = needs(graph, rootOf(START))
      page = needs(graph, rootOf(FIRST_PAGE))
      rows = new Set(ROWS.flatMap(pattern => [...needs(graph, rootOf(pattern))]))
    },
    // Makes Chrome 136 and newer compile these files completely while loading, instead of each function at its first call.
    // The comment must be the very first line; other browsers ignore it.
    generateBundle: {
      order: 'post',
      handler(_options, bundle) {
        for (const chunk of Object.values(bundle)) {
          if (chunk.type === 'chunk' && ['start', 'orders'].includes(chunk.name))
            chunk.code = `//# allFunctionsCalledOnLoad\n${chunk.code}`
        }
      },
    },
    transformIndexHtml: {
      order: 'post',
      handler(html, { bundle = {} }) {
        const file = Object.values(bundle).find(chunk => chunk.type === 'chunk' && chunk.name === 'orders')
        if (file?.type !== 'chunk')
          return
        // Also preloads the page's imports and styles; otherwise the page would wait for them after the start.
        const links = [
          ...[file.fileName, ...file.imports].map(name => ['modulepreload', name]),
          ...[...file.viteMetadata?.importedCss ?? []].map(name => ['stylesheet', name]),
        ].filter(([, name]) => !html.includes(`/${name}`))
        return links.map(([rel, name]) => ({ tag: 'link', attrs: { rel, crossorigin: true, href: `/${name}` }, injectTo: 'head' }))
      },
    },
  }
}
