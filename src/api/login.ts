import { post } from '@/utils/request'
import { quoted } from '@/utils/sql'
import { address, getCommData, setCommData, type DataReply, type QueryEnvelope } from './comm'

/** Exchanges the account set's token for the API code of the following calls. */
export async function judgeAuthen(token: string): Promise<string> {
  const reply = await post(address('/api/dssAuthentication/shake'), { authentication: token })
  return String(reply.apicode ?? '')
}

export function mLogin({ FCode, FPass }: { FCode: string; FPass: string }): Promise<DataReply> {
  const rep_params = { $rep_User$: quoted(FCode), $rep_Pass$: quoted(FPass) }
  return getCommData({
    response: 'json',
    list: [{ id: 'main', sql: { file: 'Login.sql', type: 'IPHONE_Comm', rep_params } }],
  })
}

/** Changes of the personal record and of the password: `globalData` names the account set. */
export const updateUserInfo = (envelope: QueryEnvelope) => setCommData(envelope)

export const updatePwds = (envelope: QueryEnvelope) => setCommData(envelope)
