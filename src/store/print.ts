/*
 * Keeps the print settings and the ticked fields of each print kind, in memory and in storage
 * alike. `initPrintList` has to run first: it reads what was stored, fits it to the current
 * defaults and writes it back. After that `SET_PRINTKIND` picks a kind, and the remaining actions
 * change that one alone, but store the whole record each time.
 */
import { defineStore } from 'pinia'
import { storage } from '@/platform/storage'
import { startingSettings } from './printDefaults'
import { printKinds } from './printKinds'
import type { PrintSettings, Scheme } from './printTypes'
import { merged, storedRecord } from './stored'

/** How each print kind prints, and which of its fields. */
export const usePrint = defineStore('print', {
  state: () => ({
    printMainHeader: printKinds,
    printSelectList: {} as Record<string, string[]>,
    printSetting: {} as Record<string, PrintSettings>,
    /** The kind that the operations below change. */
    printKind: '',
  }),
  actions: {
    initPrintList() {
      const ticked = storedRecord<string[]>('printSelectList')
      const settings = storedRecord<PrintSettings>('printSetting')
      // Only known kinds are visited. Entries under other names stay in both records and are
      // written back untouched.
      for (const kind of printKinds) {
        ticked[kind.value] ||= []
        settings[kind.value] = restored(startingSettings(kind), settings[kind.value])
      }
      this.SET_ALL_PRINTSELECTLIST(ticked)
      this.SET_ALL_PRINTSETTING(settings)
    },
    SET_ALL_PRINTSELECTLIST(lists: Record<string, string[]>) {
      this.printSelectList = lists
      storage.set('printSelectList', lists)
    },
    SET_ALL_PRINTSETTING(settings: Record<string, PrintSettings>) {
      this.printSetting = settings
      storage.set('printSetting', settings)
    },
    SET_PRINTKIND(kind: string) {
      this.printKind = kind
    },
    SET_PRINTSELECTLIST(fields: string[]) {
      // Without this check the fields would be filed under an empty name before a kind is chosen.
      if (this.printKind) this.printSelectList[this.printKind] = fields
      storage.set('printSelectList', this.printSelectList)
    },
    SET_PRINTSETTING(changed: Partial<PrintSettings>) {
      const settings = this.printSetting[this.printKind]
      // Changes the settings in place, member by member: `{ pagePortion: 2 }` leaves the title
      // alone. A kind without settings is skipped, not created.
      if (settings) Object.assign(settings, changed)
      storage.set('printSetting', this.printSetting)
    },
    ADD_SCHEME_ITEM(scheme: Scheme) {
      this.printSetting[this.printKind]?.modelSchemeList?.push(scheme)
      storage.set('printSetting', this.printSetting)
    },
    SET_SCHEME_ITEM({ current, val }: { current: number; val: Scheme }) {
      // `current` is a position in the list. One past the end replaces nothing and appends `val`
      // instead: with two schemes, 5 makes it the third.
      this.printSetting[this.printKind]?.modelSchemeList?.splice(current, 1, val)
      storage.set('printSetting', this.printSetting)
    },
  },
})

/**
 * The stored settings, with the defaults in their gaps. Members that the defaults lack are dropped, and the columns of a
 * scheme stay as they were stored.
 */
function restored(defaults: PrintSettings, stored: PrintSettings | undefined): PrintSettings {
  const settings = merged(defaults, stored)
  const pattern = defaults.modelSchemeList?.[0]
  // The first default scheme shows which members a scheme has today. Kinds whose defaults hold no
  // scheme skip this.
  if (pattern) {
    // `select` is left out of the pattern, so that the default columns are never mixed into those
    // that a scheme was stored with.
    const { select: _, ...members } = pattern
    settings.modelSchemeList = settings.modelSchemeList?.map((scheme) => ({
      ...merged(members, scheme),
      select: scheme.select,
    }))
  }
  return settings
}
