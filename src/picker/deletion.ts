import type { Params } from '@/api/comm'
import { globalData } from '@/store/login'
import type { Row } from '@/utils/rows'
import { quoted } from '@/utils/sql'
import { codeOf, isListed } from './source'
import type { ListSource } from './types'

export const keyParam = (row: Row): Params => ({ $rep_key$: quoted(row.FKey) })

/**
 * Called before a deletion. Gives a function that tells, after a deletion without an answer, whether the record is
 * gone. That is undefined if the list didn't find the record before either.
 */
export function watchForDeletion(source: ListSource, row: Row): () => Promise<boolean | undefined> {
  const isThere = () => isListed(source, String(row.FKey), codeOf(source, row))
  const wasThere = isThere().catch(() => undefined)
  return async () => ((await wasThere) ? !(await isThere()) : undefined)
}

/** For files that also note who deleted the record. */
export const keyAndUser = (row: Row): Params => ({
  ...keyParam(row),
  $rep_Userkey$: quoted(globalData.userInfo.FKey),
  $rep_UserName$: quoted(globalData.userInfo.FName),
})
