/*
 * Reads what the customer editor needs: the options for its choices, and a stored customer put
 * together from five reads. In both functions the requests run side by side, and one failure
 * rejects the whole. The type, the nature and the binding are folded into the main row, while the
 * addresses stay a separate list.
 */
import { query, queryPage, type Asker } from '@/api/comm'
import { loadStaff } from '@/api/records'
import { optionsOf, typesOf } from '@/editor/fields/choices'
import type { Field, StoredRecord } from '@/editor/types'
import { withColumns, type Row } from '@/utils/rows'
import { eq } from '@/utils/sql'
import { loadBinding, loadCatalogues } from './organs'

/** Loads the options for the fields of a customer. */
export async function loadCustomerLists(asker: Asker) {
  const everyone = { $rep_condi$: ' and 1=1' }
  // Asks for page 0 with 1000 rows, so at most that many become options.
  const organs = async (file: string) =>
    optionsOf((await queryPage(file, 'IPHONE_Comm', { index: 0, size: 1000 }, everyone, asker)).rows)
  const typeList = ($rep_TypeIndex$: string) =>
    query('GetTypeList.Sql', 'IPHONE_Comm', { $rep_TypeIndex$ }, asker).then(typesOf)
  const [departments, regions, types, natures, staff, typesIn] = await Promise.all([
    organs('DepartMent.sql'),
    organs('Area.sql'),
    typeList('103'),
    typeList('107'),
    loadStaff(undefined, asker).then(optionsOf),
    loadCatalogues(asker),
  ])
  return { departments, regions, types, natures, staff, levels: typesIn(121) }
}

export async function loadCustomer(key: string, addresses: Field, asker: Asker): Promise<StoredRecord | undefined> {
  // Two terms a and b give ' and a and b', starting with the same ' and ' as the condition for
  // everyone.
  const readWhere = (file: string, ...terms: string[]) =>
    query(file, 'IPHONE_Comm', { $rep_condi$: ` and ${terms.join(' and ')}` }, asker)
  const ofCustomer = eq('FMasterKey', key)
  // The answers are taken by position, so the order of the reads must match the names. An empty
  // answer leaves row, type or nature undefined.
  const [[row], [type], [nature], places, bound] = await Promise.all([
    readWhere('OrganMainDetailEdit.Sql', eq('f_m.FKey', key)),
    readWhere('OrganKindAndQualityEdit.Sql', ofCustomer, eq('FType', '103')),
    readWhere('OrganKindAndQualityEdit.Sql', ofCustomer, eq('FType', '107')),
    readWhere('OrganAddrEdit.Sql', ofCustomer),
    loadBinding(10606, key, asker),
  ])
  // A customer without such a row is shown with the type or nature that a new one gets.
  const indexIn = (row?: Row) => (row ? row.FIndex : null)
  const typed = { type: indexIn(type), nature: indexIn(nature) }
  const keys = { typeKey: type?.FKey, natureKey: nature?.FKey }
  // Without a main row the result is undefined, whatever the other reads found.
  return row && { row: withColumns(row, { ...typed, ...keys, ...bound }), lists: new Map([[addresses, places]]) }
}
