import { onPhone } from './phone'

/**
 * Settings of the device. Callers read and write at once; on a phone the values lie in the system's own
 * preferences, which outlive the web view's storage, and are read into memory once at start-up.
 */
const memory = new Map<string, string>()
const failureListeners: ((key: string) => void)[] = []

export async function loadStorage(): Promise<void> {
  if (!onPhone) return
  const { Preferences } = await import('@capacitor/preferences')
  const { keys } = await Preferences.keys()
  for (const key of keys) {
    const { value } = await Preferences.get({ key })
    if (value !== null) memory.set(key, value)
  }
}

function read(key: string): string | null {
  return onPhone ? (memory.get(key) ?? null) : localStorage.getItem(key)
}

function write(key: string, text: string): void {
  const failed = () => failureListeners.forEach((listener) => listener(key))
  if (!onPhone) {
    try {
      localStorage.setItem(key, text)
    } catch {
      failed()
    }
    return
  }
  memory.set(key, text)
  void import('@capacitor/preferences').then(({ Preferences }) => Preferences.set({ key, value: text })).catch(failed)
}

export const storage = {
  /** The stored value; undefined if there is none. A damaged one is kept under another key. */
  get<T = unknown>(key: string): T | undefined {
    const text = read(key)
    if (text === null) return undefined
    try {
      return (JSON.parse(text) as T | null) ?? undefined
    } catch {
      write(key + '.damaged', text)
      storage.remove(key)
      return undefined
    }
  },

  set(key: string, value: unknown): void {
    write(key, JSON.stringify(value ?? null))
  },

  remove(key: string): void {
    if (!onPhone) return localStorage.removeItem(key)
    memory.delete(key)
    void import('@capacitor/preferences').then(({ Preferences }) => Preferences.remove({ key }))
  },

  /** Calls the listener when a value couldn't be stored, for example because the device is full. */
  onFailure(listener: (key: string) => void): void {
    failureListeners.push(listener)
  },
}
