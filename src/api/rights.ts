import type { Permission } from '@/store/common'
import { eq } from '@/utils/sql'
import type { Access } from './access'
import { query } from './comm'

/** Every right of the user, as a list of module and right numbers. */
export async function loadPermissions(userKey: string, access?: Access): Promise<Permission[]> {
  const params = { $rep_condi$: `and ${eq('s_ur.FUserKey', userKey)}` }
  const rows = await query('SysModuleAuthorization.Sql', 'IPHONE_COMM', params, undefined, access)
  return rows.map((row) => ({ FModuleNum: Number(row.FModuleNum), FRightIndex: Number(row.FRightIndex) }))
}
