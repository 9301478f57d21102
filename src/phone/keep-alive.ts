import { isNative, isNativeIos } from './native'

const channel = { id: 'slices', name: '切片下载与剪辑' }
/** Android ends an app whose service is stopped before its notification stands; in ms. */
const STANDING = 1000

/** Unknown at the start: the service outlives the web view that began it. */
let isRunning: boolean | undefined
let isBatteryAsked = false

async function start(): Promise<void> {
  const { ForegroundService, Importance } = await import('@capawesome-team/capacitor-android-foreground-service')
  await ForegroundService.createNotificationChannel({ ...channel, importance: Importance.Low }).catch(() => {}) // unknown to Android 7
  // The service runs without it too, unseen.
  await ForegroundService.requestPermissions()
  await ForegroundService.startForegroundService({
    id: 1,
    title: '正在处理切片',
    body: '下载或剪辑完成后自动停止',
    smallIcon: 'ic_notification',
    notificationChannelId: channel.id,
    silent: true,
  })
  await new Promise(resolve => setTimeout(resolve, STANDING))
  if (isBatteryAsked)
    return
  isBatteryAsked = true
  const { BatteryOptimization } = await import('@capawesome-team/capacitor-android-battery-optimization')
  if ((await BatteryOptimization.isBatteryOptimizationEnabled()).enabled)
    await BatteryOptimization.requestIgnoreBatteryOptimization()
}

async function stop(): Promise<void> {
  const { ForegroundService } = await import('@capawesome-team/capacitor-android-foreground-service')
  await ForegroundService.stopForegroundService()
}

/** One change after the other: a stop must not overtake the start before it. */
let turn = Promise.resolve()

/**
 * Android ends apps that work while another is in front, unless a notification says so; iOS knows no such thing.
 * Never rejects: the work goes on as long as it may.
 */
export async function keepAlive(wanted: boolean): Promise<void> {
  if (!isNative || isNativeIos || wanted === isRunning)
    return
  isRunning = wanted
  turn = turn.then(wanted ? start : stop).catch((reason: unknown) => console.debug('the app can\'t be kept alive', reason))
  await turn
}

/** Ends what an earlier run left behind, whose work ended with it. */
export const endLeftover = (): Promise<void> => isRunning === undefined ? keepAlive(false) : Promise.resolve()
