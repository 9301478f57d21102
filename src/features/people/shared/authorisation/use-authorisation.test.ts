// @vitest-environment jsdom
import type { AuthorisationPlatform, Code, Mode, Verdict } from './platform'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope, nextTick } from 'vue'
import { LoginTokenStore } from '@/core/login/login-token'
import { useAuthorisation } from './use-authorisation'

const yes: Verdict = { is: 'authorised', name: '橙子' }

/** A back end whose answers the test releases one by one. */
function open(asks: AuthorisationPlatform['asks'], lifetime = 60) {
  // Requests are kept in the order in which they were made: `codes[1]` is the second one, and
  // stays pending until the test calls its `answer` or `fail`.
  const codes: { mode: Mode, answer: (code: Code) => void, fail: () => void }[] = []
  const checks: { token: string, answer: (verdict?: Verdict) => void, fail: (failure: unknown) => void }[] = []
  const platform = {
    asks,
    lifetime,
    keepsMode: false,
    fetchCode: (mode: Mode) => new Promise<Code>((answer, fail) => codes.push({ mode, answer, fail: () => fail(new Error('lost')) })),
    check: (token: string) => new Promise<Verdict | undefined>((answer, fail) => checks.push({ token, answer, fail })),
  } as Partial<AuthorisationPlatform> as AuthorisationPlatform
  const heard: string[] = []
  // `useAuthorisation` registers its clean-up with `onScopeDispose`, which needs an active scope
  // when there is no component.
  const scope = effectScope()
  const authorisation = scope.run(() => useAuthorisation(platform, {
    authorised: how => heard.push(how),
    refused: () => heard.push('refused'),
    dead: () => heard.push('dead'),
  }))!
  return { ...authorisation, codes, checks, heard, scope }
}

/**
 * The async variant also lets promise callbacks run. `pass(0)` moves the clock by nothing but
 * delivers the answers given just before.
 */
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)

beforeEach(() => {
  vi.useFakeTimers()
  // Without a saved login the gate is closed and `check` would never reach the platform.
  LoginTokenStore.saveLoginToken('bearer', 'one')
})
afterEach(() => void vi.useRealTimers())

test('an undecided attempt is checked again after two seconds, a finished one never', async () => {
  const { start, codes, checks, heard, panel, outcome } = open('after-answer')
  void start()
  codes[0]!.answer({ token: 'a', address: 'pic' })
  // The first check goes out as soon as the code arrives; in the remaining time no second one may
  // follow.
  await pass(5)
  expect(checks).toHaveLength(1) // the first is still unanswered
  checks[0]!.answer()
  await pass(2)
  expect(checks).toHaveLength(2)
  checks[1]!.answer(yes)
  await pass(10)
  expect([checks.length, heard, panel.value, outcome.value.name]).toEqual([2, ['panel'], 'authorised', '橙子'])
})

test('overlapping checks finish an attempt only once', async () => {
  const { start, codes, checks, heard } = open('every-second')
  void start()
  codes[0]!.answer({ token: 'a', address: 'pic' })
  // With 'every-second' there is no check at the start, so three seconds give exactly three, at 1,
  // 2 and 3 s.
  await pass(3)
  expect(checks).toHaveLength(3)
  // The first answer raises the attempt's number in `drop`; the other two then find that theirs is
  // outdated and are ignored.
  checks.forEach(check => check.answer(yes))
  await pass(3)
  expect([checks.length, heard]).toEqual([3, ['panel']])
})

test('an answer about an old code doesn\'t change the new one', async () => {
  const { start, renew, codes, checks, heard, panel } = open('after-answer')
  void start()
  codes[0]!.answer({ token: 'old', address: 'pic' })
  // Lets the first code arrive and its check go out. Otherwise `renew` would return at once,
  // because a code is still being fetched.
  await nextTick()
  await nextTick()
  void renew()
  codes[1]!.answer({ token: 'new', address: 'pic' })
  await pass(0)
  checks[0]!.answer({ is: 'refused', name: '' })
  await pass(0)
  expect([checks.map(({ token }) => token), heard, panel.value]).toEqual([['old', 'new'], [], 'waiting'])
})

test('changing the mode while a code loads gives a code for the new mode', async () => {
  const { start, choose, codes, code } = open('after-answer')
  void start()
  void choose('link')
  // The second request isn't made while the first is pending; `renew` repeats itself when the
  // answer turns out to be for the wrong mode.
  expect(codes).toHaveLength(1)
  codes[0]!.answer({ token: 'a', address: 'a picture' })
  await pass(0)
  expect([codes.map(({ mode }) => mode), code.value]).toEqual([['qr', 'link'], undefined])
  codes[1]!.answer({ token: 'b', address: 'a link' })
  await pass(0)
  expect(code.value?.address).toBe('a link')
})

test('a code expires and can be renewed; a link doesn\'t expire', async () => {
  const { start, choose, renew, codes, checks, expired } = open('every-second')
  void start()
  codes[0]!.answer({ token: 'a', address: 'pic' })
  // After 59 s one second is left, and a code expires only below 1.
  await pass(59)
  expect(expired.value).toBe(false)
  await pass(30)
  // The 60th tick stops the timer but still makes its last check. The 30 s after it add none.
  expect([expired.value, checks.length]).toEqual([true, 60])
  void renew()
  codes[1]!.answer({ token: 'b', address: 'pic' })
  await pass(1)
  expect([expired.value, checks.length]).toEqual([false, 61])
  void choose('link')
  codes[2]!.answer({ token: 'c', address: 'link' })
  // In the mode `link` the seconds aren't counted down, so 100 more checks join the 61.
  await pass(100)
  expect([expired.value, checks.length]).toEqual([false, 161])
})

// A refusal is recognised in either of two places: the HTTP status, or the code inside `data` when
// the status is 200.
test.each([
  ['a refused login', { statusCode: 401 }],
  ['a deleted user', { statusCode: 200, data: { code: 4002 } }],
])('after %s there are no checks until there is a new login', async (_what, failure) => {
  const { start, codes, checks } = open('after-answer')
  void start()
  codes[0]!.answer({ token: 'a', address: 'pic' })
  await pass(0)
  checks[0]!.fail(failure)
  // The two-second timer keeps running, but each round finds the gate closed and asks nothing.
  // That is why a new login is enough to resume, without a new code.
  await pass(20)
  expect(checks).toHaveLength(1)
  LoginTokenStore.saveLoginToken('bearer', 'two')
  await pass(2)
  expect(checks).toHaveLength(2)
})

test('checks go on after a network failure, but not after the popup has closed', async () => {
  const { start, stop, codes, checks, failed, renew, scope } = open('after-answer')
  void start()
  codes[0]!.fail()
  await pass(0)
  expect(failed.value).toBe(true)
  void renew()
  codes[1]!.answer({ token: 'a', address: 'pic' })
  await pass(0)
  // A plain error carries neither status nor code, so the gate stays open and the next round asks
  // again.
  checks[0]!.fail(new Error('lost'))
  await pass(2)
  expect(checks).toHaveLength(2)
  stop()
  // `stop` has raised the attempt's number, so this late answer can't schedule another check.
  checks[1]!.answer()
  await pass(10)
  expect(checks).toHaveLength(2)
  scope.stop()
})
