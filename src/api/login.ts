/*
 * Puts the login query and the changes of user data into the calls of `comm`; for the changes,
 * telling the user of a refusal is left to the caller.
 */
import { quoted } from '@/utils/sql'
import type { Access } from './access'
import { envelopeOf, getCommData, setCommData, type DataReply, type QueryEnvelope } from './comm'

export function mLogin({ FCode, FPass }: { FCode: string; FPass: string }, access?: Access): Promise<DataReply> {
  const rep_params = { $rep_User$: quoted(FCode), $rep_Pass$: quoted(FPass) }
  // The `undefined` only holds the place of the argument before `access`.
  return getCommData(envelopeOf({ file: 'Login.sql', type: 'IPHONE_Comm', rep_params }), undefined, access)
}

/** Changes of the personal record and of the password: `globalData` names the account set. */
export const updateUserInfo = (envelope: QueryEnvelope) => setCommData(envelope, { callerTellsRefusal: true })

export const updatePwds = (envelope: QueryEnvelope) => setCommData(envelope, { callerTellsRefusal: true })
