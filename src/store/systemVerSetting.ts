import { defineStore } from 'pinia'
import { storage } from '@/platform/storage'
import { globalData } from './login'
import { merged, storedRecord } from './stored'

/** Flags of the home screen's sections: `show_1_2` shown, `zd_1_2` folded (tab, section). */
export type SectionFlags = Record<string, boolean>

const shown = [
  [0, 1, 3],
  [1, 1, 8],
  [2, 1, 5],
  [3, 1, 6],
  [4, 1, 9],
  [5, 1, 5],
] as const
const folded = [
  [1, 1, 7],
  [2, 1, 5],
  [3, 1, 6],
  [4, 1, 9],
] as const

function defaults(): SectionFlags {
  const flags: SectionFlags = {}
  for (const [tab, from, to] of shown) for (let n = from as number; n <= to; n++) flags[`show_${tab}_${n}`] = true
  for (const [tab, from, to] of folded) for (let n = from as number; n <= to; n++) flags[`zd_${tab}_${n}`] = false
  return flags
}

const key = 'systemVerSetting'

/** Each edition keeps its own flags on this device; `zd` holds those of the current one. */
export const useSystemVerSetting = defineStore(key, {
  state: () => ({ verId: '', zd: defaults() }),
  actions: {
    init() {
      this.verId = String(globalData.SysVer.FVerId ?? '')
      this.zd = merged(defaults(), storedRecord(key)[this.verId])
      this.keep()
    },
    SET_SHOW_ITEM(flags: SectionFlags) {
      this.zd = { ...this.zd, ...flags }
      this.keep()
    },
    SET_VER_ITEM([flag, value]: [string, boolean]) {
      this.SET_SHOW_ITEM({ [flag]: value })
    },
    /** Stores the flags of this edition; those of the others stay. */
    keep() {
      storage.set(key, { ...storedRecord(key), verId: this.verId, zd: this.zd, [this.verId]: this.zd })
    },
  },
})
