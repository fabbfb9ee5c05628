import { Capacitor } from '@capacitor/core'

type System = 'android' | 'ios' | 'web'

/** Which of the three the app runs on. */
export const system = Capacitor.getPlatform() as System

export const onPhone = system !== 'web'

export const appVersion = __APP_VERSION__
