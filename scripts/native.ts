import { execSync } from 'node:child_process'
import { copyFileSync, existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'
import process from 'node:process'
import { build, loadEnv } from 'vite'
import { version } from '../package.json'
import { placePictures } from './native/pictures.ts'
import { completePackages } from './native/swift-packages.ts'
import { warnOfHosts } from './needed-hosts.ts'

/*
 * Builds the web files and copies them into the phone's native project: `npm run android`, `npm run ios`. A missing
 * project is generated; this file adds the settings that it needs beyond Capacitor's own.
 */

// The build and capacitor.config.ts read the settings from there.
Object.assign(process.env, loadEnv('production', process.cwd(), ['VITE_', 'APP_ID', 'WECHAT_']))
const { APP_ID = '', WECHAT_MOBILE_APP_ID: wechatAppId, WECHAT_UNIVERSAL_LINK: universalLink, VITE_PUSH: hasPush, VITE_H5_PAGE_BASE_URL: webPages } = process.env
const appId = APP_ID || 'app.velquarin'

/** Replaces `at` with `text`, unless the file already contains `known`, so that manual changes are kept. */
interface Edit { known: string, at: string, text: string }

/** Adds a line at the end of an XML element; `end` is the end of that element. */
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

/**
 * Writes the app's version and a build number made from it, 10300 for 1.3.0, as stores refuse a number that they know.
 * A higher number that was set by hand is kept.
 */
function setVersion(file: string, versionKey: string, buildKey: string): void {
  const valueOf = (key: string) => new RegExp(`(?<=${key}[ =]+["']?)[\\d.]+`, 'g')
  // Apple's store refuses versions such as 1.3.0-beta.1, so only the three numbers are used.
  const [major = 0, minor = 0, patch = 0] = version.split(/\D/).map(Number)
  const number = major * 10000 + minor * 100 + patch
  write(file, readFileSync(file, 'utf8')
    .replace(valueOf(versionKey), `${major}.${minor}.${patch}`)
    .replace(valueOf(buildKey), old => Number.parseInt(old) < number ? `${number}` : old))
}

const sourceOf = (name: string) => readFileSync(new URL(`native/${name}`, import.meta.url), 'utf8')

/** Inserts the script that lets the app call functions in the operator's pages. Java and Swift accept JSON's form of strings. */
const withPageLink = (source: string) => source
  .replace('%origin%', JSON.stringify(webPages ? new URL(webPages).origin : ''))
  .replace('%link%', () => JSON.stringify(sourceOf('web-page-link.js')))

// --- Android ----------------------------------------------------------------------------------

const androidPermissions = [
  'CAMERA',
  'ACCESS_COARSE_LOCATION',
  'ACCESS_FINE_LOCATION',
  'POST_NOTIFICATIONS',
  // Slices are downloaded and cut while the user is in another app.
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

/** The WeChat plugin hides its SDK from the app, but the app's own activity needs it, too. */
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
    // Without it, Android 10 and older don't report the keyboard's height.
    { known: 'android:windowSoftInputMode', at: '            android:name=".MainActivity"\n', text: '            android:name=".MainActivity"\n            android:windowSoftInputMode="adjustResize"\n' },
    // An upload crosses the bridge as text, with several copies in memory, so a video needs more memory than an app usually gets.
    { known: 'android:largeHeap', at: '    <application\n', text: '    <application\n        android:largeHeap="true"\n' },
    ...androidComponents.map(([known, xml]) => add('    </application>', known, xml)),
    // When the user swipes the app away, its background work and the notification end, too.
    { known: 'android:stopWithTask', at: 'android:foregroundServiceType="dataSync"', text: 'android:foregroundServiceType="dataSync" android:stopWithTask="true"' },
    ...androidPermissions.map(name => add('</manifest>', `"android.permission.${name}"`, `<uses-permission android:name="android.permission.${name}" />`)),
    // Without it, Android doesn't tell the app whether WeChat is installed.
    add('</manifest>', '"com.tencent.mm"', '<queries><package android:name="com.tencent.mm" /></queries>'),
  ])
  // Older web views don't reach behind the phone's bars. This background is visible there; it is light like the pages, even in dark mode.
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
  setVersion('android/app/build.gradle', 'versionName', 'versionCode')
  write(`${main}/java/${appId.replaceAll('.', '/')}/wxapi/WXEntryActivity.java`, sourceOf('WXEntryActivity.java').replace('%package%', appId))
  // Without this file, the push service crashes the app when it is asked for a token.
  if (hasPush)
    copyFileSync('google-services.json', 'android/app/google-services.json')
}

// --- iOS --------------------------------------------------------------------------------------

