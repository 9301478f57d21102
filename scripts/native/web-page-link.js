/*
 * The installed app adds this to the operator's embedded pages, before their own scripts run. The app can't call
 * functions in these pages, as their address differs from its own. So it sends a message, and this script calls the
 * page's function. In the other direction, pages use `parent.postMessage`. If a page expects another function, define it
 * here.
 */
if (parent !== window) {
  addEventListener('message', ({ source, data }) => {
    const call = source === parent && data && data.getMsgFromApp
    if (Array.isArray(call) && typeof window.getMsgFromApp === 'function')
      window.getMsgFromApp(String(call[0]), String(call[1]))
  })
}
