import { h, type Component } from 'vue'
import SettingsScreen from './SettingsScreen.vue'

export interface SettingsDeclaration {
  /** The fields that a kind offers, in the order shown: their labels by print field key. */
  fields(kind: string): Record<string, string>
  /** Offers the order of the styles and blank rows under them. */
  sorting?: boolean
}

/** The print settings screen of a family of print kinds; the kind comes with the route. */
export const printSettings =
  (declared: SettingsDeclaration): Component =>
  () =>
    h(SettingsScreen, { declared })
