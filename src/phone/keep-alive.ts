import { isNative, isNativeIos } from './native'

/** Android ends apps that work in the background, unless they ask to be spared; iOS knows no such thing. */
let isSetUp = false

async function setUp(): Promise<void> {
  const { VelquarinKeepLive: service } = await import('./native-plugins')
  const register = async () => {
    await service.register()
    if (!(await service.isIgnoringBatteryOptimizations()).ignoring)
      await service.requestIgnoreBatteryOptimizations()
  }
  await service.setWakeLock({ type: 1, tag: 'keeptag' })
  await service.setAutoStartEnable({ enabled: true })
  await service.addListener('timer', () => void service.acquire({ ms: 1000 }))
  await service.onStartCSystemTimer({ seconds: 3 })
  if (!(await service.checkAppNotification()).allowed)
    await service.onOpenNotificationSetting()
  await register()
  await service.wifilock()
}

/** Asks to go on working while the app isn't in front, or gives that up. Never rejects: the work goes on as long as it may. */
export async function keepAlive(wanted: boolean): Promise<void> {
  if (!isNative || isNativeIos)
    return
  try {
    if (isSetUp) {
      const { VelquarinKeepLive: service } = await import('./native-plugins')
      await (wanted ? service.restart() : service.unregister())
    }
    else if (wanted) {
      isSetUp = true
      await setUp()
    }
  }
  catch (reason) {
    console.debug('the app can\'t be kept alive', reason)
  }
}
