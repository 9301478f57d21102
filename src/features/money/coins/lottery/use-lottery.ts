import type { DrawOption } from './prizes'
import type { LotteryActivity, LotteryDrawType } from '@/trade/coins/points'
import { computed, onScopeDispose, shallowReactive, shallowRef } from 'vue'
import { getLotteryActivity } from '@/trade/coins/points'
import { drawOptions, wheelPrizes } from './prizes'

const MOST_ACTIVITIES = 2

/** The open lotteries, the chosen one, and how often a press draws in each. */
export function useLottery() {
  const activities = shallowRef<LotteryActivity[]>([])
  const chosenId = shallowRef('')
  const loading = shallowRef(false)
  /** By activity. */
  const chosenTypes = shallowReactive(new Map<string, LotteryDrawType>())
  let question = 0

  const activity = computed(() => activities.value.find(({ id }) => id === chosenId.value) ?? activities.value[0])
  const options = computed(() => drawOptions(activity.value?.draw_options))
  const option = computed(() => options.value.find(({ drawType }) => drawType === chosenTypes.get(activity.value!.id)) ?? options.value[0])

  async function load(): Promise<void> {
    const mine = ++question
    loading.value = true
    const found = await getLotteryActivity().catch(() => undefined)
    if (mine !== question)
      return
    activities.value = found?.activity_list.filter(({ id }) => id).slice(0, MOST_ACTIVITIES) ?? []
    loading.value = false
  }
  onScopeDispose(() => question++)

  return {
    activities,
    activity,
    options,
    option,
    prizes: computed(() => wheelPrizes(activity.value?.prize_list)),
    loading,
    load,
    choose(id: string) {
      chosenId.value = id
    },
    chooseOption({ drawType }: DrawOption) {
      chosenTypes.set(activity.value!.id, drawType)
    },
  }
}
