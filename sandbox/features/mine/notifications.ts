/*
 * Keeps each user's push settings, separately for each world. The info route reads them and all
 * the other routes go through change, which merges the fields a request names into the current
 * settings. What a route may alter is set by its takes shape, since change itself would accept any
 * name found in defaults.
 */
import type { Answers, Call } from '../../answers'
import { takes } from '../../answers'
import { id, int, text } from '../../takes'
import { perWorld } from '../../world/world'

/**
 * The keys are also the list of names that change looks for, so a setting without an entry here
 * would be ignored when sent.
 */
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
/**
 * Holds complete settings, not just the differences; a user without an entry has not changed
 * anything yet.
 */
const settings = perWorld(() => new Map<number, typeof defaults>())
/**
 * Users without an entry all get the same defaults object, so callers must copy it rather than
 * write to it.
 */
const settingsOf = ({ world, user }: Call) => settings(world).get(user.id) ?? defaults

/** Keeps whatever settings a request names. */
function change(call: Call) {
  // The text is tested, not the number, because "0" is a non-empty string and passes. Testing the
  // number would skip every 0, and a switch could then not be turned off.
  const named = (Object.keys(defaults) as (keyof typeof defaults)[]).filter(name => call.text(name))
  // The later spread wins: a new user who sends burst_open 0 gets that 0 and keeps burst_threshold
  // 5 from the defaults.
  settings(call.world).set(call.user.id, { ...settingsOf(call), ...Object.fromEntries(named.map(name => [name, call.number(name)])) })
  return {}
}

// --- What they take --------------------------------------------------------------------------
const onOff = [0, 1]

/**
 * The default silent_start, 22, is larger than silent_end, 8, so a start above the end is a normal
 * value here.
 */
export default {
  'GET /zevo/api/v1/push_setting/info': settingsOf,
  'POST /zevo/api/v1/push_setting/open_burst': takes({ 'burst_open?': onOff, 'week_open?': onOff }, change),
  'POST /zevo/api/v1/push_setting/burst_threshold_setting': takes({ burst_threshold: [int, text] }, change),
  'POST /zevo/api/v1/push_setting/open_perf': takes({ perf_open: onOff }, change),
  'POST /zevo/api/v1/push_setting/perf_freq_setting': takes({ perf_freq: id }, change),
  'POST /zevo/api/v1/push_setting/open_daily_report': takes({ daily_report_open: onOff }, change),
  'POST /zevo/api/v1/push_setting/open_sample': takes({ sample_open: onOff }, change),
  'POST /zevo/api/v1/push_setting/open_recommend_task_new_arrival': takes({ recommend_task_new_arrival_open: onOff }, change),
  'POST /zevo/api/v1/push_setting/open_activityv2': takes({ activityv2_open: onOff }, change),
  'POST /zevo/api/v1/push_setting/open_campaign_activity': takes({ campaign_activity_open: onOff }, change),
  'POST /zevo/api/v1/push_setting/open_point_shopping_new_arrival': takes({ point_shopping_new_arrival_open: onOff }, change),
  'POST /zevo/api/v1/push_setting/open_point_exchange_reminder': takes({ point_exchange_reminder_open: onOff }, change),
  'POST /zevo/api/v1/push_setting/open_auto_commission': takes({ auto_commission_open: onOff }, change),
  'POST /zevo/api/v1/push_setting/open_goods_identify': takes({ goods_identify_open: onOff }, change),
  'POST /zevo/api/v1/push_setting/silent_open': takes({ silent_open: onOff }, change),
  'POST /zevo/api/v1/push_setting/silent_setting': takes({ silent_start: int, silent_end: int }, change),
  'POST /api/user/v1/push_setting/set_store_open': takes({ store_open: onOff }, change),
} satisfies Answers
