/*
 * Serves one page whose inline script talks to the window around it. The script posts webviewReady
 * as its last statement, once getMsgFromApp exists to take the reply. A pageLoad message then
 * fills material and first, and until it comes the cut button does nothing. Slider values are
 * seconds counted from first, so with time_start 1000 and time_end 1090 the end slider goes to 90,
 * and a start slider at 10 is posted as 1010. clipSuccess reveals the second button, which posts
 * linkDownload.
 */
import type { Answers } from '../../answers'
import link from '../../../scripts/native/web-page-link.js?raw'
import { open } from '../../answers'

/** Stands in for the operator's clip editor: two sliders, the messages that it exchanges with the app, and what phones put into it. */
const page = `<!doctype html>
<html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>剪辑</title>
<style>
  body { margin: 0; padding: 24px; background: #222; color: #eee; font: 16px/1.6 sans-serif; }
  #screen { display: grid; place-items: center; height: 45vh; margin-bottom: 16px; border-radius: 12px; background: #000; color: #999; }
  label { display: flex; gap: 12px; align-items: center; min-height: 44px; }
  input { flex: 1; }
  button { width: 100%; min-height: 44px; margin-top: 16px; border: 0; border-radius: 22px; background: #2361ff; color: #fff; font-size: 16px; }
</style>
<script>${link}</script>
<div id="screen">正在加载直播…</div>
<label>开始 <input id="start" type="range" max="600" value="0"><span id="from"></span></label>
<label>结束 <input id="end" type="range" max="600" value="60"><span id="to"></span></label>
<button id="cut">剪辑并下载</button>
<button id="look" hidden>查看下载</button>
<script>
  const $ = id => document.getElementById(id)
  const say = (action, payload = {}) => parent.postMessage([{ action, payload: JSON.stringify(payload) }], '*')
  let material, first = 0
  const time = seconds => new Date((first + seconds) * 1000).toTimeString().slice(0, 8)
  function show() {
    $('from').textContent = time(+$('start').value)
    $('to').textContent = time(+$('end').value)
  }
  window.getMsgFromApp = (action, text) => {
    const data = JSON.parse(text)
    if (action === 'pageLoad') {
      material = data
      first = data.time_start || 1767225600
      $('end').value = data.time_end - data.time_start || 60
      $('screen').textContent = '直播 ' + data.live_id
      show()
    }
    if (action === 'clipSuccess')
      $('look').hidden = false
  }
  $('start').oninput = $('end').oninput = show
  $('cut').onclick = () => material && say('livePeriodClip', { ...material, live_time: first, start: first + +$('start').value, end: first + +$('end').value })
  $('look').onclick = () => say('linkDownload')
  say('webviewReady')
</script>`

/**
 * The page is one constant string built at import, link script included, so each request gets the
 * same text and slider positions live in the browser alone. The charset matters because the labels
 * are Chinese.
 */
export default {
  'GET /video-utting-page': open(() => new Response(page, { headers: { 'content-type': 'text/html; charset=utf-8' } })),
} satisfies Answers