/** The texts that iOS shows when it asks for a permission. */
const iosPurposes = {
  NSCameraUsageDescription: '使用相机拍摄照片/视频，用于拍摄身份证完成商家认证，或实时拍摄商品素材、上传头像或发布内容',
  NSMicrophoneUsageDescription: '用于拍摄带声音的视频素材',
  NSPhotoLibraryUsageDescription: '允许访问相册选择商品图片/视频，用于发布带货内容、商家案例展示、上传头像',
  NSPhotoLibraryAddUsageDescription: '用于将生成的海报、素材图片和视频保存到您的相册',
  NSLocationWhenInUseUsageDescription: '用于查找您所在城市的本地生活商品',
  // The app never asks for this permission, but Apple requires a text because a plugin could.
  NSLocationAlwaysAndWhenInUseUsageDescription: '用于查找您所在城市的本地生活商品',
}

const strings = (texts: string[]) => `<array>${texts.map(text => `<string>${text}</string>`).join('')}</array>`

const hasEntitlements = Boolean(hasPush || universalLink)

const NO_ENTITLEMENTS = '<?xml version="1.0" encoding="UTF-8"?>\n<plist version="1.0">\n<dict>\n</dict>\n</plist>\n'

/** Adds entries to a list in the file, unless it contains `known` already. Entries made in Xcode are kept. */
function addToList(file: string, name: string, items: string, known = items): void {
  const key = `<key>${name}</key>`
  // Xcode writes an empty list as a single tag.
  write(file, readFileSync(file, 'utf8').replace(new RegExp(`(${key}\\s*)<array/>`), '$1<array>\n</array>'))
  const list = new RegExp(`${key}\\s*<array>`).exec(readFileSync(file, 'utf8'))?.[0] ?? `${key}<array>`
  edit(file, [add('</dict>\n</plist>', key, `${list}</array>`), { known, at: list, text: list + items }])
}

/** Adds the app's entitlements to those that were set in Xcode. */
function addEntitlements(file: string): void {
  // Xcode writes an empty record as a single tag.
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
    // The texts of system dialogs, such as the photo picker, use the languages that are listed here.
    { known: '<key>CFBundleLocalizations</key>', at: `${region}en</string>`, text: `${region}zh-Hans</string>\n\t<key>CFBundleLocalizations</key>\n\t${strings(['zh-Hans'])}` },
    ...Object.entries(iosPurposes).map(([key, text]) => add('</dict>\n</plist>', `<key>${key}</key>`, `<key>${key}</key><string>${text}</string>`)),
  ])
  addToList(`${app}/Info.plist`, 'LSApplicationQueriesSchemes', '<string>weixin</string><string>weixinULAPI</string><string>weixinURLParamsAPI</string>', 'weixinULAPI')
  if (wechatAppId)
    addToList(`${app}/Info.plist`, 'CFBundleURLTypes', `<dict><key>CFBundleURLName</key><string>weixin</string><key>CFBundleURLSchemes</key>${strings([wechatAppId])}</dict>`, `<string>${wechatAppId}</string>`)
  edit(`${app}/SceneDelegate.swift`, [
    { known: 'AppViewController', at: 'CAPBridgeViewController', text: 'AppViewController' },
    // The WeChat plugin needs the whole activity, but Capacitor passes on only its address.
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
  /** Lists the other file in the project wherever the first one is listed. */
  const nameBeside = (file: string, other: string) => lines.filter(line => line.includes(file)).map((line) => {
    const added = line.replaceAll(file, other).replace('folder.assetcatalog', 'text.xml').replaceAll('504EC30', '504EC3A')
    return { known: added, at: line, text: `${line}\n${added}` }
  })
  edit(project, [
    ...nameBeside('AppDelegate.swift', 'AppViewController.swift'),
    ...nameBeside('Assets.xcassets', 'PrivacyInfo.xcprivacy'),
    // WeChat's SDK is a static library. Without this flag, the linker leaves out a part of it.
    { known: 'OTHER_LDFLAGS', at: plist, text: `${plist}\n\t\t\t\tOTHER_LDFLAGS = "$(inherited) -ObjC";` },
    ...hasEntitlements ? [{ known: 'CODE_SIGN_ENTITLEMENTS', at: plist, text: `CODE_SIGN_ENTITLEMENTS = App/App.entitlements;\n\t\t\t\t${plist}` }] : [],
  ])
  setVersion(project, 'MARKETING_VERSION', 'CURRENT_PROJECT_VERSION')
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

/** Capacitor's command-line tool needs Node.js 22. If the installed version is older, npm downloads and keeps a newer one. */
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
// The app's id is in many places of a project, even in folder names.
if (exists && !isOfThisApp())
  throw new Error(`The project in ${name}/ was made for another APP_ID than ${appId}. ${startAnew}`)
await build()
// Adding a project also copies the web files.
execSync(`${findNode()} node_modules/@capacitor/cli/bin/capacitor ${exists ? 'sync' : 'add'} ${name}`, { stdio: 'inherit' })
finish()
placePictures(name, !exists)
console.log(`\nThe project in ${name}/ is up to date. ${next}`)
// Repeated, because the first warning is far above by now.
warnOfHosts(process.env)
