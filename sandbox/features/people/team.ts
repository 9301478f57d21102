/*
 * Manages a company's members, groups, roles and invitations, and serves the pictures of the team
 * guide. Most routes start from managed, which refuses users without the team permission and gives
 * the members and groups of the caller's company, with lookups on them. Its arrays are new on each
 * call but hold the world's own objects, so changing a member or group found there changes the
 * world. Deleting a group, by contrast, has to replace the list in the world itself. Mistakes in a
 * form are returned through objectTo with a readable message, while other failures go through
 * refuse.
 */
import type { Answers, Call } from '../../answers'
import type { Group } from '../../world/company'
import type { Person } from '../../world/people'
import { open, refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { flag, id, idOrNone, int, num, text, words } from '../../takes'
import { companyName, roleOf, roles } from '../../world/company'
import { founder } from '../../world/people'
import { randomOf } from '../../world/random'
import { DAY } from '../../world/time'
import { perWorld } from '../../world/world'

const FOUNDER = '公司负责人'
const MANAGES_TEAM = 3
const DEEPEST = 5
/** The role of users whose invitation names none. */
const ROLE_OF_INVITED = 3
/**
 * The index is the permission's number, so the first entry only fills place 0. MANAGES_TEAM, 3, is
 * thus 团队管理.
 */
const permissionNames = ['', '全部数据', '选品权限', '团队管理', '权限管理']

const moods = ['晴天', '半夏', '南风', '小满', '青柠', '初雪', '暖阳', '山野', '海盐', '白桃', '星河', '麦田', '晚风', '薄荷', '落日', '奶茶', '银杏', '清晨', '橘子', '松果']
const trades = ['选品', '开箱', '探店', '好物', '直播间', '剪辑', '穿搭', '小厨房', '测评', '日记', '杂货铺', '生活馆']
/**
 * Group ids to pick from. 11 and 13 are listed twice and so come up more often than the others.
 */
const joining = [11, 11, 12, 13, 13, 14, 15, 16, 17, 18]

/** Members who never log in. They exist only here, to make the lists as long as those of large companies. */
const crowdOf = perWorld(() => {
  // The fields of the founder are copied first and then overridden, so the crowd belongs to the
  // founder's company. Ids run from 200001 to 202400. The second chance is drawn only if the first
  // fails, so about 2% lead a team, 58.8% (60% of the other 98%) are 运营专员 and the rest 员工.
  const random = randomOf('team')
  return Array.from({ length: 2400 }, (_, index): Person => ({
    ...founder,
    id: 200_001 + index,
    nickname: `${random.pick(moods)}${random.pick(trades)}${String(index + 1).padStart(4, '0')}`,
    phone: String(13_900_000_001 + index),
    role_name: random.chance(0.02) ? '运营组长' : random.chance(0.6) ? '运营专员' : '员工',
    group_id: random.pick(joining),
  }))
})

/**
 * The gate and the common view of the management routes. Calling it is what checks the permission,
 * so a route that changes the team must call it, directly or through wrongGroup, before it writes.
 */
function managed(call: Call) {
  const { world, user } = call
  if (!roleOf(user).permissions.includes(MANAGES_TEAM))
    refuse(403, '您无此权限')
  // Real people come first, so they head the lists before the crowd. Deleted members are left out
  // here, and thereby from counts, searches and lookups alike.
  const members = [...world.people, ...crowdOf(world)].filter(person => person.company_id === user.company_id && !person.is_delete)
  const groups = world.groups.filter(group => group.company === user.company_id)
  const groupWith = (id: number) => groups.find(group => group.id === id)
  /** The path from the top group to this one. */
  const pathTo = (id: number): Group[] => {
    // Climbs by parent until no group is found, which is how parent 0 ends the path. If group 7
    // lies in group 3 and 3 is at the top, the result is [3, 7]. An unknown id gives an empty
    // path. Parents must never form a circle, or this wouldn't end.
    const group = groupWith(id)
    return group ? [...pathTo(group.parent), group] : []
  }
  return { members, groups, groupWith, pathTo, memberWith: (id: number) => members.find(member => member.id === id) }
}

/** Refuses with a text about the wrong field, as this API's usual refusals contain no readable text. */
const objectTo = (message: string) => Response.json({ code: 422, http: 422, message, data: null }, { status: 422 })

function treeOf(call: Call) {
  const { members, groups, groupWith, pathTo } = managed(call)
  // Each member counts for every group on their path, so a group's number includes its subgroups:
  // 2 members in a group and 5 in its child make 7 and 5.
  const counts = new Map<number, number>()
  for (const member of members)
    pathTo(member.group_id).forEach(({ id }) => counts.set(id, (counts.get(id) ?? 0) + 1))
  const named = groups.filter(group => group.name.includes(call.text('name')))
  // The groups above a match are kept too, as the tree is built from the top and couldn't reach
  // the match without them. With no name to search for, every group matches.
  const shown = new Set(named.flatMap(group => pathTo(group.id)))
  // Builds one level and calls itself for the next. The set holds group objects, which works
  // because all of them come from the same call of managed.
  const below = (parent: number): object[] => groups.filter(group => group.parent === parent && shown.has(group)).map(group => ({
    id: group.id,
    name: group.name,
    gid: parent,
    gname: groupWith(parent)?.name ?? '',
    group_user_id: group.leader || '',
    member_count: counts.get(group.id) ?? 0,
    children: below(group.id),
  }))
  return { list: below(0) }
}

/**
 * The reason why a group can't be saved, or undefined if it can. Create and update share it: a
 * non-zero id means an existing group, otherwise the parent is checked.
 */
function wrongGroup(call: Call): string | undefined {
  const { groups, groupWith, pathTo } = managed(call)
  const name = call.text('name')
  if (!name || name.length > 15)
    return '分组名称应为1至15个字'
  // The group's own id is exempt, so saving it with its name unchanged isn't taken for a
  // duplicate.
  if (groups.some(group => group.name === name && group.id !== call.number('id')))
    return '该分组已存在'
  // Ends here for an existing group, since update changes only name and leader and the depth stays
  // as it was.
  if (call.number('id'))
    return groupWith(call.number('id')) ? undefined : '分组不存在'
  if (!groupWith(call.number('parent_id')))
    return '所属分组不存在'
  // The path of the parent has as many groups as its level. A parent on level 4 can take a child
  // on level 5; one on level 5 can't.
  return pathTo(call.number('parent_id')).length < DEEPEST ? undefined : '分组最多5层'
}

/**
 * Each pair becomes one picture, numbered in this order. The texts go into the SVG as they are, so
 * a new one with < or & would have to be escaped.
 */
const guide = [
  ['一个团队，一本账', '成员、分组、角色都在一处管理'],
  ['邀请成员', '扫码或点开卡片，就能加入公司'],
  ['分组最多五级', '按业务分组，人员调动随时调整'],
  ['每组都有上级', '上级看得到整组的订单和收益'],
  ['角色决定权限', '谁能选品，谁能管理，一目了然'],
  ['数据各看各的', '个人、小组、全部，三种数据范围'],
  ['佣金按比例可见', '可见多少，由公司说了算'],
  ['人再多也找得到', '按昵称搜索，按分组筛选'],
].map(([title, text], index) => {
  // Four colours for eight pictures, so the fifth starts again with the first.
  const ink = ['#5b83e8', '#e8925b', '#4fa877', '#8d78dc'][index % 4]
  // Three rows, each fainter and 92 lower than the one before. The indent grows with the row in
  // two out of three pictures: index 2 puts its last row at 110 + 2 * 2 * 36 = 254.
  const rows = [0, 1, 2].map(row => `<g transform="translate(${110 + (index % 3) * row * 36} ${270 + row * 92})"><circle cx="30" cy="30" r="30" fill="${ink}" opacity="${1 - row * 0.25}"/><rect x="84" y="8" width="${300 - row * 50}" height="18" rx="9" fill="#1f2329" opacity=".7"/><rect x="84" y="38" width="${180 + row * 30}" height="14" rx="7" fill="#1f2329" opacity=".25"/></g>`).join('')
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 750 600" width="750" height="600" font-family="PingFang SC,Noto Sans CJK SC,Microsoft YaHei,sans-serif"><rect width="750" height="600" fill="${ink}" opacity=".12"/><text x="60" y="108" font-size="48" font-weight="700" fill="#1f2329">${title}</text><text x="60" y="166" font-size="28" fill="#4e545d">${text}</text><rect x="60" y="230" width="630" height="320" rx="24" fill="#fff"/>${rows}</svg>`
})
/**
 * The paths end in .png but the content is SVG, so the content type must say so for browsers to
 * draw it. Numbering starts at 1.
 */
const guidePictures: Answers = Object.fromEntries(guide.map((picture, index) => [
  `GET /images/team-guide/${index + 1}.png`,
  open(() => new Response(picture, { headers: { 'content-type': 'image/svg+xml' } })),
]))

export default {
  ...guidePictures,

  'GET /api/user/v2/company/get_company_info': ({ world, user }) => ({
    avatar: avatarOf(companyName(world, user.company_id)),
    company_name: companyName(world, user.company_id),
    user_name: world.people.find(person => person.company_id === user.company_id && person.role_name === FOUNDER)?.nickname,
  }),

  'POST /api/user/v2/user/user_management_list': takes({ 'cursor?': text, pageSize: int, page: int, 'word_q?': words, page_method: 2, 'group_id?': id }, (call) => {
    const { members, groups, pathTo } = managed(call)
    // Choosing a group also lists the members of the groups below it, because the whole path of
    // each member is searched.
    const wanted = call.number('group_id')
    const found = members.filter(({ nickname, group_id }) =>
      nickname.includes(call.text('word_q')) && (!wanted || pathTo(group_id).some(({ id }) => id === wanted)))
    // Filtered before paging, so the total counts all matches and not just those of this page.
    const { list, total } = call.page(found)
    // For identity_type the founder's role comes before leading a group, and everyone else gets 1.
    // is_founder uses 1 for yes and 2 for no. The group path reads from the top down, as in
    // "A->B".
    return {
      total,
      list: list.map(({ id, nickname, role_name, group_id }) => ({
        id,
        nickname,
        avatar: avatarOf(nickname),
        identity_type: role_name === FOUNDER ? 3 : groups.some(({ leader }) => leader === id) ? 2 : 1,
        is_founder: role_name === FOUNDER ? 1 : 2,
        role_info: { role_name },
        group_info: { group_name: pathTo(group_id).at(-1)?.name, group_path: pathTo(group_id).map(({ name }) => name).join('->') },
      })),
    }
  }),

  /** 1: members who may lead a group; 2: members who operate accounts. */
  'GET /api/user/v2/user/list_user_filter': takes({ type: [1, 2] }, ({ world, user, number }) => ({
    list: [...world.people, ...number('type') === 1 ? crowdOf(world) : []]
      .filter(person => person.company_id === user.company_id && !person.is_delete && (number('type') !== 1 || roleOf(person).account_role > 1))
      .map(({ id, nickname, username, role_name }) => ({ user_id: id, nickname, username, role_name, avatar: avatarOf(nickname) })),
  })),

  'GET /api/user/v2/user/get_info': takes({ user_id: id }, (call) => {
    const { id, phone, nickname, group_id, role_name } = managed(call).memberWith(call.number('user_id')) ?? refuse(404, '员工不存在')
    // People store only the name of their role, so its id is found by that name, and is undefined
    // if no role has it.
    return { user_id: id, phone, nickname, group_id, role_name, role_id: roles.find(role => role.role_name === role_name)?.role_id }
  }),

  'POST /api/user/v2/user/update': takes({ phone: text, user_id: id, nickname: words, role_id: id, group_id: idOrNone, role_name: text }, (call) => {
    const { memberWith, groupWith } = managed(call)
    const member = memberWith(call.number('user_id')) ?? refuse(404, '员工不存在')
    // The role is found by the id sent, and its own name is what gets stored below; the role_name
    // of the request isn't relied on.
    const role = roles.find(({ role_id }) => role_id === call.number('role_id'))
    const nickname = call.text('nickname')
    // objectTo only builds a response, so it must be returned to stop the handler. All checks come
    // before the single write, so a rejected form changes nothing.
    if (!nickname || nickname.length > 20)
      return objectTo('员工昵称应为1至20个字')
    if (!groupWith(call.number('group_id')))
      return objectTo('分组不存在')
    // The founder's role can't be given to anyone here, just as list_role_filter doesn't offer it.
    if (!role || role.role_name === FOUNDER)
      return objectTo('角色不存在')
    Object.assign(member, { nickname, group_id: call.number('group_id'), role_name: role.role_name })
  }),

  'POST /zevo/api/v1/user/delete': takes({ id }, (call) => {
    const member = managed(call).memberWith(call.number('id')) ?? refuse(404, '员工不存在')
    // Neither the founder nor the caller can be removed, so a company keeps its founder and nobody
    // deletes themselves.
    if (member.role_name === FOUNDER || member.id === call.user.id)
      refuse(5601, '不能删除该员工')
    // The person stays in the list and is only marked, which is what managed and the login lookups
    // check.
    member.is_delete = true
    // Leader 0 means none. Without this the groups would go on naming a member whom no lookup
    // finds.
    call.world.groups.filter(group => group.leader === member.id).forEach(group => group.leader = 0)
  }),

  'GET /api/user/v2/role/list_role_filter': () => ({
    list: roles.filter(role => role.role_name !== FOUNDER).map(({ permissions, ...role }) => ({
      ...role,
      permission_list: permissions.map(permission => permissionNames[permission]),
    })),
  }),

  'GET /api/user/v2/group/list_tree_group': takes({ 'name?': words }, treeOf),
  'GET /api/user/v2/group/check_name': takes({ name: words }, call => ({ exist: managed(call).groups.some(group => group.name === call.text('name')) })),

  'POST /api/user/v2/group/create': takes({ 'id?': id, name: words, 'group_user_id?': id, parent_id: idOrNone }, (call) => {
    // This also checks the permission, as wrongGroup starts with managed.
    const wrong = wrongGroup(call)
    if (wrong)
      return objectTo(wrong)
    // The id is one above the highest of all companies, so ids stay unique across the world. The
    // group joins the caller's company.
    call.world.groups.push({
      id: Math.max(...call.world.groups.map(group => group.id)) + 1,
      company: call.user.company_id,
      name: call.text('name'),
      parent: call.number('parent_id'),
      leader: call.number('group_user_id'),
    })
  }),

  'POST /api/user/v2/group/update': takes({ id, name: words, 'group_user_id?': id, 'parent_id?': idOrNone, 'gname?': words }, (call) => {
    const wrong = wrongGroup(call)
    if (wrong)
      return objectTo(wrong)
    // wrongGroup has already found a group with this id, hence the "!". The object is the world's
    // own, so the change lasts.
    Object.assign(managed(call).groupWith(call.number('id'))!, { name: call.text('name'), leader: call.number('group_user_id') })
  }),

  'POST /api/user/v2/group/delete': takes({ id }, (call) => {
    const { members, pathTo } = managed(call)
    const id = call.number('id')
    // Groups below must go first; otherwise their parent would vanish, and their paths would break
    // off there.
    if (call.world.groups.some(group => group.parent === id))
      return objectTo('请先删除该分组的下级分组')
    // The last group on the path is the member's own, so only direct members block the deletion.
    if (members.some(member => pathTo(member.group_id).at(-1)?.id === id))
      return objectTo('该分组还有员工，请先移到其他分组')
    call.world.groups = call.world.groups.filter(group => group.id !== id)
  }),

  'GET /zevo/api/v1/user/get_invite_code': takes({ 'group_id?': idOrNone, 'role_id?': idOrNone }, (call) => {
    const { groupWith } = managed(call)
    const group = call.number('group_id')
    // Without a role, the invited person gets role 3, which must pass the same check as a chosen
    // one.
    const role = call.number('role_id') || ROLE_OF_INVITED
    // Group 0 means that the invitation names none, so only other ids are looked up.
    if (group && !groupWith(group))
      refuse(5602, '分组不存在')
    if (!roles.some(({ role_id }) => role_id === role))
      refuse(5603, '角色不存在')
    const { world, user } = call
    // The running number is in base 36 with at least four places. For company 1 with 35
    // invitations so far, the next is 36, written "10", and the code is "T10010".
    const code = `T${user.company_id}${(world.invitations.size + 1).toString(36).padStart(4, '0').toUpperCase()}`
    // Stored under the code with everything needed to place the newcomer: company, inviter, group
    // and role. It expires three days from now.
    world.invitations.set(code, { company: user.company_id, user: user.id, group, role, expires: Date.now() + 3 * DAY })
    return { invite_code: code }
  }),

  /** In the demo the address of a poster page already returns a picture. */
  'POST /api/v1/screenshot': takes({ url: text, mime_type: 'png', 'device?': 'mobile_553_457', 'fullPage?': true, 'device_info?': { userAgent: text, viewport: { width: int, height: int, deviceScaleFactor: num, isMobile: flag, hasTouch: flag, isLandscape: flag } } }, open(({ text }) => Response.json({ code: 1000, data: { url: text('url') } }))),
} satisfies Answers
