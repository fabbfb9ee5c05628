import type { ListSource } from '@/picker/types'
import { quoted } from '@/utils/sql'

// The lists of base data. Their screens show them, and an editor looks there to see whether its record still exists.

export const banks: ListSource = { file: 'BankList.sql', params: { $rep_Kind$: '30' } }
export const accounts: ListSource = { file: 'AccBankList.sql', params: { $rep_Kind$: '31' } }
export const customers: ListSource = { file: 'Customer.sql' }
const byCode = { search: ['FMaterialName', 'FMaterialCode'], order: 'FMaterialCode DESC' }
export const styles: ListSource = { file: 'MaterialInfoDetailRep.Sql', ...byCode }

export const items = (kind: string): ListSource => ({ file: 'BaseItemList.sql', params: { $rep_Kind$: kind } })

export const organs = (kind: string): ListSource => ({
  file: 'OrganInfoList.sql',
  params: { $rep_OrganKind$: quoted(kind) },
  search: ['FCode', 'FName'],
})

export const materials = (kind: number): ListSource => ({
  file: 'RawMaterialInfoDetailRep.Sql',
  params: { $rep_Kind$: String(kind) },
  ...byCode,
})
