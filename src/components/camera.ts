import { closeNotify, showNotify } from 'vant'
import 'vant/es/notify/style/index'
import { openAppSettings } from '@/platform/app'
import { hasCameraPermission, requestCameraPermission } from '@/platform/camera'
import { system } from '@/platform/phone'
import { ask, toast } from './dialogs'

/** Has Android ask for the camera, under a banner that says what for; tells the user what a refusal means. */
export async function mayUseCamera(purpose: string): Promise<boolean> {
  if (system !== 'android' || (await hasCameraPermission())) return true
  showNotify({ type: 'primary', duration: 0, message: `相机权限使用说明\n用于${purpose}，拒绝不影响其他功能` })
  const answer = await requestCameraPermission().finally(closeNotify)
  if (answer === 'refused') toast(`未获得相机权限，无法${purpose}`)
  if (answer === 'refusedForGood') {
    const text = `相机权限已关闭，无法${purpose}。请在系统设置的“权限”中允许使用相机。`
    if (await ask({ text, confirm: '去设置' })) await openAppSettings()
  }
  return answer === 'granted'
}
