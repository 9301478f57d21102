/*
 * Works out commissions, profit and returns on ad spend. The first two calculators share marginOf,
 * which turns one sale's rates into a gross and a net commission, while the third starts from the
 * value of a whole deal. Parameters are taken as text and read as numbers, and money and ratios
 * pass through round.
 */
import type { Answers, Call } from '../../answers'
import { takes } from '../../answers'
import { int, text } from '../../takes'

/**
 * Keeps two decimals and turns the Infinity or NaN of a division by zero into 0.
 */
const round = (value: number) => Number.isFinite(value) ? Math.round(value * 100) / 100 : 0

/** The profit of one sale, in yuan. */
function marginOf({ number }: Call) {
  const gross = number('price') * number('commission_rate') / 100
  // The platform's cut applies to what is left after returns. A price of 100 at 20% commission is
  // 20 gross; with 10% returns and a 10% cut, 0.9 * 0.9 = 0.81 is kept, so 16.2 net.
  const kept = (1 - number('return_rate') / 100) * (1 - number('platform_commission') / 100)
  return { gross, net: gross * kept }
}

// --- What they take --------------------------------------------------------------------------
const rates = { return_rate: text, platform_commission: text }
const sale = { ...rates, price: text, commission_rate: text }

export default {
  'POST /api/creative_assistant/v1/tools/roi_calculator': takes(sale, (call) => {
    const { gross, net } = marginOf(call)
    return {
      gross_commission: round(gross),
      net_profit_commission: round(net),
      estimated_roi: round(call.number('price') / gross),
      break_even_roi: round(call.number('price') / net),
      tender_price: Object.fromEntries([0.8, 0.9, 1, 1.1, 1.2, 1.3, 1.4, 1.5].map(multiple => [`${multiple.toFixed(1)}Times`, round(net * multiple)])),
    }
  }),
  'POST /api/creative_assistant/v1/tools/quick_calculation': takes({ ...sale, placement_amount: text }, (call) => {
    const { net } = marginOf(call)
    // A part of an order can't be sold, so it rounds up: 500 / 16.2 = 30.9 gives 31 orders.
    const orders = Math.ceil(call.number('placement_amount') / net) || 0
    return { net_profit_commission: round(net), break_even_roi: round(call.number('price') / net), break_even_order: orders, order_amount: round(orders * call.number('price')) }
  }),
  'POST /api/creative_assistant/v1/tools/profit_calculation': takes({ ...rates, ad_spend: text, deal_value: text, influencer_commission_rate: text }, ({ number }) => {
    const kept = number('deal_value') * (1 - number('return_rate') / 100)
    // Both commissions are taken from the same kept value, so their rates add up: 900 kept at 5%
    // and 20% leaves 675 before the ad spend.
    const profit = kept * (1 - number('platform_commission') / 100 - number('influencer_commission_rate') / 100) - number('ad_spend')
    return { profit_amount: round(profit), release_roi: round(number('deal_value') / number('ad_spend')), profit_rate: round(profit / number('deal_value') * 100), break_even_roi: 1.6 }
  }),
  'POST /zevo/api/tools/buried_point_event_for_tool': takes({ event: [1, 2], tool_type: int, result: [1, 2], 'err_reason?': text }, () => null),
} satisfies Answers
