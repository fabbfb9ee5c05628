import type { Params, Row } from '@/api/comm'
import { globalData } from '@/store/login'
import { quoted } from '@/utils/sql'

export const keyOf = (row: Row): Params => ({ $rep_key$: quoted(row.FKey) })

/** The server notes who deleted a record. */
export const keyAndUser = (row: Row): Params => ({
  ...keyOf(row),
  $rep_Userkey$: quoted(globalData.userInfo.FKey),
  $rep_UserName$: quoted(globalData.userInfo.FName),
})
