/*
 * Takes uploads whole or in chunks. A whole file is kept in the world under its name. For chunks,
 * `check_file` must come first: it opens the session that each chunk is noted in, and a chunk
 * without one is refused.
 */
import type { Answers } from '../../answers'
import { open, refuse, takes } from '../../answers'
import { file, id, int, text } from '../../takes'
import { uploadedFiles } from '../../world/uploads'
import { perWorld } from '../../world/world'

/** Files that come in chunks, by their session's key: which chunks are here. */
const sessionsOf = perWorld(() => new Map<string, Set<number>>())

export default {
  'POST /api/user/v1/ali_cloud/upload_file': takes({ file, file_name: text, 'bucket_type?': text }, open(({ world, text, file }) => {
    const uploaded = file('file') ?? refuse(3, '没有文件')
    const name = text('file_name')
    uploadedFiles(world).set(name, uploaded)
    return `/images/uploads/${name}`
  })),
  'GET /api/user/v1/upload/check_file': takes({ file_md5: text }, ({ world, text }) => {
    // The file's MD5 is the session's key and goes back as `upload_id`. A repeated check finds the
    // same set, so after chunks 0 and 1 it answers `[0, 1]` and the upload can go on from there.
    const chunks = sessionsOf(world).get(text('file_md5')) ?? new Set()
    sessionsOf(world).set(text('file_md5'), chunks)
    return { status: 1, final_path: '', upload_id: text('file_md5'), uploaded_chunks: [...chunks] }
  }),
  'POST /api/user/v1/upload/upload_chunk_base64': takes({ upload_id: id, file_md5: text, file_name: text, file_size: int, chunk_size: int, total_chunks: int, chunk_index: int, bucket_type: int, chunk_base64: text }, ({ world, text, number }) =>
    void (sessionsOf(world).get(text('upload_id')) ?? refuse(4, '没有上传会话')).add(number('chunk_index'))),
  'POST /api/user/v1/upload/merge_chunks': takes({ upload_id: id, file_name: text }, ({ text }) => ({ final_path: `/images/uploads/${text('file_name')}` })),
} satisfies Answers
