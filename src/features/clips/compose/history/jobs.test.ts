/*
 * Checks how states are read, how a long list of jobs is asked after in turns, and which rows a
 * job shows. The rows are compared as "title: meta", which covers numbering, state and failure
 * text at once.
 */
import { expect, test } from 'vitest'
import { nextBatch, normalizeComposeJobStatus, normalizeComposeVariantStatus, resultRows } from './jobs'

// PARTIAL_SUCCEEDED matches two patterns; for a job the partial one is tried first, while clips
// don't have it and read a success. Unknown numbers such as 7 are kept, and empty input counts as
// in progress.
test.each([
  ['PARTIAL_SUCCEEDED', 4, 2],
  ['succeeded', 2, 2],
  ['Job_Failed', 3, 3],
  ['QUEUED', 1, 1],
  ['3', 3, 3],
  [7, 7, 7],
  [undefined, 1, 1],
  ['', 1, 1],
])('the state %o is %i of a job and %i of a clip', (given, ofJob, ofClip) => {
  expect(normalizeComposeJobStatus(given)).toBe(ofJob)
  expect(normalizeComposeVariantStatus(given)).toBe(ofClip)
})

// With 45 jobs the start moves on by 20 and wraps around: 40 + 20 = 60, and 60 % 45 = 15. Up to 20
// jobs fit into one request, so it begins at 0 again.
test.each([
  [5, [0, 0, 0]],
  [20, [0, 0, 0]],
  [21, [0, 20, 19, 18]],
  [45, [0, 20, 40, 15, 35, 10, 30, 5]],
])('with %i jobs the requests begin at %o', (count, starts) => {
  const jobs = Array.from({ length: count }, (_, index) => index)
  let offset = 0
  const asked = starts.map(() => {
    const { batch, next } = nextBatch(jobs, offset)
    offset = next
    return batch[0]
  })
  expect(asked).toEqual(starts)
  // An offset beyond the end, as after the list has shrunk, starts again from the first job.
  expect(nextBatch(jobs.slice(0, 3), 20).batch).toEqual([0, 1, 2])
})

const summary = (job: Parameters<typeof resultRows>[0]) => resultRows(job).map(({ title, meta }) => `${title}: ${meta}`)

test('a job shows its clips, with a row for each one that has no data yet', () => {
  expect(summary({ job_name: '夏装', variant_count: 3, failed_count: 1 })).toEqual(['夏装 1: 生成失败', '夏装 2: 生成中', '夏装 3: 生成中'])
  // Two results are listed, and the one without an address has expired. The job has failed, so the
  // other 5 - 2 = 3 clips count as failed although failed_count is missing.
  expect(summary({ job_name: '夏装', status: 3, variant_count: 5, success_count: 2, results: [{ variant_index: 1, video_url: '/a.mp4' }, { variant_index: 2, video_url: '' }] }))
    .toEqual(['夏装 1: 生成成功', '夏装 2: 已过期', '夏装 3: 生成失败', '夏装 4: 生成失败', '夏装 5: 生成失败'])
})

test('the back end\'s reason is shown only when it helps the user', () => {
  const clip = { variant_index: 1, status: 3, video_url: '', cover_url: '', display_name: '', error_code: '', error_msg: '' }
  const short = { job_name: '夏装', error_code: 'ai-compose.job.segments_insufficient', error_msg: '素材太短' }
  // The first clip has no message of its own and takes the job's; the second keeps its own. Both
  // are shown because the job's code is one of those told to users.
  expect(summary({ ...short, variant_items: [clip, { ...clip, variant_index: 2, error_msg: '只有 3 个镜头' }] })).toEqual(['夏装_1: 素材太短', '夏装_2: 只有 3 个镜头'])
  expect(summary({ ...short, error_code: 'E500', variant_items: [clip] })).toEqual(['夏装_1: 生成失败'])
})
