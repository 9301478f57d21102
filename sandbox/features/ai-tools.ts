/*
 * Imitates the writing tools: it fills text templates and counts the uses of each user and tool. A
 * generation finds the tool by its number, takes one use, and puts the text into a history, which
 * the list endpoint filters by user and tool. Counts and history belong to a world.
 */
import type { Answers, Call } from '../answers'
import { refuse } from '../answers'
import { perWorld } from '../world/world'

const FREE = 5

interface Uses { free: number, packaged: number, shared: number }
/**
 * The key is the user's id, a blank and the tool's name, as in `1 hot_notes`. The package exchange
 * searches by this prefix; without the blank, user 1 would also match user 12.
 */
const uses = perWorld(() => new Map<string, Uses>())
/**
 * Returns the stored record itself, not a copy, so callers change the counts in place.
 */
function usesOf({ world, user }: Call, tool: string): Uses {
  const known = uses(world).get(`${user.id} ${tool}`) ?? { free: FREE, packaged: 0, shared: 0 }
  uses(world).set(`${user.id} ${tool}`, known)
  return known
}
const totalOf = ({ free, packaged, shared }: Uses) => ({ free_remaining_num: free, package_remaining_num: String(packaged), sharing_num: shared })

/** A tool's number → its name where uses are counted, and how it writes. */
const writers: Record<number, [quota: string, write: (about: string) => string]> = {
  6: ['popular_title', titles],
  7: ['hot_notes', article],
  9: ['novel_creation', article],
  10: ['official_account_title', titles],
  11: ['official_account_article', article],
  12: ['toutiao_article', article],
  13: ['ai_extension', article],
  14: ['ai_continuation', article],
  15: ['ai_simplification', about => about.slice(0, 60)],
}

function titles(about: string): string {
  // The result is a JSON text of three titles, not an array: it has to fit `gpt_text`, as the
  // articles do.
  return JSON.stringify(['后悔没早点知道！', '普通人也能学会：', '一篇讲透，'].map(hook => ({ content: `${hook}${about.slice(0, 16)}` })))
}
function article(about: string): string {
  const line = `说到${about.slice(0, 20)}，很多人第一反应是贵、麻烦。其实换个思路，日常小物也能带来很大的变化。`
  return `【开头】${line}\n【细节】${line.repeat(3)}\n【结尾】你最想先试哪一种？评论区告诉我。`
}

interface Written { id: number, owner: number, source: number, original_text: string, gpt_text: string, created_at: number }
export const written = perWorld(() => [] as Written[])

export default {
  'POST /api/creative_assistant/v1/tools/usage_total': call => totalOf(usesOf(call, call.text('source'))),
  'POST /api/creative_assistant/v1/tools/usage': (call) => {
    const known = usesOf(call, call.text('source'))
    // Sharing earns one free use per user and tool: 5 becomes 6, and a second call leaves it at 6.
    if (!known.shared) {
      known.shared = 1
      known.free++
    }
    return totalOf(known)
  },
  'POST /api/creative_assistant/v1/tools/exchange_package': ({ world, user, number }) => {
    // Tier 2 adds 10 uses to each count stored for this user.
    for (const [key, known] of uses(world)) {
      if (key.startsWith(`${user.id} `))
        known.packaged += number('tier') * 5
    }
    return null
  },
  'GET /api/creative_assistant/v1/tool_share_config/detail': () => ({ share_title: '', share_card_url: '', share_poster_url: '' }),
  'POST /api/creative_assistant/v1/tools/dialog_extract_generate': (call) => {
    const { world, user, text, number } = call
    // `refuse` throws, so an unknown tool ends here, before a count is created or changed.
    const [tool, write] = writers[number('source')] ?? refuse(404, '没有这个工具')
    const known = usesOf(call, tool)
    // A ready `Response` is sent unchanged, which lets this answer carry its own status and
    // `reason`.
    if (!known.free && !known.packaged)
      return new Response(JSON.stringify({ reason: 'CONTENT_USAGE_LIMIT', message: '今日次数已用完' }), { status: 400, headers: { 'content-type': 'application/json' } })
    // Free uses go first: 1 free and 5 packaged become 0 and 5, then 0 and 4. The check above
    // keeps both from falling below zero.
    known[known.free ? 'free' : 'packaged']--
    const detail = {
      id: written(world).length + 1,
      owner: user.id,
      source: number('source'),
      original_text: text('content'),
      gpt_text: write(text('content')),
      created_at: Math.floor(Date.now() / 1000),
    }
    // The newest comes first, since the list endpoint keeps the first 30.
    written(world).unshift(detail)
    return { detail }
  },
  'GET /api/creative_assistant/v1/tools/dialog_extract_list': ({ world, user, number }) =>
    ({ list: written(world).filter(({ owner, source }) => owner === user.id && source === number('source')).slice(0, 30) }),
} satisfies Answers
