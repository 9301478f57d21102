/*
 * Holds the rules of the pallet form, from reading a pallet to building the body that saves it.
 * `createPalletForm` makes the form, `toggleOption` changes its conditions in place, and
 * `cleanPrice` and `cleanRate` tidy typed limits. `objectionTo` should have returned undefined
 * before `palletDraft` is sent. Conditions use -1 for unset, limits an empty text.
 */
import type { PalletOption } from './api'
import type { Read, Reader } from '@/core/requests/answer'
import { typedBound } from '@/core/figures/text'
import { key, listOf, record, text } from '@/core/requests/answer'

/** The groups of options in the form. In a group without `field`, each option sets its own field. */
export const optionGroups = [
  { title: 'velquarin严选', group: 'velquarin_strict' },
  { title: '7日销量', group: 'order_num_7d', field: 'order_num_7d' },
  { title: '7日关联达人', group: 'kol_num_7d', field: 'kol_num_7d' },
  { title: '7日浏览量', group: 'view_num_7d', field: 'view_num_7d' },
  { title: '服务保障', group: 'service_guarantee' },
  { title: '商品体验分', group: 'shop_product_score', field: 'shop_product_score' },
  { title: '7日出单率', group: 'issue_rate_7d', field: 'issue_rate_7d' },
  { title: '寄样粉丝门槛', group: 'fans_threshold', field: 'fans_threshold' },
  { title: '寄样销量门槛', group: 'sales_threshold', field: 'sales_threshold' },
]

/**
 * Also goes to the back end as it is, since `palletDraft` passes conditions on unchanged.
 */
const NO_CONDITION = -1
const condition: Reader<string | number> = value => value === undefined || value === null ? NO_CONDITION : key(value)
/**
 * The keys also decide which fields `toggleOption` may set: an option whose field isn't listed
 * here is ignored.
 */
const conditions = {
  is_sample: condition,
  is_material: condition,
  order_num_7d: condition,
  kol_num_7d: condition,
  view_num_7d: condition,
  issue_rate_7d: condition,
  has_douin_goods_tag: condition,
  has_anxin_buy_tag: condition,
  has_brand_tag: condition,
  has_sxt_tag: condition,
  shop_product_score: condition,
  fans_threshold: condition,
  sales_threshold: condition,
}
type ConditionName = keyof typeof conditions

/** Reads a pallet into the form; missing conditions are unset. Limits are texts, as in their fields. */
export const createPalletForm = record({
  pallet_name: text,
  category_id: listOf(record({ id: key, cate_name: text, children: listOf(key) })),
  min_price: text,
  max_price: text,
  min_commission_rate: text,
  max_commission_rate: text,
  ...conditions,
})
type PalletForm = Read<typeof createPalletForm>

const isCondition = (name: string): name is ConditionName => name in conditions
/**
 * Compares as texts, because a value can be a number on one side and a text on the other: 5001
 * equals '5001'.
 */
const same = (a: unknown, b: unknown) => String(a) === String(b)

export const isChosen = (form: PalletForm, field: string, value: PalletOption['value']): boolean => isCondition(field) && same(form[field], value)

/** Sets an option, or removes it if it is already set. */
export function toggleOption(form: PalletForm, field: string, value: PalletOption['value']): void {
  if (isCondition(field))
    form[field] = isChosen(form, field, value) ? NO_CONDITION : value
}

/** Keeps at most two decimals and drops the rest of the input. */
export function cleanPrice(typed: string): string {
  // Cuts instead of rounding: '12.345' becomes '12.34'. `Number` then drops needless zeros, so
  // '12.50' becomes '12.5'. A '0' is kept, as a non-empty text is truthy.
  const [digits] = /^\d+(?:\.\d{1,2})?/.exec(typedBound(typed)) ?? []
  return digits ? String(Number(digits)) : ''
}
/**
 * Whole percents up to 100: '12.5' gives '12' and '150' gives '100'.
 */
export const cleanRate = (typed: string): string => {
  const [digits] = /^\d+/.exec(typedBound(typed)) ?? []
  return digits ? String(Math.min(Number(digits), 100)) : ''
}

/**
 * An empty limit is open and never conflicts. The numbers are compared, because as texts '9' would
 * be above '10'.
 */
const isAbove = (least: string, most: string) => least !== '' && most !== '' && Number(least) > Number(most)

/** The reason why the pallet can't be saved; undefined if it can. */
export function objectionTo(form: PalletForm): string | undefined {
  if (!form.pallet_name.trim())
    return '请输入货盘名称'
  if (!form.category_id.length)
    return '请选择推荐商品类目'
  if (isAbove(form.min_price, form.max_price))
    return '最低价格不能大于最高价格'
  if (isAbove(form.min_commission_rate, form.max_commission_rate))
    return '最低佣金率不能大于最高佣金率'
}

/**
 * Without the check, `Number('')` would turn an open limit into 0.
 */
const bound = (typed: string) => typed === '' ? '' : Number(typed)
/**
 * Whatever isn't named here lands in `config` through the rest, including fields added to the form
 * later. `cate_name` is left out of the categories.
 */
export function palletDraft({ pallet_name, category_id, min_price, max_price, min_commission_rate, max_commission_rate, ...conditions }: PalletForm) {
  return { pallet_name, config: {
    category_id: category_id.map(({ id, children }) => ({ id, children })),
    min_price: bound(min_price),
    max_price: bound(max_price),
    min_commission_rate: bound(min_commission_rate),
    max_commission_rate: bound(max_commission_rate),
    ...conditions,
  } }
}
