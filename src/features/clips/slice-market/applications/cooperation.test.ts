// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { isUnfinished, movingApplicationOf, openApplicationOf } from './cooperation'

const inStates = (...states: number[]) => states.map(state => ({ state, current_action: 0, application_id: `a${state}` }))

// An `open` or `moving` left out means that no such application may be found. In the row with 10
// and 17, the cooperation unlocks the workbench and is the first open one, but needs no action, so
// 17 is the moving one. State 11 hasn't ended, yet leaves the user nothing to do.
test.each<[string, number[], { isLocked: boolean, open?: number, moving?: number }]>([
  ['nobody has applied', [], { isLocked: false }],
  ['all applications were refused', [3, 9], { isLocked: false }],
  ['one is under review', [3, 1], { isLocked: true, open: 1, moving: 1 }],
  ['one is a running cooperation, one is under review', [10, 17], { isLocked: false, open: 10, moving: 17 }],
  ['one was just bound', [4], { isLocked: false, open: 4, moving: 4 }],
  ['one is being ended', [11], { isLocked: true, open: 11 }],
])('%s', (_, states, { isLocked, open, moving }) => {
  const applications = inStates(...states)
  expect(isUnfinished(applications)).toBe(isLocked)
  expect(openApplicationOf(applications)?.state).toBe(open)
  expect(movingApplicationOf(applications)?.state).toBe(moving)
})
