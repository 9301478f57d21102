import { expect, test } from 'vitest'
import { createTurns } from './turns'

test('the third waits for the first two, even if one fails', async () => {
  const inTurn = createTurns(2)
  const ends: ((isWell: boolean) => void)[] = []
  const work = () => new Promise<void>((resolve, reject) => ends.push(isWell => isWell ? resolve() : reject(new Error('failed'))))
  const all = [1, 2, 3, 4].map(() => inTurn(work).then(() => 'well', () => 'badly'))
  await Promise.resolve()
  expect(ends.length).toBe(2)
  ends[1]!(false)
  await expect(all[1]).resolves.toBe('badly')
  await expect.poll(() => ends.length).toBe(3)
  ends[0]!(true)
  await expect.poll(() => ends.length).toBe(4)
  ends.forEach(end => end(true))
  await expect(Promise.all(all)).resolves.toEqual(['well', 'badly', 'well', 'well'])
  await expect(inTurn(() => 'free again')).resolves.toBe('free again')
})
