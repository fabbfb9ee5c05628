import { envelopeOf, query, rowsOf, type Params, type Row } from '@/api/comm'
import { mLogin, updatePwds, updateUserInfo } from '@/api/login'
import { outcomeOf } from '@/saving/outcome'
import { globalData } from '@/store/login'
import { digits, quoted } from '@/utils/sql'

/** What the editor changes, by the server's number of the field. */
export const fields: Record<string, { field: string; title: string; empty?: string; keys?: 'tel' | 'email' }> = {
  1: { field: 'FMobile', title: '修改手机号', empty: '请输入手机号', keys: 'tel' },
  2: { field: 'FEmail', title: '修改邮箱', empty: '请输入邮箱', keys: 'email' },
  3: { field: 'FAlias', title: '修改昵称', empty: '请输入昵称' },
  5: { field: 'FSignature', title: '修改签名', empty: '请输入签名' },
  6: { field: 'FCOName', title: '修改公司司训' },
}

export const pictureKind = 4
const mottoKind = '6'

export async function loadPersonalRecord(): Promise<Row | undefined> {
  const [record] = await query('PersonalInfo.Sql', 'IPHONE_Comm', { $rep_Key$: quoted(globalData.userInfo.FKey) })
  return record
}

const envelope = (file: string, rep_params: Params) =>
  envelopeOf({ file, type: 'IPHONE_Comm', action_type: 'exec', rep_params })

export function changeField(kind: string | number, text: string) {
  if (kind === mottoKind) return updateUserInfo(envelope('UpdateCropBrief.Sql', { $rep_condi$: quoted(text) }))
  const rep_params = {
    $rep_Kind$: typeof kind === 'number' ? kind : digits(kind),
    $rep_Text$: quoted(text),
    $rep_Key$: quoted(globalData.userInfo.FKey),
  }
  return updateUserInfo(envelope('UpdatePersonalInfo.Sql', rep_params))
}

export function changePassword(userCode: string, password: string) {
  const rep_params = {
    $rep_User$: quoted(userCode),
    $rep_Pass$: quoted(password),
    $rep_Key$: quoted(globalData.userInfo.FKey),
  }
  return outcomeOf(
    () => updatePwds(envelope('UpdateMyPass.Sql', rep_params)),
    async () => rowsOf(await mLogin({ FCode: userCode, FPass: password })).length > 0,
  )
}
