/*
 * Checks that removeAll sends ids in batches of a hundred and leaves a batch that failed in the
 * caller's own array, so that a second call with the same array starts again at id 100.
 */
import { expect, test, vi } from 'vitest'
import { removeFromWhiteList } from '../api'
import { removeAll } from './removal'

vi.mock('../api', () => ({ removeFromWhiteList: vi.fn() }))

test('a removal that failed halfway continues with the remaining products', async () => {
  const send = vi.mocked(removeFromWhiteList).mockResolvedValueOnce({}).mockRejectedValueOnce(new Error('busy'))
  const ids = Array.from({ length: 250 }, (_, index) => index)
  await expect(removeAll(ids, true)).rejects.toThrow('busy')
  await removeAll(ids, false)
  expect(send.mock.calls.map(([{ id, allow_auto_whitelist }]) => [id[0], id.length, allow_auto_whitelist]))
    .toEqual([[0, 100, true], [100, 100, true], [100, 100, false], [200, 50, false]])
})
