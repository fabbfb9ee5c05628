import { defineStore } from 'pinia'
import { storage } from '@/platform/storage'
import { phoneTextSize } from '@/platform/textSize'
import { restore } from './stored'

/** The factor of 大号, the largest for which the screens are laid out. */
export const largeText = 1.2

export type ShareItem = 'link' | 'pdf' | 'xls' | 'picture'

export interface SystemSetting {
  fontSizeMagnify: number
  fontSizeLevel: string
  /** Which one of each pair of total and statement reports the finance tab opens. */
  totalShowMode: 'grid' | 'card'
  /** Which one of each pair of order, shipment and return detail reports the sales tab opens. */
  DFTdetailsShowMode: 'grid' | 'card'
  /** The app's own number keypad, else the phone's. */
  inputKeyBoard: boolean
  /** Seconds. */
  shareTimeout: number
  shareMode: 'link' | 'file'
  shareItems: ShareItem[]
  shareModeByBill: 'link' | 'file'
  shareItemsByBill: ShareItem
  /** The printer stays connected, or is connected for each print. */
  bluetoothConnectMode: 'single' | 'share'
  /** Milliseconds between two Bluetooth chunks on Android, and to a printer that confirms none. */
  bluetoothSendTime: number
  /** Reports with a column for each size keep that of the size "无". */
  sizeShowNull: boolean
  PrintBreakLine: boolean
  showBillModelStorage: boolean
  isBillDetailsFold: boolean
}

/** Each login stores them: another default reaches no phone in use. */
const defaults = (): SystemSetting => ({
  fontSizeMagnify: 1,
  fontSizeLevel: '正常',
  totalShowMode: 'grid',
  DFTdetailsShowMode: 'grid',
  inputKeyBoard: true,
  shareTimeout: 180,
  shareMode: 'link',
  shareItems: ['link', 'pdf', 'xls', 'picture'],
  shareModeByBill: 'link',
  shareItemsByBill: 'picture',
  bluetoothConnectMode: 'single',
  bluetoothSendTime: 180,
  sizeShowNull: false,
  PrintBreakLine: false,
  showBillModelStorage: true,
  isBillDetailsFold: false,
})

/** The user's display, keypad, sharing and printer preferences. */
export const useSystemSetting = defineStore('systemSetting', {
  state: defaults,
  getters: {
    /** By how much the screens are enlarged: the phone's own factor counts too. */
    textSize: ({ fontSizeMagnify }) => Math.min(Math.max(phoneTextSize, 1) * fontSizeMagnify, largeText),
  },
  actions: {
    initSystemSetting() {
      this.$patch(restore('systemSetting', defaults()))
    },
    /** Sets one preference and stores them all. */
    setItem<Name extends keyof SystemSetting>([name, value]: [Name, SystemSetting[Name]]) {
      this.$patch({ [name]: value })
      storage.set('systemSetting', this.$state)
    },
    setFontSizeStorage(factor: number) {
      this.fontSizeLevel = factor === 1 ? '正常' : '大号'
      this.setItem(['fontSizeMagnify', factor])
    },
  },
})
