import { globalData } from '@/store/login'
import { listsIn, stringIn, type Row } from '@/utils/rows'
import { eq, quoted } from '@/utils/sql'
import { query, queryPage, type Asker } from './comm'

/** The company's own record. */
export async function loadCompany(asker?: Asker): Promise<Row | undefined> {
  const [company] = await query('GetCrop.sql', 'IPHONE_Comm', { $rep_condi$: ' and 1=1' }, asker)
  return company
}

/** The staff that bills and reports name. */
export async function loadStaff(by = ' FCode ASC', asker?: Asker): Promise<Row[]> {
  const order = { $rep_condi$: ' and 1=1', $rep_orderby$: by }
  const { rows } = await queryPage('Staffs.sql', 'IPHONE_Comm', { index: 0, size: 1000 }, order, asker)
  return rows
}

/** One style with its colours and sizes; undefined when it was taken out of the catalogue. */
export async function loadStyle(styleKey: string, asker?: Asker): Promise<Row | undefined> {
  const params = { $rep_condi$: `and 1=1 and ${eq('FKey', styleKey)}`, $rep_orderby$: 'FCode DESC' }
  const { rows } = await queryPage('Material2.sql', 'IPHONE_Comm', { index: 0, size: 10 }, params, asker)
  return rows[0]
}

/** The user's default values for new bills of one kind, given by its module number: names and keys, by column. */
export async function loadBillDefaults(module: string, asker?: Asker): Promise<ReadonlyMap<string, string>> {
  const params = { $rep_ConfigId$: module, $rep_UserKey$: quoted(globalData.userInfo.FKey) }
  const rows = await query('GetBillOrganDefCfg.Sql', 'IPHONE_Comm', params, asker)
  return new Map(rows.map((row) => [stringIn(row, 'FFieldName'), stringIn(row, 'FFieldValue')]))
}

type Attribute = 'Unit' | 'Sex' | 'Kind' | 'Year' | 'Season' | 'Brand' | 'Designer' | 'Color' | 'SaleType'
export type Attributes = Partial<Record<`${Attribute}List`, Row[]>>

const attributesIn = ([row = {}]: Row[]): Attributes => listsIn(row, 'FList')

/** The company's lists of attributes of goods. */
export const loadAttributes = (asker?: Asker) =>
  query('GetBaseCommAttributeList.Sql', 'IPHONE_Comm', undefined, asker).then(attributesIn)

/** The lists of attributes of materials. Their big kinds are the dictionary items of the kind `bigKinds`. */
export const loadMaterialAttributes = (bigKinds: number, asker?: Asker) =>
  query('GetRawBaseCommAttributeList.Sql', 'IPHONE_Comm', { $rep_Kind$: bigKinds }, asker).then(attributesIn)
