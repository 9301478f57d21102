/*
 * Keeps the scripts and display settings of a teleprompter in memory, separately for each world.
 * Saving puts a script at the front of one list shared by all owners, and listing filters that
 * list by owner. The detail answer joins a script with the settings of the user who asks.
 */
import type { Answers } from '../../answers'
import { refuse, takes } from '../../answers'
import { id, int, num, text, words } from '../../takes'
import { dateTimeOf } from '../../world/time'
import { perWorld } from '../../world/world'

interface Script { id: number, owner: number, content: string, updated_at: string }
const scripts = perWorld(() => [] as Script[])
const settings = perWorld(() => new Map<number, object>())
const KEPT = 30

export default {
  'POST /zevo/api/tools/V1/script/save': takes({ content: words, uuid: text }, ({ world, user, text }) => {
    const all = scripts(world)
    const place = all.findIndex(({ owner, content }) => owner === user.id && content === text('content'))
    // Saving the same content again takes the old entry out, so it moves to the front instead of
    // appearing twice.
    const [known] = place < 0 ? [] : all.splice(place, 1)
    // The order of the spread matters: a known script keeps its id, but gets a new time. New ids
    // stay unique because the list never gets shorter.
    const script = { id: all.length + 1, owner: user.id, content: text('content'), ...known, updated_at: dateTimeOf(Date.now()) }
    all.unshift(script)
    return { id: script.id }
  }),
  'GET /zevo/api/tools/V1/script/list': ({ world, user }) => ({ list: scripts(world).filter(({ owner }) => owner === user.id).slice(0, KEPT) }),
  'GET /zevo/api/tools/V1/script/detail': takes({ id }, ({ world, user, number }) => ({
    ...scripts(world).find(({ id }) => id === number('id')) ?? refuse(404, '提词内容不存在'),
    ...settings(world).get(user.id),
  })),
  'POST /zevo/api/tools/V1/script/setting': takes({ font_size: num, font_color: int, background_color: int, scroll_speed: num, countdown: num, text_mirror: [1, 2] }, ({ world, user, number }) => {
    const names = ['font_size', 'font_color', 'background_color', 'scroll_speed', 'countdown', 'text_mirror']
    // Replaces the whole set of settings, so nothing from an earlier save remains.
    settings(world).set(user.id, Object.fromEntries(names.map(name => [name, number(name)])))
    return null
  }),
} satisfies Answers
