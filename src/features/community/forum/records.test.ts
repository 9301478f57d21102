/*
 * Feeds small objects in the back end's form to the mapping functions and checks what the app
 * reads from them. The cases cover missing fields, flags sent as numbers, review states and ids of
 * mixed types. The rest checks the fields of a reply, the title of a shared post and the id in a
 * scanned code.
 */
import { expect, test } from 'vitest'
import { replyFields } from './comments/comment-draft'
import { mapCommunityComment, mapCommunityPost } from './records'
import { idFromCode } from './scanned-code'
import { communityShareTitle } from './share/share'

const post = (sent: object) => mapCommunityPost({ share_code: 'c', ...sent })

test('a post with almost no data can be shown', () => {
  expect(mapCommunityPost({ id: 'c' })).toMatchObject({ shareCode: 'c', title: '', text: '', images: [], topics: [], tag: undefined, circle: undefined, liked: false, likes: 0 })
})

test.each([
  ['the value 2 means no', { is_liked: 2 }, { liked: false }],
  ['a circle with the id 0 means none', { circle: { id: '0' } }, { circle: undefined }],
  ['a long article has a text without HTML', { content_type: 2, content: '<p>a</p>', plain_content: 'a' }, { isArticle: true, text: 'a' }],
  ['a refused post', { audit_status: 3 }, { auditStatus: 'failed' }],
  ['an unknown review state counts as published', { audit_status: 7 }, { auditStatus: '' }],
])('%s', (_what, sent, read) => {
  expect(post(sent)).toMatchObject(read)
})

// A topic without the field counts as online, just like 0 and 1.
test.each([[undefined, true], [0, true], [1, true], [2, false]])('a topic with is_show %s is online: %s', (is_show, isOnline) => {
  expect(post({ topics: [{ id: 1, is_show }] }).topics[0]!.is_show).toBe(isOnline)
})

// Both ids are 5 when a reply answers the first comment, so no name is given; 5 and 6 mean that it
// answers another reply.
test.each([
  ['the head of the thread', { parent_id: 5, reply_comment_id: 5 }, undefined],
  ['another reply', { parent_id: 5, reply_comment_id: 6 }, '小满'],
])('a reply to %s names: %s', (_what, ids, name) => {
  expect(mapCommunityComment({ id: 7, ...ids, reply_company_base_info: { name: '小满' } }).replyToUser?.name).toBe(name)
})

test('a reply sends the ids of the comment unchanged, as numbers or texts', () => {
  // The company id has 20 digits, more than a JavaScript number can hold exactly, so it must stay
  // a text.
  const comment = mapCommunityComment({ id: 51, company_base_info: { users_id: 7006, company_id: '12345678901234567890' } })
  expect(replyFields({ comment })).toEqual({ parent_comment_id: 51, reply_comment_id: 51, reply_company_id: '12345678901234567890', reply_user_id: 7006 })
})

test('without a count from the back end, the loaded replies are counted', () => {
  expect(mapCommunityComment({ id: 1, list: [{ id: 2 }, { id: 3 }] }).replyCount).toBe(2)
})

// Blanks at the ends go, a line break becomes a space, and a text of 40 characters is cut to 30.
test.each([
  ['标题', '内容', '标题'],
  ['', ' 你好\n[[emoji:emoji-01-smile]]  ', '你好 [表情]'],
  ['', '长'.repeat(40), '长'.repeat(30)],
  ['', '', '来velquarin社区，聊实操、学经验'],
])('"%s" with "%s" is shared as "%s"', (title, text, shared) => {
  expect(communityShareTitle({ title, text })).toBe(shared)
})

// An escaped semicolon is decoded before the split; a broken escape such as %E4%A gives an empty
// id instead of an error.
test.each([
  ['t;42', '42'],
  ['t%3B42', '42'],
  ['p;42', ''],
  ['%E4%A', ''],
  [undefined, ''],
])('the code "%s" names topic "%s"', (scene, id) => {
  expect(idFromCode(scene, 't')).toBe(id)
})
