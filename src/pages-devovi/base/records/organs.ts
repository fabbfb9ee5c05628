import { query, type Asker } from '@/api/comm'
import { isNotRefused } from '@/editor/checks'
import { recordKey } from '@/editor/columns'
import { singleRow } from '@/editor/details'
import { typesOf } from '@/editor/fields/choices'
import type { Row } from '@/utils/rows'
import { quoted } from '@/utils/sql'

/** The check for duplicates that customers share with all other organisations. */
export const isFreeAmong = (kind: string) => isNotRefused('OrganInfoSaveCheck.Sql', { $rep_OrganKind$: quoted(kind) })

/** The row that says what kind of organisation a record is. */
export const binding = (FIndex: string) =>
  singleRow({
    table: 'com_Details',
    from: 'bindingKey',
    insertOnly: true,
    columns: { FMasterKey: recordKey, FType: '106', FIndex },
  })

/** Reads the key of that row, as one more column of the stored record. */
export async function loadBinding(index: string | number, key: string, asker: Asker): Promise<Row> {
  const params = { $rep_Index$: index, $rep_MasterKey$: quoted(key) }
  const [row = {}] = await query('CheckOrganBinInfo.sql', 'IPHONE_Comm', params, asker)
  return { bindingKey: row.FKey }
}

/** The types of each catalogue, by its number. */
export async function loadCatalogues(asker: Asker) {
  const rows = await query('GetOrganQualityList.sql', 'IPHONE_Comm', undefined, asker)
  return (catalogue: number) => typesOf(rows.filter((row) => Number(row.FCatalogIndex) === catalogue))
}
