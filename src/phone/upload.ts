interface Sent { method: string, headers: Headers, body: FormData | string, signal: AbortSignal }
interface Answer { statusCode: number, data: string, headers: Record<string, string> }

/** Like `fetch`, but reports the progress. */
export const upload = (url: string, sent: Sent, onProgress: (fraction: number) => void) => new Promise<Answer>((resolve, reject) => {
  if (sent.signal.aborted)
    return reject(new Error('aborted'))
  const request = new XMLHttpRequest()
  request.open(sent.method, url)
  sent.headers.forEach((value, name) => request.setRequestHeader(name, value))
  request.upload.onprogress = ({ loaded, total }) => onProgress(loaded / total)
  request.onerror = () => reject(new Error('network error'))
  request.onload = () => {
    const lines = request.getAllResponseHeaders().trim().split('\r\n')
    resolve({
      statusCode: request.status,
      data: request.responseText,
      headers: Object.fromEntries(lines.map(line => line.split(/: (.*)/, 2))),
    })
  }
  sent.signal.addEventListener('abort', () => request.abort())
  request.send(sent.body)
})
