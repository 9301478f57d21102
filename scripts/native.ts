import { execSync } from 'node:child_process'
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import process from 'node:process'
import { build, loadEnv } from 'vite'

/*
 * Builds the web files and puts them into the phone's native project, which it makes when there is none:
 * `npm run android`, `npm run ios`. The projects are generated; what they need beyond Capacitor stands here.
 */

/** `maxSdk`: newer Android versions have other names for it. */
const androidPermissions: [name: string, maxSdk?: number][] = [
  ['CAMERA'],
  ['READ_MEDIA_IMAGES'],
  ['READ_MEDIA_VIDEO'],
  ['READ_MEDIA_AUDIO'],
  ['READ_MEDIA_VISUAL_USER_SELECTED'],
  ['READ_EXTERNAL_STORAGE', 32],
  ['WRITE_EXTERNAL_STORAGE', 32],
  ['ACCESS_COARSE_LOCATION'],
  ['ACCESS_FINE_LOCATION'],
  ['POST_NOTIFICATIONS'],
]

/** iOS shows these texts when it asks the person. */
const iosPurposes = {
  NSCameraUsageDescription: '使用相机拍摄照片/视频，用于拍摄身份证完成商家认证，或实时拍摄商品素材、上传头像或发布内容',
  NSMicrophoneUsageDescription: '用于拍摄带声音的视频素材',
  NSPhotoLibraryUsageDescription: '允许访问相册选择商品图片/视频，用于发布带货内容、商家案例展示、上传头像',
  NSPhotoLibraryAddUsageDescription: '用于将生成的海报、素材图片和视频保存到您的相册',
  NSLocationWhenInUseUsageDescription: '用于查找您所在城市的本地生活商品',
}

const wechat = { androidPackage: 'com.tencent.mm', iosSchemes: ['weixin', 'weixinULAPI'] }

interface Entry { key: string, xml: string }

const platforms = {
  android: {
    settings: 'android/app/src/main/AndroidManifest.xml',
    end: '</manifest>',
    entries: [
      ...androidPermissions.map(([name, maxSdk]): Entry => ({
        key: `"android.permission.${name}"`,
        xml: `<uses-permission android:name="android.permission.${name}"${maxSdk ? ` android:maxSdkVersion="${maxSdk}"` : ''} />`,
      })),
      // Without it Android hides that WeChat is installed.
      { key: `"${wechat.androidPackage}"`, xml: `<queries><package android:name="${wechat.androidPackage}" /></queries>` },
    ],
    next: 'Open it with `npx cap open android` (Android Studio brings the Android SDK) and run the app from there.',
  },
  ios: {
    settings: 'ios/App/App/Info.plist',
    end: '</dict>\n</plist>',
    entries: [
      ...Object.entries(iosPurposes).map(([key, text]): Entry => ({ key: `<key>${key}</key>`, xml: `<key>${key}</key><string>${text}</string>` })),
      {
        key: '<key>LSApplicationQueriesSchemes</key>',
        xml: `<key>LSApplicationQueriesSchemes</key><array>${wechat.iosSchemes.map(scheme => `<string>${scheme}</string>`).join('')}</array>`,
      },
    ],
    next: process.platform === 'darwin'
      ? 'Open it with `npx cap open ios` and run the app from Xcode.'
      : 'Only a Mac can build it: run `npm run ios` there, with Xcode and CocoaPods installed.',
  },
}

/** Adds what is missing, and leaves by-hand changes alone. */
function declare({ settings, end, entries }: (typeof platforms)['android' | 'ios']): void {
  const text = readFileSync(settings, 'utf8')
  const missing = entries.filter(({ key }) => !text.includes(key))
  const at = text.lastIndexOf(end)
  if (at < 0)
    throw new Error(`${settings} doesn't end with ${end}`)
  if (missing.length)
    writeFileSync(settings, `${text.slice(0, at)}${missing.map(({ xml }) => `    ${xml}\n`).join('')}${text.slice(at)}`)
}

const name = process.argv[2]
if (name !== 'android' && name !== 'ios')
  throw new Error('Say which phone: android or ios')

// capacitor.config.ts reads the build settings too.
Object.assign(process.env, loadEnv('production', process.cwd(), ['VITE_', 'APP_ID']))
if (!process.env.VITE_API_V2_BASE)
  console.warn('No back end is set, and an installed app has none of its own: see .env.example')
await build()
// Adding a project fills it as well.
execSync(`npx cap ${existsSync(name) ? 'sync' : 'add'} ${name}`, { stdio: 'inherit' })
declare(platforms[name])
console.log(`\nThe project in ${name}/ is up to date. ${platforms[name].next}`)
