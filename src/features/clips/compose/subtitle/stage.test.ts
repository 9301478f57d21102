/*
 * Checks the sizes and positions for one window, whose height is 0.84 × 375 × 1280 / 720 = 560.
 */
import { expect, test } from 'vitest'
import { stageFor } from './stage'

test('the back end puts subtitles where the user has dragged them', () => {
  const stage = stageFor({ width: 375, height: 812 })
  expect(stage).toMatchObject({ height: 560, width: 315, scale: 0.4375, box: 40 })
  expect(stage.topOf(993)).toBeCloseTo(394.4, 1)
  // A top of −50 counts as 0, and 40 / 0.4375 rounds to 91.
  expect([stage.subtitleYAt(-50), stage.subtitleYAt(9999), stage.subtitleYAt(stage.topOf(993))]).toEqual([91, 1279, 993])
})
