/*
 * Keeps an uploaded file in its world under the name sent with it and answers an address with that
 * name; a repeated name replaces the earlier file.
 */
import type { Answers } from '../answers'
import { open, refuse } from '../answers'
import { perWorld } from '../world/world'

const filesOf = perWorld(() => new Map<string, File>())

export default {
  'POST /api/user/v1/ali_cloud/upload_file': open(({ world, text, file }) => {
    const uploaded = file('file') ?? refuse(3, '没有文件')
    const name = text('file_name')
    filesOf(world).set(name, uploaded)
    return `/images/uploads/${name}`
  }),
} satisfies Answers
