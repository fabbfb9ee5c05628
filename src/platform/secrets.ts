import { onPhone } from './phone'

/** Protected storage of the phone. A browser has none, so there nothing is kept. */
export const secrets = {
  async get(key: string): Promise<string> {
    if (!onPhone) return ''
    const { SecureStorage } = await import('@aparajita/capacitor-secure-storage')
    const value = await SecureStorage.get(key).catch(() => null)
    return typeof value === 'string' ? value : ''
  },

  async set(key: string, value: string): Promise<void> {
    if (!onPhone) return
    const { SecureStorage } = await import('@aparajita/capacitor-secure-storage')
    await SecureStorage.set(key, value)
  },
}
