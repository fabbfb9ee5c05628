import { envelopeOf, query, type Params } from '@/api/comm'
import { loadCompany } from '@/api/records'
import { updatePwds, updateUserInfo } from '@/api/login'
import { outcomeOf, type Outcome } from '@/saving/outcome'
import { globalData } from '@/store/login'
import { stringIn, type Row } from '@/utils/rows'
import { digits, quoted } from '@/utils/sql'

/** What the editor changes, by the server's number of the field. */
export const fields: Record<string, { field: string; title: string; empty?: string; keys?: 'tel' | 'email' }> = {
  1: { field: 'FMobile', title: '修改手机号', empty: '请输入手机号', keys: 'tel' },
  2: { field: 'FEmail', title: '修改邮箱', empty: '请输入邮箱', keys: 'email' },
  3: { field: 'FAlias', title: '修改昵称', empty: '请输入昵称' },
  5: { field: 'FSignature', title: '修改签名', empty: '请输入签名' },
  6: { field: 'FCOName', title: '修改公司司训' },
}

const mottoKind = '6'

export async function loadPersonalRecord(signal?: AbortSignal): Promise<Row | undefined> {
  const params = { $rep_Key$: quoted(globalData.userInfo.FKey) }
  const [record] = await query('PersonalInfo.Sql', 'IPHONE_Comm', params, { signal })
  return record
}

const envelope = (file: string, rep_params: Params) =>
  envelopeOf({ file, type: 'IPHONE_Comm', action_type: 'exec', rep_params })

/** Changes a field of the user's record, or the company's motto. */
export function changeField(kind: string, text: string): Promise<Outcome> {
  const isMotto = kind === mottoKind
  const write = () => (isMotto ? changeMotto(text) : changeRecord(digits(kind), text))
  const isStored = async () => {
    const record = isMotto ? await loadCompany() : await loadPersonalRecord()
    return stringIn(record ?? {}, fields[kind]!.field) === text
  }
  return outcomeOf(write, isStored)
}

/** The record keeps an address that ends in the file's name. */
export const keepPicture = (file: string) =>
  outcomeOf(
    () => changeRecord(4, file),
    async () => stringIn((await loadPersonalRecord()) ?? {}, 'FPicPath').endsWith(file),
  )

function changeRecord($rep_Kind$: string | number, text: string) {
  const rep_params = { $rep_Kind$, $rep_Text$: quoted(text), $rep_Key$: quoted(globalData.userInfo.FKey) }
  return updateUserInfo(envelope('UpdatePersonalInfo.Sql', rep_params))
}

const changeMotto = (text: string) => updateUserInfo(envelope('UpdateCropBrief.Sql', { $rep_condi$: quoted(text) }))

export function changePassword(password: string) {
  const { FCode, FKey } = globalData.userInfo
  const rep_params = {
    $rep_User$: quoted(FCode),
    $rep_Pass$: quoted(password),
    $rep_Key$: quoted(FKey),
  }
  // Only a login could tell which password is valid, but a wrong one would show the user a refusal he can't understand.
  return outcomeOf(
    () => updatePwds(envelope('UpdateMyPass.Sql', rep_params)),
    async () => undefined,
  )
}
