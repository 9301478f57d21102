import type { Connect, Plugin, ViteDevServer } from 'vite'
import { getRequestListener } from '@hono/node-server'
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import { createServer } from 'vite'

type Sandbox = typeof import('./server')

const served = /^\/(?:(?:zevo|api|v1|applet|zentrova|poster|images|velquarin-app-docs|__sandbox)\/|(?:video-utting-page|integration-center-rlues|slice-document|help\/follow)\b)/

/** The local back end, on the app's own address, in development and for the built app alike. */
export function sandboxPlugin(): Plugin {
  const middleware = (load: () => Promise<Sandbox>): Connect.NextHandleFunction => (request, response, next) => {
    if (!served.test(request.url ?? ''))
      return next()
    const listener = getRequestListener(async (asked) => {
      const { sandbox } = await load()
      const answer = await sandbox.fetch(asked)
      if (answer.type !== 'error')
        return answer
      // Sends one byte first, because browsers silently repeat a request whose connection ends without any.
      response.write('{', () => response.destroy())
      return RESPONSE_ALREADY_SENT
    }, { overrideGlobalObjects: false, errorHandler: next })
    void listener(request, response)
  }
  const loadWith = (server: ViteDevServer) => () => server.ssrLoadModule('/sandbox/server.ts') as Promise<Sandbox>

  return {
    name: 'sandbox',
    configureServer(server) {
      server.middlewares.use(middleware(loadWith(server)))
    },
    async configurePreviewServer(preview) {
      // Only a development server can load the sandbox's modules.
      const loader = await createServer({ configFile: false, logLevel: 'error', appType: 'custom', optimizeDeps: { noDiscovery: true, include: [] }, server: { middlewareMode: true, hmr: false, ws: false, watch: null } })
      preview.httpServer.on('close', () => void loader.close())
      preview.middlewares.use(middleware(loadWith(loader)))
    },
  }
}
