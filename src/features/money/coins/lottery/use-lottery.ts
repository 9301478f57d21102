import type { DrawOption } from './prizes'
import type { LotteryDrawType } from '@/trade/coins/points'
import { computed, shallowReactive, shallowRef } from 'vue'
import { getLotteryActivity } from '@/trade/coins/points'
import { useLatestAnswer } from '@/ui/loading/latest-answer'
import { drawOptions, wheelPrizes } from './prizes'

const MOST_ACTIVITIES = 2

/** The open lotteries, the chosen one, and the chosen number of draws in each. */
export function useLottery() {
  const { answer, failure, busy: loading, reload: load } = useLatestAnswer(() => getLotteryActivity())
  /** Empty after a failure, because the lotteries may have ended. */
  const activities = computed(() => failure.value ? [] : answer.value?.activity_list.filter(({ id }) => id).slice(0, MOST_ACTIVITIES) ?? [])
  const chosenId = shallowRef('')
  /** By activity. */
  const chosenTypes = shallowReactive(new Map<string, LotteryDrawType>())

  const activity = computed(() => activities.value.find(({ id }) => id === chosenId.value) ?? activities.value[0])
  const options = computed(() => drawOptions(activity.value?.draw_options))
  const option = computed(() => options.value.find(({ drawType }) => drawType === chosenTypes.get(activity.value!.id)) ?? options.value[0])

  return {
    activities,
    activity,
    options,
    option,
    prizes: computed(() => wheelPrizes(activity.value?.prize_list)),
    loading,
    failure,
    /** False while nobody knows whether there is a lottery. */
    isKnown: computed(() => !!answer.value && !failure.value),
    load,
    choose(id: string) {
      chosenId.value = id
    },
    chooseOption({ drawType }: DrawOption) {
      chosenTypes.set(activity.value!.id, drawType)
    },
  }
}
