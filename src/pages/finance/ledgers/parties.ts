import { shareBill, shareIndex } from '@/common/share'
import type { PickFilter } from '@/report/types'
import type { Days } from './periods'

/** A kind of party with which the company keeps accounts: what its ledger total and its statement have in common. */
export interface Party {
  label: string
  /** The column that holds a party's name. */
  column: string
  list: Pick<PickFilter, 'picker'> & { params?: { kind: string } }
  /** The parameter of the statement's route that carries the name. */
  nameParam: 'customer' | 'factoryName' | 'accName'
  /** Its statement's key among the share indexes. */
  share: string
}

export const customer: Party = {
  label: '客户',
  column: 'FOrganName',
  list: { picker: '/pages-devovi/base/customer' },
  nameParam: 'customer',
  share: 'khmxdz',
}

export const supplier: Party = {
  label: '供应商',
  column: 'FOrganName',
  list: { picker: '/pages-devovi/base/base_btype', params: { kind: 'GYS' } },
  nameParam: 'customer',
  share: 'gysmxdz',
}

export const factory: Party = {
  label: '加工厂',
  column: 'FOrganName',
  list: { picker: '/pages-devovi/select/selectFactory' },
  nameParam: 'factoryName',
  share: 'wfscmxdz',
}

export const processPlant: Party = {
  label: '工艺厂',
  column: 'FOrganName',
  list: { picker: '/pages-devovi/base/base_btype', params: { kind: 'ECGY' } },
  nameParam: 'factoryName',
  share: 'ecgymxdz',
}

export const account: Party = {
  label: '账户',
  column: 'FAccName',
  list: { picker: '/pages-devovi/base/bank_acc' },
  nameParam: 'accName',
  share: 'xjyhmxdz',
}

/** The filter for parties. It takes chosen names, or a typed one, which must match as a whole. */
export const named = ({ label, column, list }: Pick<Party, 'label' | 'column' | 'list'>): PickFilter => ({
  kind: 'pick',
  label,
  column,
  ...list,
  take: 'FName',
  exact: true,
})

/** The module number, and the share index where the account set has one. */
export function subtitle(module: number, { share }: Party): string {
  const index = shareIndex(share)
  return index ? `${module}(${index})` : String(module)
}

export const shareStatement = (
  { share }: Party,
  { key, name }: { key: unknown; name: unknown },
  [date1, date2]: Days,
) =>
  shareBill({
    key: String(key ?? ''),
    moduleIndex: shareIndex(share),
    date1,
    date2,
    summary: (company) => `${name ?? ''}，您好，本对账单来自${company}`,
  })
