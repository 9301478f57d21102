import { isNative, isNativeIos } from './native'

const channel = { id: 'slices', name: '切片下载与剪辑' }
/** Android ends the app if the service is stopped before its notification shows; in ms. */
const STANDING = 1000

/** Undefined at the start: a service of an earlier run may still be running. */
let isRunning: boolean | undefined
let isBatteryAsked = false

async function start(): Promise<void> {
  const { ForegroundService, Importance } = await import('@capawesome-team/capacitor-android-foreground-service')
  await ForegroundService.createNotificationChannel({ ...channel, importance: Importance.Low }).catch(() => {}) // not available on Android 7
  // Without the permission the service still runs, but its notification is hidden.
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

/** Runs starts and stops in order, so that a stop never overtakes the start before it. */
let turn = Promise.resolve()

/**
 * Android stops apps that work in the background, unless they show a notification; iOS has no such service. Never
 * rejects: without the notification, the work goes on for as long as the phone allows.
 */
export async function keepAlive(wanted: boolean): Promise<void> {
  if (!isNative || isNativeIos || wanted === isRunning)
    return
  isRunning = wanted
  turn = turn.then(wanted ? start : stop).catch((reason: unknown) => console.debug('the app can\'t be kept alive', reason))
  await turn
}

/** Stops the service of an earlier run, whose work has ended. */
export const endLeftover = (): Promise<void> => isRunning === undefined ? keepAlive(false) : Promise.resolve()
