/*
 * The installed app puts this into the operator's framed pages before their own scripts run. Their address isn't the
 * app's, which can therefore call nothing in them: it sends a message, and the page's function for it is called here.
 * The other way round, pages send theirs to the app by `parent.postMessage`; one that has another way is given it here.
 */
if (parent !== window) {
  addEventListener('message', ({ source, data }) => {
    const call = source === parent && data && data.getMsgFromApp
    if (Array.isArray(call) && typeof window.getMsgFromApp === 'function')
      window.getMsgFromApp(String(call[0]), String(call[1]))
  })
}
