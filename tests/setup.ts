import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, vi } from 'vitest'

// A message may close after its page has gone, and with that what lies on `globalThis` itself.
Object.assign(Object.getPrototypeOf(globalThis) as object, { requestAnimationFrame: () => 0 })

beforeEach(() => {
  setActivePinia(createPinia())
  localStorage.clear()
  vi.spyOn(console, 'log').mockImplementation(() => {})
})
