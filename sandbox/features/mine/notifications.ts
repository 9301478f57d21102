import type { Answers, Call } from '../../answers'
import { perWorld } from '../../world/world'

const defaults = {
  burst_open: 1,
  burst_threshold: 5,
  perf_open: 1,
  perf_freq: 2,
  daily_report_open: 1,
  week_open: 1,
  sample_open: 1,
  recommend_task_new_arrival_open: 0,
  activityv2_open: 1,
  campaign_activity_open: 0,
  point_shopping_new_arrival_open: 0,
  store_open: 1,
  point_exchange_reminder_open: 0,
  silent_open: 1,
  silent_start: 22,
  silent_end: 8,
  auto_commission_open: 0,
  goods_identify_open: 1,
}
const settings = perWorld(() => new Map<number, typeof defaults>())
const settingsOf = ({ world, user }: Call) => settings(world).get(user.id) ?? defaults

/** Keeps whatever settings a request names. */
function change(call: Call) {
  const named = (Object.keys(defaults) as (keyof typeof defaults)[]).filter(name => call.text(name))
  settings(call.world).set(call.user.id, { ...settingsOf(call), ...Object.fromEntries(named.map(name => [name, call.number(name)])) })
  return {}
}

export default {
  'GET /zevo/api/v1/push_setting/info': settingsOf,
  'POST /zevo/api/v1/push_setting/open_burst': change,
  'POST /zevo/api/v1/push_setting/burst_threshold_setting': change,
  'POST /zevo/api/v1/push_setting/open_perf': change,
  'POST /zevo/api/v1/push_setting/perf_freq_setting': change,
  'POST /zevo/api/v1/push_setting/open_daily_report': change,
  'POST /zevo/api/v1/push_setting/open_sample': change,
  'POST /zevo/api/v1/push_setting/open_recommend_task_new_arrival': change,
  'POST /zevo/api/v1/push_setting/open_activityv2': change,
  'POST /zevo/api/v1/push_setting/open_campaign_activity': change,
  'POST /zevo/api/v1/push_setting/open_point_shopping_new_arrival': change,
  'POST /zevo/api/v1/push_setting/open_point_exchange_reminder': change,
  'POST /zevo/api/v1/push_setting/open_auto_commission': change,
  'POST /zevo/api/v1/push_setting/open_goods_identify': change,
  'POST /zevo/api/v1/push_setting/silent_open': change,
  'POST /zevo/api/v1/push_setting/silent_setting': change,
  'POST /api/user/v1/push_setting/set_store_open': change,
} satisfies Answers
