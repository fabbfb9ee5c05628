import { searched } from '@/picker/goods'
import type { Source } from '@/picker/types'
import { quoted } from '@/utils/sql'

// Where records of base data are listed: what the lists show, and by which an editor knows that its record is there.

export const banks: Source = { file: 'BankList.sql', params: { $rep_Kind$: '30' } }
export const accounts: Source = { file: 'AccBankList.sql', params: { $rep_Kind$: '31' } }
export const customers: Source = { file: 'Customer.sql' }
const byCode = { search: searched, order: 'FMaterialCode DESC' }
export const styles: Source = { file: 'MaterialInfoDetailRep.Sql', ...byCode }

export const items = (kind: string): Source => ({ file: 'BaseItemList.sql', params: { $rep_Kind$: kind } })

export const organs = (kind: string): Source => ({
  file: 'OrganInfoList.sql',
  params: { $rep_OrganKind$: quoted(kind) },
  search: ['FCode', 'FName'],
})

export const materials = (kind: number): Source => ({
  file: 'RawMaterialInfoDetailRep.Sql',
  params: { $rep_Kind$: String(kind) },
  ...byCode,
})
