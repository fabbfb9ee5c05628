import { query, queryPage } from '@/api/comm'
import { loadStaff } from '@/api/records'
import { optionsOf, typesOf } from '@/editor/fields/choices'
import type { Field, Stored } from '@/editor/types'
import { eq } from '@/utils/sql'
import { loadBinding, loadCatalogues } from './organs'

/** What the fields of a customer offer. */
export async function loadCustomerLists() {
  const organs = async (file: string) =>
    optionsOf((await queryPage(file, 'IPHONE_Comm', { index: 0, size: 1000 }, { $rep_condi$: ' and 1=1' })).rows)
  const typeList = ($rep_TypeIndex$: string) =>
    query('GetTypeList.Sql', 'IPHONE_Comm', { $rep_TypeIndex$ }).then(typesOf)
  const [departments, regions, types, natures, staff, typesIn] = await Promise.all([
    organs('DepartMent.sql'),
    organs('Area.sql'),
    typeList('103'),
    typeList('107'),
    loadStaff().then(optionsOf),
    loadCatalogues(),
  ])
  return { departments, regions, types, natures, staff, levels: typesIn(121) }
}

export async function loadCustomer(key: string, addresses: Field): Promise<Stored | undefined> {
  const where = (file: string, ...terms: string[]) =>
    query(file, 'IPHONE_Comm', { $rep_condi$: ` and ${terms.join(' and ')}` })
  const own = eq('FMasterKey', key)
  const [[row], [type], [nature], places, bound] = await Promise.all([
    where('OrganMainDetailEdit.Sql', eq('f_m.FKey', key)),
    where('OrganKindAndQualityEdit.Sql', own, eq('FType', '103')),
    where('OrganKindAndQualityEdit.Sql', own, eq('FType', '107')),
    where('OrganAddrEdit.Sql', own),
    loadBinding(10606, key),
  ])
  const typed = { type: type?.FIndex, typeKey: type?.FKey, nature: nature?.FIndex, natureKey: nature?.FKey }
  return row && { row: { ...row, ...typed, ...bound }, lists: new Map([[addresses, places]]) }
}
