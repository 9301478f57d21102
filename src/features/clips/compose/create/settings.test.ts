/*
 * Follows settings from storage to the request for a job, then checks the text of its cost and the
 * sorting of failures. The storage is emptied before each test, so a test sees only what it has
 * stored itself, and restoreSettings without stored data yields the plain defaults.
 */
import type { ComposeSettings } from './last-config'
import { beforeEach, expect, test } from 'vitest'
import { Refused } from '@/core/requests/refusal'
import { storage } from '@/phone/storage'
import { costText, jobRequest, refusalOf } from './job-request'
import { restoreSettings, saveLastConfig } from './last-config'

const NEW = 'ai-compose-last-config-v2'
const OLD = 'ai-compose-last-config-v1'

beforeEach(() => storage.clear())

test('settings of an older version are converted to the new frame, only once', () => {
  // Version 3 is unknown, so the value under the new key is passed over and later replaced by the
  // converted older one.
  storage.set(NEW, { version: 3, speedPercent: 150 })
  storage.set(OLD, { version: 1, subtitle: { fontSize: 60, subtitleY: 1490 }, speedPercent: '120' })
  const restored = restoreSettings()
  expect(restored).toMatchObject({ subtitle: { fontSize: 40, subtitleY: 993, fontName: 'longzhu' }, speedPercent: 120, appearance: null })
  expect(storage.get(NEW)).toMatchObject({ version: 2, subtitle: { fontSize: 40 } })
  // With the old key gone, an equal result can only come from the converted copy; scaling that a
  // second time would shrink 40 to 27.
  storage.remove(OLD)
  expect(restoreSettings()).toEqual(restored)
})

test('missing or invalid settings in storage are corrected', () => {
  // Each part is corrected by itself: 500 is cut to 200, the missing subtitleY gets its default,
  // music without an id counts as none, and the speed 140 falls back to 100.
  storage.set(NEW, { version: 2, subtitle: { fontSize: 500 }, appearance: { usePip: true }, music: { musicName: '无' }, speedPercent: 140 })
  expect(restoreSettings()).toMatchObject({
    subtitle: { fontSize: 200, subtitleY: 993 },
    appearance: { usePip: true, pipPosition: 'bottom-right', pipOpacity: 70, pipBlur: 60 },
    music: { musicId: 0 },
    speedPercent: 100,
  })
})

const video = (path: string) => ({ id: path, name: path, path, duration: 40 })

test('a job contains all settings of its look, also those that the user hasn\'t set', () => {
  const bare = restoreSettings()
  // The appearance is still null here, yet the request carries the default picture-in-picture
  // values. Switches are sent as 1 for on and 2 for off.
  expect(jobRequest({ 1: [video('a'), video('b')], 2: [], 3: [] }, 2, bare)).toMatchObject({
    source_video_urls: ['a', 'b'],
    variant_count: 2,
    intro_url: '',
    music_id: 0,
    clean_enabled: 2,
    render_config: { template: '', use_subtitle: 2, use_music: 2, use_pip: 2, pip_position: 4, pip_opacity: 70, pip_feather: 60, speed_percent: 100 },
  })
  const full: ComposeSettings = {
    ...bare,
    subtitle: { ...bare.subtitle, enabled: true },
    music: { category: 1, musicId: 7, musicName: '轻快' },
    template: { id: 1, isSystem: true, name: '穿搭', prompt: '跟随节奏' },
    speedPercent: 130,
  }
  saveLastConfig(full)
  expect(restoreSettings()).toEqual(full)
  expect(jobRequest({ 1: [video('a')], 2: [video('in')], 3: [] }, 1, full)).toMatchObject({
    intro_url: 'in',
    music_id: 7,
    render_config: { template: '跟随节奏', use_subtitle: 1, use_music: 1, speed_percent: 130 },
  })
})

// Only clips beyond the free ones cost points, 100 each: 5 clips with 2 free leave 3, so 300. An
// unknown quota, given as NaN, shows dashes instead of a number.
test.each([[5, 2, '免费额度 2 条 · 积分 300'], [3, 7, '免费额度 3 条 · 积分 0'], [1, 0, '免费额度 0 条 · 积分 100'], [1, Number.NaN, '免费额度 -- 条 · 积分 --']])('%i clips with %i free ones cost "%s"', (count, available, text) => {
  expect(costText(count, available)).toBe(text)
})

// Both cases about points have different codes and shapes and share only the words 积分不足. A plain
// network error is no refusal, hence undefined.
test.each([
  [{ statusCode: 400, data: { code: 'E9', message: '您的积分不足' } }, 'points'],
  [new Refused({ http: 200, code: 5001, ...{ message: '积分不足' } }), 'points'],
  [{ statusCode: 503, data: { reason: 'compose_submit_maintenance' } }, 'maintenance'],
  [new Error('request:fail'), undefined],
])('the failure %o is a refusal of the kind: %s', (failure, refusal) => {
  expect(refusalOf(failure)).toBe(refusal)
})
