/*
 * Lists, shows, adds, changes and removes the promotion accounts of a company. Some are stored
 * here in ownAccounts; those of platforms 1 to 5 are looked up through accountsOf, and just their
 * pictures are kept here. find brings both kinds into one shape and refuses an id that neither
 * has. Changes to stored accounts go through write, those to the others through copy, and the
 * detail call reads the screenshots of both from pictures.
 */
import type { Answers, Call } from '../../answers'
import type { PlatformId } from '../../world/accounts'
import { refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { id, int, text, words } from '../../takes'
import { perWorld } from '../../world/world'
import { accountsOf } from '../people/accounts'

const QQ = 6
const WEIBO = 7
/** An account that the traffic business stores itself. */
interface OwnAccount { account_id: string, platform: number, unique_id: string, nick_name: string, avatar: string, fans_count: string, company: number }
/**
 * Each world gets its own copies, which matters because write changes these objects in place.
 */
const ownAccounts = perWorld((): OwnAccount[] => [
  { account_id: '90001', platform: QQ, unique_id: '10086123', nick_name: '橙子书摘', avatar: '', fans_count: '0', company: 601 },
  { account_id: '90002', platform: WEIBO, unique_id: 'chengzi-reads', nick_name: '橙子深夜读书会会长兼唯一会员', avatar: '', fans_count: '2310', company: 601 },
])
/** Pictures of the homepages, by platform and account; for accounts stored by other services also the avatars. */
const pictures = perWorld(() => new Map<string, { snap?: string, avatar?: string }>())

/** The platform ids in the rest of the back end. */
const platforms: Record<number, PlatformId> = { 1: 8, 2: 1, 3: 13, 4: 11, 5: 12 }

/**
 * Has to match the keys that write and copy store under, platform before account_id, as in
 * "6:90001"; otherwise the detail call finds no screenshot.
 */
const keyOf = ({ number, text }: Call) => `${number('platform')}:${text('account_id')}`

/**
 * A stored account is returned as the very object in ownAccounts, not as a copy. Updating and
 * deleting depend on that: write assigns to it, and indexOf looks for the same object. Accounts
 * from accountsOf come back as a new object on each call.
 */
function find(call: Call) {
  const [platform, id] = [call.number('platform'), call.text('account_id')]
  // An account of another company is treated as if it didn't exist.
  const own = ownAccounts(call.world).find(account => account.account_id === id && account.platform === platform && account.company === call.user.company_id)
  // Platform 1 is addressed by the uid, the others by their numeric id, which is compared as text.
  // A platform outside the table gives undefined and so ends in the refusal.
  const kept = platforms[platform] && accountsOf(call, platforms[platform]).find(account => (platform === 1 ? account.uid : String(account.id)) === id)
  return own ?? (kept
    ? { account_id: id, platform, unique_id: kept.uid, nick_name: kept.nickname, avatar: pictures(call.world).get(keyOf(call))?.avatar ?? avatarOf(kept.nickname), fans_count: String(kept.followers) }
    : refuse(404, '账号不存在'))
}

/**
 * Without a nick_name just the screenshot changes. With one, the avatar is replaced even by an
 * empty text, while an empty follower_count keeps the old number.
 */
function write(call: Call, account: OwnAccount): void {
  const { text } = call
  // A new screenshot may come alone, without the names.
  if (text('nick_name'))
    Object.assign(account, { nick_name: text('nick_name'), avatar: text('avatar_url'), fans_count: text('follower_count') || account.fans_count })
  // This replaces the whole entry. No avatar is lost by it, since stored accounts carry theirs in
  // the account itself.
  pictures(call.world).set(`${account.platform}:${account.account_id}`, { snap: text('snap') })
}

/** Copies the pictures of an account that another service stores; fields that weren't sent stay. */
function copy({ has, text, world }: Call, key: string): void {
  const known = pictures(world)
  // A snap that was sent empty clears the old one, but an empty avatar_url leaves the avatar
  // alone. Spreading false or an empty text adds no field.
  known.set(key, { ...known.get(key), ...has('snap') && { snap: text('snap') }, ...text('avatar_url') && { avatar: text('avatar_url') } })
}

// --- What they take --------------------------------------------------------------------------
const account = { platform: int, 'nick_name?': words, 'avatar_url?': text, 'snap?': text }
const ownAccount = { ...account, 'follower_count?': text }
/**
 * The follower_count is accepted as a number here but not stored: find takes the followers from
 * accountsOf.
 */
const keptElsewhere = { ...account, 'follower_count?': int }

export default {
  'POST /api/monetize_traffic/v1/promote/get_account_list': takes({ page_method: 2, page: int, page_size: int, platform: [6, 7], 'q?': words }, call => call.page(ownAccounts(call.world)
    .filter(({ company, platform, nick_name, unique_id }) => company === call.user.company_id && platform === call.number('platform') && (nick_name + unique_id).includes(call.text('q'))))),
  'POST /api/monetize_traffic/v1/promote/get_account_detail': takes({ platform: int, account_id: id }, (call) => {
    const account = find(call)
    return { ...account, company_base: { company_id: call.user.company_id }, fans_count_str: account.fans_count, snap: pictures(call.world).get(keyOf(call))?.snap ?? '', is_deleted: false }
  }),
  'POST /api/monetize_traffic/v1/promote/create_promotion_account': takes({ ...ownAccount, unique_id: words }, (call) => {
    const account = { account_id: String(90_001 + ownAccounts(call.world).length), platform: call.number('platform'), unique_id: call.text('unique_id'), nick_name: '', avatar: '', fans_count: '0', company: call.user.company_id }
    // The company isn't compared, so an unique_id is taken for a platform as soon as one company
    // has it. The lines below count on refuse not returning.
    if (ownAccounts(call.world).some(({ unique_id, platform }) => unique_id === account.unique_id && platform === account.platform))
      refuse(6, '账号已存在')
    write(call, account)
    ownAccounts(call.world).push(account)
  }),
  'PUT /api/monetize_traffic/v1/promote/update_promotion_account': takes({ ...ownAccount, account_id: id }, call => write(call, find(call) as OwnAccount)),
  'DELETE /api/monetize_traffic/v1/promote/delete_promotion_account': takes({ platform: int, account_id: id }, (call) => {
    const all = ownAccounts(call.world)
    all.splice(all.indexOf(find(call) as OwnAccount), 1)
  }),
  'PUT /api/monetize_traffic/v1/promote/sync_account': takes({ ...keptElsewhere, account_id: id }, (call) => {
    // Called just for its refusal, so that no pictures are kept for an account that doesn't exist.
    find(call)
    copy(call, keyOf(call))
  }),
  'POST /api/monetize_traffic/v1/promote/sync_created_account': takes({ ...keptElsewhere, unique_id: words }, (call) => {
    const platform = platforms[call.number('platform')]
    // The sender knows the account by its uid, so the id for the key is looked up first. If there
    // is no such account, the call succeeds without storing anything.
    const created = platform && accountsOf(call, platform).find(({ uid }) => uid === call.text('unique_id'))
    if (created)
      copy(call, `${call.number('platform')}:${created.id}`)
  }),
  'DELETE /api/monetize_traffic/v1/promote/clear_account': takes({ platform: int, account_id: text }, () => null),
} satisfies Answers
