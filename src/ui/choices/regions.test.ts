/*
 * Checks that each wheel lists only what lies below the region chosen above it, and that a code it
 * lacks gives way to its first region.
 */
import { expect, test } from 'vitest'
import { codesAbove, regionWheels } from './regions'

/**
 * Codes nest by prefix: 33 is the province, 3301 its city, 330106 a county of that city.
 */
const areas = {
  province_list: { 110000: '北京市', 330000: '浙江省' },
  city_list: { 110100: '北京市', 330100: '杭州市', 330200: '宁波市' },
  county_list: { 110101: '东城区', 330106: '西湖区', 330203: '海曙区' },
}
const chosenFor = (codes: string[], count = 3) => regionWheels(areas, codes, count).chosen.map(({ name }) => name)

test('the wheels\' first positions', () => {
  expect(chosenFor(codesAbove('330203'))).toEqual(['浙江省', '宁波市', '海曙区'])
  // With two wheels the third code goes unused.
  expect(chosenFor(codesAbove(330100), 2)).toEqual(['浙江省', '杭州市'])
  expect(chosenFor(codesAbove(''))).toEqual(['北京市', '北京市', '东城区'])
  expect(chosenFor(codesAbove('990101'))).toEqual(['北京市', '北京市', '东城区'])
})

test('another province shows its own cities, starting with the first', () => {
  const { wheels } = regionWheels(areas, ['330000', '110100', '110101'], 3)
  expect(wheels[1]!.map(({ name }) => name)).toEqual(['杭州市', '宁波市'])
  // 110100 isn't among the cities under 33, so 330100 is taken, and the counties follow from that
  // instead of from the given code.
  expect(chosenFor(['330000', '110100', '110101'])).toEqual(['浙江省', '杭州市', '西湖区'])
})

test('a missing list leaves its wheel empty', () => {
  // Without a chosen city there is nothing for counties to lie below.
  expect(regionWheels({ province_list: areas.province_list }, [], 3).wheels.map(wheel => wheel.length)).toEqual([2, 0, 0])
})
