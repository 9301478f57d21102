import { execSync } from 'node:child_process'
import { copyFileSync, existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'
import process from 'node:process'
import { build, loadEnv } from 'vite'
import { placePictures } from './native/pictures.ts'
import { completePackages } from './native/swift-packages.ts'
import { warnOfHosts } from './needed-hosts.ts'

/*
 * Builds the web files and puts them into the phone's native project, which it makes when there is none:
 * `npm run android`, `npm run ios`. The projects are generated; what they need beyond Capacitor stands here.
 */

// The build and capacitor.config.ts find the settings there.
Object.assign(process.env, loadEnv('production', process.cwd(), ['VITE_', 'APP_ID', 'WECHAT_']))
const { APP_ID = '', WECHAT_MOBILE_APP_ID: wechatAppId, WECHAT_UNIVERSAL_LINK: universalLink, VITE_PUSH: hasPush, VITE_H5_PAGE_BASE_URL: webPages } = process.env
const appId = APP_ID || 'app.velquarin'

/** Puts `text` in the place of `at`, unless the file has `known` already: changes by hand stay. */
interface Edit { known: string, at: string, text: string }

/** Adds a line to an element, by the lines that end it. */
const add = (end: string, known: string, line: string): Edit => ({ known, at: `\n${end}`, text: `\n${/^ */.exec(end)![0]}    ${line}\n${end}` })

function edit(file: string, edits: Edit[]): void {
  let content = readFileSync(file, 'utf8')
  for (const { known, at, text } of edits) {
    if (content.includes(known))
      continue
    if (!content.includes(at))
      throw new Error(`${file} has no ${at}, in whose place ${text} belongs`)
    content = content.replaceAll(at, () => text)
  }
  writeFileSync(file, content)
}

function write(file: string, content: string): void {
  mkdirSync(dirname(file), { recursive: true })
  writeFileSync(file, content)
}

const sourceOf = (name: string) => readFileSync(new URL(`native/${name}`, import.meta.url), 'utf8')

/** Lets the app call the operator's framed pages; Java and Swift write such texts as JSON does. */
const withPageLink = (source: string) => source
  .replace('%origin%', JSON.stringify(webPages ? new URL(webPages).origin : ''))
  .replace('%link%', () => JSON.stringify(sourceOf('web-page-link.js')))

// --- Android ----------------------------------------------------------------------------------

const androidPermissions = [
  'CAMERA',
  'ACCESS_COARSE_LOCATION',
  'ACCESS_FINE_LOCATION',
  'POST_NOTIFICATIONS',
  // Slices are loaded and cut while another app is in front.
  'FOREGROUND_SERVICE',
  'FOREGROUND_SERVICE_DATA_SYNC',
  'WAKE_LOCK',
  'REQUEST_IGNORE_BATTERY_OPTIMIZATIONS',
]

const service = 'io.capawesome.capacitorjs.plugins.foregroundservice'
const androidComponents = [
  ['.wxapi.WXEntryActivity', `<activity android:name=".wxapi.WXEntryActivity" android:exported="true" android:launchMode="singleTask" android:taskAffinity="${appId}" android:theme="@android:style/Theme.Translucent.NoTitleBar" />`],
  [`${service}.AndroidForegroundService`, `<service android:name="${service}.AndroidForegroundService" android:exported="false" android:foregroundServiceType="dataSync" />`],
  [`${service}.NotificationActionBroadcastReceiver`, `<receiver android:name="${service}.NotificationActionBroadcastReceiver" android:exported="false" />`],
  ['default_notification_icon', '<meta-data android:name="com.google.firebase.messaging.default_notification_icon" android:resource="@drawable/ic_notification" />'],
] as const

/** The plugin keeps WeChat's SDK to itself, but the app's activity is made of both. */
function wechatSdk(): string {
  const sdk = /com\.tencent\.mm\.opensdk:[^"]+/.exec(readFileSync('node_modules/@capgo/capacitor-wechat/android/build.gradle', 'utf8'))
  if (!sdk)
    throw new Error('The WeChat plugin no longer names the SDK that it is built on')
  return sdk[0]
}

function finishAndroid(): void {
  const main = 'android/app/src/main'
  edit(`${main}/AndroidManifest.xml`, [
    { known: 'android:dataExtractionRules', at: 'android:allowBackup="true"', text: 'android:allowBackup="false"\n        android:dataExtractionRules="@xml/data_extraction_rules"' },
    // Without it, Android 10 and older don't say how high the keyboard stands.
    { known: 'android:windowSoftInputMode', at: '            android:name=".MainActivity"\n', text: '            android:name=".MainActivity"\n            android:windowSoftInputMode="adjustResize"\n' },
    // Uploads cross the bridge as a text, which is in memory several times over: a video needs more than an app usually gets.
    { known: 'android:largeHeap', at: '    <application\n', text: '    <application\n        android:largeHeap="true"\n' },
    ...androidComponents.map(([known, xml]) => add('    </application>', known, xml)),
    // Who swipes the app away ends its work, and the notification that tells of it.
    { known: 'android:stopWithTask', at: 'android:foregroundServiceType="dataSync"', text: 'android:foregroundServiceType="dataSync" android:stopWithTask="true"' },
    ...androidPermissions.map(name => add('</manifest>', `"android.permission.${name}"`, `<uses-permission android:name="android.permission.${name}" />`)),
    // Without it Android hides that WeChat is installed.
    add('</manifest>', '"com.tencent.mm"', '<queries><package android:name="com.tencent.mm" /></queries>'),
  ])
  // Older web views end where the phone's bars begin. What is seen there is light, like the pages, in dark mode too.
  const splash = '<item name="android:background">@drawable/splash</item>'
  edit(`${main}/res/values/styles.xml`, [
    { known: 'Theme.AppCompat.Light.NoActionBar', at: 'Theme.AppCompat.DayNight.NoActionBar', text: 'Theme.AppCompat.Light.NoActionBar' },
    { known: 'windowSplashScreenBackground', at: splash, text: `${splash}\n        <item name="windowSplashScreenBackground">#ffffff</item>` },
  ])
  write(`${main}/res/xml/data_extraction_rules.xml`, sourceOf('data_extraction_rules.xml'))
  write(`${main}/res/drawable/ic_notification.xml`, sourceOf('ic_notification.xml'))
  write(`${main}/java/${appId.replaceAll('.', '/')}/MainActivity.java`, withPageLink(sourceOf('MainActivity.java').replace('%package%', appId)))
  const capacitor = '    implementation project(\':capacitor-android\')'
  edit('android/app/build.gradle', [
    { known: 'androidx.webkit', at: capacitor, text: `    implementation "androidx.webkit:webkit:$androidxWebkitVersion"\n${capacitor}` },
    { known: 'com.tencent.mm.opensdk', at: capacitor, text: `    implementation "${wechatSdk()}"\n${capacitor}` },
  ])
  write(`${main}/java/${appId.replaceAll('.', '/')}/wxapi/WXEntryActivity.java`, sourceOf('WXEntryActivity.java').replace('%package%', appId))
  // Asked for a token without this file, the push service ends the app.
  if (hasPush)
    copyFileSync('google-services.json', 'android/app/google-services.json')
}

// --- iOS --------------------------------------------------------------------------------------

/** iOS shows these texts when it asks the person. */
const iosPurposes = {
  NSCameraUsageDescription: '使用相机拍摄照片/视频，用于拍摄身份证完成商家认证，或实时拍摄商品素材、上传头像或发布内容',
  NSMicrophoneUsageDescription: '用于拍摄带声音的视频素材',
  NSPhotoLibraryUsageDescription: '允许访问相册选择商品图片/视频，用于发布带货内容、商家案例展示、上传头像',
  NSPhotoLibraryAddUsageDescription: '用于将生成的海报、素材图片和视频保存到您的相册',
  NSLocationWhenInUseUsageDescription: '用于查找您所在城市的本地生活商品',
  // Nobody is asked for it, but Apple wants a reason wherever a plugin could.
  NSLocationAlwaysAndWhenInUseUsageDescription: '用于查找您所在城市的本地生活商品',
}

const strings = (texts: string[]) => `<array>${texts.map(text => `<string>${text}</string>`).join('')}</array>`

const hasEntitlements = Boolean(hasPush || universalLink)

const NO_ENTITLEMENTS = '<?xml version="1.0" encoding="UTF-8"?>\n<plist version="1.0">\n<dict>\n</dict>\n</plist>\n'

/** Adds to a list of the file, and to what was entered there in Xcode, unless the file has `known` already. */
function addToList(file: string, name: string, items: string, known = items): void {
  const key = `<key>${name}</key>`
  // Xcode writes an empty list as one tag.
  write(file, readFileSync(file, 'utf8').replace(new RegExp(`(${key}\\s*)<array/>`), '$1<array>\n</array>'))
  const list = new RegExp(`${key}\\s*<array>`).exec(readFileSync(file, 'utf8'))?.[0] ?? `${key}<array>`
  edit(file, [add('</dict>\n</plist>', key, `${list}</array>`), { known, at: list, text: list + items }])
}

/** Adds what the app may do to what was chosen in Xcode. */
function addEntitlements(file: string): void {
  // Xcode writes what is empty as one tag.
  write(file, (existsSync(file) ? readFileSync(file, 'utf8') : NO_ENTITLEMENTS).replace('<dict/>', '<dict>\n</dict>'))
  if (hasPush)
    edit(file, [add('</dict>\n</plist>', '<key>aps-environment</key>', '<key>aps-environment</key><string>development</string>')])
  if (universalLink)
    addToList(file, 'com.apple.developer.associated-domains', `<string>applinks:${new URL(universalLink).host}</string>`)
}

function finishIos(): void {
  completePackages()
  const app = 'ios/App/App'
  const region = '<key>CFBundleDevelopmentRegion</key>\n\t<string>'
  edit(`${app}/Info.plist`, [
    // The system's own words in the app, like those of the photo picker, follow the languages that it names.
    { known: '<key>CFBundleLocalizations</key>', at: `${region}en</string>`, text: `${region}zh-Hans</string>\n\t<key>CFBundleLocalizations</key>\n\t${strings(['zh-Hans'])}` },
    ...Object.entries(iosPurposes).map(([key, text]) => add('</dict>\n</plist>', `<key>${key}</key>`, `<key>${key}</key><string>${text}</string>`)),
  ])
  addToList(`${app}/Info.plist`, 'LSApplicationQueriesSchemes', '<string>weixin</string><string>weixinULAPI</string><string>weixinURLParamsAPI</string>', 'weixinULAPI')
  if (wechatAppId)
    addToList(`${app}/Info.plist`, 'CFBundleURLTypes', `<dict><key>CFBundleURLName</key><string>weixin</string><key>CFBundleURLSchemes</key>${strings([wechatAppId])}</dict>`, `<string>${wechatAppId}</string>`)
  edit(`${app}/SceneDelegate.swift`, [
    { known: 'AppViewController', at: 'CAPBridgeViewController', text: 'AppViewController' },
    // The WeChat plugin listens for whole activities, of which Capacitor passes on the address alone.
    {
      known: 'capacitorContinueUserActivity',
      at: '        SceneDelegateProxy.shared.scene(scene, continue:',
      text: '        NotificationCenter.default.post(name: Notification.Name("capacitorContinueUserActivity"), object: ["userActivity": userActivity])\n        SceneDelegateProxy.shared.scene(scene, continue:',
    },
  ])
  edit(`${app}/AppDelegate.swift`, [{
    known: 'capacitorDidRegisterForRemoteNotifications',
    at: '    func applicationWillResignActive(',
    text: `    func application(_ application: UIApplication, didRegisterForRemoteNotificationsWithDeviceToken deviceToken: Data) {
        NotificationCenter.default.post(name: .capacitorDidRegisterForRemoteNotifications, object: deviceToken)
    }

    func application(_ application: UIApplication, didFailToRegisterForRemoteNotificationsWithError error: Error) {
        NotificationCenter.default.post(name: .capacitorDidFailToRegisterForRemoteNotifications, object: error)
    }

    func applicationWillResignActive(`,
  }])

  write(`${app}/AppViewController.swift`, withPageLink(sourceOf('AppViewController.swift')))
  write(`${app}/PrivacyInfo.xcprivacy`, sourceOf('PrivacyInfo.xcprivacy'))
  if (hasEntitlements)
    addEntitlements(`${app}/App.entitlements`)

  const project = 'ios/App/App.xcodeproj/project.pbxproj'
  const plist = 'INFOPLIST_FILE = App/Info.plist;'
  const lines = readFileSync(project, 'utf8').split('\n')
  /** Wherever the project names the one file, it has to name the other. */
  const nameBeside = (file: string, other: string) => lines.filter(line => line.includes(file)).map((line) => {
    const added = line.replaceAll(file, other).replace('folder.assetcatalog', 'text.xml').replaceAll('504EC30', '504EC3A')
    return { known: added, at: line, text: `${line}\n${added}` }
  })
  edit(project, [
    ...nameBeside('AppDelegate.swift', 'AppViewController.swift'),
    ...nameBeside('Assets.xcassets', 'PrivacyInfo.xcprivacy'),
    // WeChat's SDK is a static library, of which the linker else leaves out a part.
    { known: 'OTHER_LDFLAGS', at: plist, text: `${plist}\n\t\t\t\tOTHER_LDFLAGS = "$(inherited) -ObjC";` },
    ...hasEntitlements ? [{ known: 'CODE_SIGN_ENTITLEMENTS', at: plist, text: `CODE_SIGN_ENTITLEMENTS = App/App.entitlements;\n\t\t\t\t${plist}` }] : [],
  ])
}

// ----------------------------------------------------------------------------------------------

const platforms = {
  android: {
    finish: finishAndroid,
    isOld: () => readFileSync('android/variables.gradle', 'utf8').includes('compileSdkVersion = 35'),
    isOfThisApp: () => ['namespace', 'applicationId'].every(key => new RegExp(`${key}[ =]+["']${appId}["']`).test(readFileSync('android/app/build.gradle', 'utf8'))),
    next: 'Open that folder in Android Studio, which brings the Android SDK, and run the app from there.',
  },
  ios: {
    finish: finishIos,
    isOld: () => !existsSync('ios/App/App/SceneDelegate.swift'),
    isOfThisApp: () => new RegExp(`PRODUCT_BUNDLE_IDENTIFIER = "?${appId}"?;`).test(readFileSync('ios/App/App.xcodeproj/project.pbxproj', 'utf8')),
    next: 'Open ios/App/App.xcodeproj in Xcode, which only a Mac has, and run the app from there.',
  },
}

/** Capacitor's own tool needs Node.js 22; where the machine's is older, npm brings a newer one, and keeps it. */
function findNode(): string {
  const { arch, execPath, platform, versions } = process
  if (Number.parseInt(versions.node) >= 22)
    return `"${execPath}"`
  const system = `${platform.replace('win32', 'win')}-${arch}`
  return `npx --yes --package ${system === 'darwin-arm64' ? 'node-bin' : 'node'}-${system}@24 -- node`
}

const name = process.argv[2]
if (name !== 'android' && name !== 'ios')
  throw new Error('Say which phone: android or ios')
warnOfHosts(process.env)
if (hasPush && name === 'android' && !existsSync('google-services.json'))
  throw new Error('VITE_PUSH is set, but google-services.json is missing: see .env.example')
const exists = existsSync(name)
const { finish, isOld, isOfThisApp, next } = platforms[name]
const startAnew = 'Move it away, run this again, and take over what you had changed by hand.'
if (exists && isOld())
  throw new Error(`The project in ${name}/ was made for Capacitor 7. ${startAnew}`)
// The id stands in many places of a project, also in the names of its folders.
if (exists && !isOfThisApp())
  throw new Error(`The project in ${name}/ was made for another APP_ID than ${appId}. ${startAnew}`)
await build()
// Adding a project fills it as well.
execSync(`${findNode()} node_modules/@capacitor/cli/bin/capacitor ${exists ? 'sync' : 'add'} ${name}`, { stdio: 'inherit' })
finish()
placePictures(name, !exists)
console.log(`\nThe project in ${name}/ is up to date. ${next}`)
// By now the first warning has long scrolled away.
warnOfHosts(process.env)
