import type { Row } from '@/api/comm'
import { loadStaff } from '@/api/records'
import { chooseOne } from '@/components/sheets'
import { globalData } from '@/store/login'
import type { Bill, Field, Party } from '../types'

/** The salesman, known by name, and the handler of a bill. */
export function staffFields(tracer: { column: string; from: string }) {
  let list: Promise<Row[]> | undefined
  const staff = () => (list ??= loadStaff().catch((failure) => ((list = undefined), Promise.reject(failure))))

  async function choose(title: string): Promise<Row | undefined> {
    const rows = await staff().catch((): Row[] => [])
    const at = await chooseOne(
      rows.map((row) => String(row.FName)),
      { title },
    )
    return rows[at ?? -1]
  }

  const fields: Field[] = [
    {
      id: 'tracer',
      label: '业务员',
      as: 'party',
      more: true,
      free: true,
      column: tracer.column,
      from: tracer.from,
      names: { name: tracer.from },
      choose: async () => named(await choose('业务员'), 'FName'),
    },
    {
      id: 'handler',
      label: '经手人',
      as: 'party',
      more: true,
      free: true,
      kept: true,
      optional: true,
      column: 'FHandlerKey',
      from: 'FHandlerKey',
      names: { name: 'FHandlerName' },
      choose: async () => named(await choose('经手人'), 'FKey'),
    },
  ]

  /** The user's own staff record handles the bills that he begins. */
  async function preset({ data }: Bill): Promise<void> {
    const { FStaffKey: key, FStaffName: name } = globalData.userInfo
    if (!key || !name) return
    const rows = await staff().catch((): Row[] => [])
    if (rows.some((row) => row.FKey === key) && !data.parties.handler!.key) {
      data.parties.handler = { key, name, code: '' }
    }
  }

  return { fields, preset }
}

const named = (row: Row | undefined, key: string): Party | undefined =>
  row && { key: String(row[key]), name: String(row.FName), code: '' }
