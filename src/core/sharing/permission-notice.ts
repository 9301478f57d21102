import type { Permission } from '@/phone/permissions'
import { shallowRef } from 'vue'
import { openSettings } from '@/phone/device'
import { storage } from '@/phone/storage'
import { getSystemInfo } from '@/phone/system'
import { showModal } from '@/runtime/feedback'
import { listOf, text } from '../requests/answer'
import { recall } from '../requests/recall'

interface Explained { name: string, explain: string }

const saving = (what: string): Explained => ({ name: '写入相册', explain: `用于将生成的合作电子协议/商家资料/编辑后的${what}保存到您的相册` })
const texts: Record<string, Explained> = {
  CAMERA: { name: '相机', explain: '使用相机拍摄照片/视频，用于拍摄身份证完成商家认证，或实时拍摄商品素材、上传头像或发布内容' },
  READ_EXTERNAL_STORAGE: { name: '读取相册', explain: '允许访问相册选择商品图片/视频，用于发布带货内容、商家案例展示、上传头像' },
  READ_MEDIA_IMAGES: saving('图片'),
  READ_MEDIA_VIDEO: saving('视频'),
  READ_MEDIA_AUDIO: saving('音频'),
  CALL_PHONE: { name: '拨打电话', explain: '用于用户通过电话方式联系到意向客户' },
}
/** Android 13 and newer refuse it without asking, and don't need it. */
const WRITE = 'WRITE_EXTERNAL_STORAGE'
const textOf = (permission: string) =>
  permission === WRITE && Number.parseInt(getSystemInfo().osVersion) < 13 ? saving('图片') : texts[permission]

function describe(permissions: string[]): Explained | undefined {
  const known = permissions.map(textOf).filter(text => text !== undefined)
  const join = (field: keyof Explained, mark: string) => [...new Set(known.map(text => text[field]))].join(mark)
  return known.length ? { name: join('name', '、'), explain: join('explain', '；') } : undefined
}

/** The permission that is being requested, and the reason. */
export const permissionNotice = shallowRef<Explained>()
let requested: string[] = []

let isExplainedByCaller = false
let offersSettings = true

/** For callers that explain a refusal themselves. */
export async function withoutSettingsOffer<T>(request: () => Promise<T>): Promise<T> {
  isExplainedByCaller = true
  try {
    return await request()
  }
  finally {
    isExplainedByCaller = false
  }
}

export function explainRequest(permissions: Permission[]): void {
  offersSettings = !isExplainedByCaller
  requested = [...new Set(permissions.filter(({ granted }) => !granted).map(({ name }) => name))]
  permissionNotice.value = describe(requested)
}

/** If all permissions were refused, offers to open the system settings. */
export async function finishRequest(permissions: Permission[]): Promise<void> {
  if (getSystemInfo().romName === 'HarmonyOS')
    keepRefused(permissions)
  const notice = permissionNotice.value
  const isRefused = (wanted: string) => permissions.some(({ name, granted }) => name === wanted && !granted)
  if (notice && offersSettings && requested.every(isRefused)) {
    const use = requested.length > 1 ? '使用相关功能' : notice.explain
    const answer = await showModal({ title: '温馨提示', content: `开启${notice.name}权限后，才能${use}`, confirmText: '去设置' })
    if (answer === 'confirm')
      openSettings().catch(() => {})
  }
  // A newer request has a notice of its own.
  if (permissionNotice.value === notice)
    permissionNotice.value = undefined
}

const refusedKey = 'harmony-refuse-permission'

function keepRefused(permissions: Permission[]): void {
  const refused = new Set(recall(refusedKey, listOf(text)))
  for (const { name, granted } of permissions)
    granted ? refused.delete(name) : refused.add(name)
  storage.set(refusedKey, [...refused])
}
