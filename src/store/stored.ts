import { storage } from '@/platform/storage'

/** The stored members that the defaults know, over the defaults; null and absent count as not stored. */
export function merged<T extends object>(defaults: T, stored: unknown): T {
  const given = (typeof stored === 'object' && stored !== null ? stored : {}) as Record<string, unknown>
  return Object.fromEntries(
    Object.entries(defaults).map(([name, value]) => [name, given[name] ?? value]),
  ) as T
}

/** Reads a settings record, brings it to the members of the defaults, and stores it so. */
export function restore<T extends object>(key: string, defaults: T): T {
  const record = merged(defaults, storage.get(key))
  storage.set(key, record)
  return record
}
