/*
 * Holds the rules of the lottery wheel without any request or page state. Prizes from the back end
 * become exactly six slots, a draw result is matched against those slots, and an angle is worked
 * out that stops at the chosen one. Draw options, the daily limit and the banners of other winners
 * are prepared here too. Missing or unknown data is replaced by defaults, so the wheel can be
 * drawn before an answer arrives.
 */
import type { LotteryDrawResult } from './api'
import type { LotteryActivity } from '@/trade/coins/points'
import { LotteryDrawType } from '@/trade/coins/points'

/**
 * The numbers are the prize_type codes of the back end, starting at 1. Zero is therefore free to
 * mean "not given" in wonPrize.
 */
export enum LotteryPrizeType { Virtual = 1, Physical, Cash, Point }

export interface WheelPrize {
  id: string
  name: string
  /** Shown when there is no picture. */
  logoText: string
  desc: string
  /**
   * Already checked by prizeTypeOf, so an unknown code has become Physical.
   */
  type: LotteryPrizeType
  image: string
}

export interface WonPrize extends WheelPrize {
  /**
   * Empty when the answer names no record.
   */
  drawRecordId: string
}

/**
 * Built by drawOptions, which guarantees a price of at least 0 and at least one draw.
 */
export interface DrawOption { drawType: LotteryDrawType, label: string, costGold: number, drawCount: number }

export const prizeTypeOf = (type: unknown): LotteryPrizeType =>
  [1, 2, 3, 4].includes(Number(type)) ? Number(type) : LotteryPrizeType.Physical

/** These prizes are handed over by the customer service. */
export const needsCustomer = ({ type }: Pick<WheelPrize, 'type'>): boolean =>
  type === LotteryPrizeType.Virtual || type === LotteryPrizeType.Physical

/**
 * Spreading splits by code point, so an emoji made of a surrogate pair is not cut in half.
 * "IPhone17" gives "IP", and an empty name gives the general word for a prize.
 */
export const logoTextOf = (name: string): string => [...name].slice(0, 2).join('') || '奖品'

// --- The wheel --------------------------------------------------------------------------------

export const SLOTS = 6

const fallback = (id: string, name: string, logoText: string, type: LotteryPrizeType): WheelPrize =>
  ({ id, name, logoText, type, desc: '', image: '' })
/** Fill the slots for which the back end has no prize. */
const defaultLotteryPrizes = [
  fallback('iphone_17', 'IPhone17', '手机', LotteryPrizeType.Physical),
  fallback('red_packet_5', '5元红包', '红包', LotteryPrizeType.Cash),
  fallback('blind_box', '周边盲盒', '盲盒', LotteryPrizeType.Physical),
  fallback('point_20', '20金币', '金币', LotteryPrizeType.Point),
  fallback('vip_month', '剪映VIP卡', 'VIP', LotteryPrizeType.Virtual),
  fallback('point_10', '10金币', '金币', LotteryPrizeType.Point),
]

/**
 * The default value covers a missing list, which then yields six default prizes.
 */
export function wheelPrizes(prizes: LotteryActivity['prize_list'] = []): WheelPrize[] {
  // Prizes beyond the sixth are ignored. Missing ids and names are numbered from 1, so the second
  // slot becomes prize_2.
  const given = prizes.slice(0, SLOTS).map(({ id, name, intro = '', type, image = '' }, place): WheelPrize => ({
    id: id || `prize_${place + 1}`,
    name: name || `奖品${place + 1}`,
    logoText: logoTextOf(name ?? ''),
    desc: intro,
    type: prizeTypeOf(type),
    image,
  }))
  // The defaults continue at the same place instead of starting over: after two prizes, the third
  // to sixth defaults follow. That table needs as many entries as there are slots, or the wheel
  // would have gaps.
  return [...given, ...defaultLotteryPrizes.slice(given.length)]
}

/** The angle that turns the wheel five more times and stops with this slot at the pointer. */
export function turnTo(slot: number, from: number): number {
  const step = 360 / SLOTS
  // Rounding `from` up to whole turns removes the angle of the last stop, so earlier draws do not
  // shift the result. Half a step aims at the middle of a slot. For slot 1 from 0 this is 1800 +
  // 30 - 60 = 1770.
  const target = 360 * Math.ceil(from / 360) + 1800 + step / 2 - slot * step
  return target > from + 360 ? target : target + 360
}

/** The prize that was won, from the answer and the known prizes. */
export function wonPrize(result: LotteryDrawResult, pool: WheelPrize[]): WonPrize {
  // The pool must not be empty, because its first prize stands in for an unknown id; the result of
  // wheelPrizes meets this.
  const known = pool.find(({ id }) => id === result.prize_id) ?? pool[0]!
  return {
    id: result.prize_id || known.id,
    name: result.prize_name || known.name,
    logoText: known.logoText,
    desc: result.prize_intro ?? '',
    type: result.prize_type ? prizeTypeOf(result.prize_type) : known.type,
    image: result.prize_image || known.image,
    drawRecordId: result.draw_record_id ?? '',
  }
}

// --- Draw options and prices ------------------------------------------------------------------

const drawTypeLabels: [LotteryDrawType, string][] = [
  [LotteryDrawType.Single, '单抽'],
  [LotteryDrawType.Five, '五连抽'],
  [LotteryDrawType.Ten, '十连抽'],
]

/**
 * Walking through the label table instead of the given options fixes the order to single, five,
 * ten and leaves out types without a label.
 */
export function drawOptions(options: LotteryActivity['draw_options'] = []): DrawOption[] {
  // A price of 0 is valid and means a free draw, but an option with 0 draws is dropped.
  return drawTypeLabels.flatMap(([drawType, label]) => options
    .filter(option => option.draw_type === drawType && option.cost_gold >= 0 && option.draw_count > 0)
    .map(option => ({ drawType, label, costGold: option.cost_gold, drawCount: option.draw_count })))
}

/**
 * While the activity or the option is unknown the answer is true, so missing data does not look
 * like a used-up limit. Otherwise the remaining draws must cover the whole press: 3 left are too
 * few for ten.
 */
export function hasDrawsLeft(activity: LotteryActivity | undefined, option: DrawOption | undefined): boolean {
  return !activity || !option || activity.daily_draw_limit === 0 || activity.remaining_draw_count >= option.drawCount
}

// --- Other winners ----------------------------------------------------------------------------

/** 张三丰 → 张***丰 */
export function maskedName(name: string): string {
  // Counted by code point, so the first and last letters stay whole characters.
  const letters = [...name]
  return letters.length < 2 ? '***' : `${letters[0]}***${letters.length > 2 ? letters.at(-1) : ''}`
}

/**
 * Shown when there are no winners to report. The stars are part of these texts; the names do not
 * go through maskedName.
 */
const defaultWinnerBanners = [['随时', '尊享VIP月卡'], ['好运', '周边盲盒'], ['开心', '20金币']]
  .map(([name, prize]) => ({ text: `恭喜用户*${name}*抽到奖品【${prize}】`, image: '' }))

/**
 * Nicknames are masked here, so the page receives finished texts without the full name.
 */
export function winnerBanners(wins: LotteryActivity['win_record_list'] = []): { text: string, image: string }[] {
  const banners = wins.map(({ user_nickname, prize_name, prize_image }) =>
    ({ text: `恭喜用户${maskedName(user_nickname)}抽到奖品【${prize_name}】`, image: prize_image }))
  return banners.length ? banners : defaultWinnerBanners
}
