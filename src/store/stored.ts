import { storage } from '@/platform/storage'

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

const kindOf = (value: unknown) => (Array.isArray(value) ? 'list' : typeof value === 'object' ? 'record' : 'plain')

/** The record stored under a key; an empty one when there is none. */
export function storedRecord<Value>(key: string): Record<string, Value> {
  const record = storage.get(key)
  return isRecord(record) ? (record as Record<string, Value>) : {}
}

/** The defaults with the stored values in their places, except for those that are null, of another shape or unknown. */
export function merged<T extends object>(defaults: T, stored: unknown): T {
  const given = isRecord(stored) ? stored : {}
  return Object.fromEntries(
    Object.entries(defaults).map(([name, value]) => {
      const kept = given[name] ?? value
      return [name, kindOf(kept) === kindOf(value) ? kept : value]
    }),
  ) as T
}

/** Reads a settings record, fits it to the members of the defaults and stores the result. */
export function restore<T extends object>(key: string, defaults: T): T {
  const record = merged(defaults, storedRecord(key))
  storage.set(key, record)
  return record
}
