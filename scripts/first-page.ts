import type { Plugin } from 'vite'

/** Whoever opens the app logged in sees this page first. */
const FIRST_PAGE = /\/src\/features\/orders\/home\/OrderTabPage\.vue$/
const START = /\/src\/app\/main\.ts$/
/** What follows on it as soon as the person is known. */
const ROWS = [/\/src\/features\/orders\/home\/lists\/OrderLists\.vue$/, /\/src\/features\/orders\/home\/filters\/FilterBar\.vue$/]

interface ModuleGraph { getModuleInfo: (id: string) => { importedIds: readonly string[] } | null }

/** All code that a module needs before it runs. */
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

/** The start and the first page come as two files, fetched at once, and its rows as one: requests cost more than a few kilobytes. */
export const firstPageChunks = [
  { name: 'start', test: (id: string) => start.has(id), priority: 3 },
  { name: 'orders', test: (id: string) => page.has(id), priority: 2 },
  { name: 'rows', test: (id: string) => rows.has(id), priority: 1 },
]

export function firstPagePlugin(): Plugin {
  return {
    name: 'first-page',
    apply: 'build',
    // The graph stands: every module is known before the first is put into a file.
    buildEnd() {
      const graph = this as unknown as ModuleGraph
      const ids = [...this.getModuleIds()]
      const rootOf = (pattern: RegExp) => ids.find(id => pattern.test(id)) ?? ''
      start = needs(graph, rootOf(START))
      page = needs(graph, rootOf(FIRST_PAGE))
      rows = new Set(ROWS.flatMap(pattern => [...needs(graph, rootOf(pattern))]))
    },
    // Chrome 136 and newer compile these files while they load, not function by function as each is first called. Only the
    // very first line counts, and others ignore it.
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
        // With all that it needs, its look too: else the page would wait for that once the start has run.
        const links = [
          ...[file.fileName, ...file.imports].map(name => ['modulepreload', name]),
          ...[...file.viteMetadata?.importedCss ?? []].map(name => ['stylesheet', name]),
        ].filter(([, name]) => !html.includes(`/${name}`))
        return links.map(([rel, name]) => ({ tag: 'link', attrs: { rel, crossorigin: true, href: `/${name}` }, injectTo: 'head' }))
      },
    },
  }
}
