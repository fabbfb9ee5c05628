import { Capacitor } from '@capacitor/core'

type System = 'android' | 'ios' | 'web'

/** What the app runs on. */
export const system = Capacitor.getPlatform() as System

/** The same, as people call it. */
export const systemName = { android: 'Android', ios: 'iOS', web: 'Web' }[system]

export const onPhone = system !== 'web'

export const appVersion = __APP_VERSION__
