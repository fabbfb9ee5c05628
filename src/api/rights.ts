import type { Permission } from '@/store/common'
import { eq } from '@/utils/sql'
import { query } from './comm'

/** Every right of the user, as a list of module and right numbers. */
export async function loadPermissions(userKey: string): Promise<Permission[]> {
  const rows = await query('SysModuleAuthorization.Sql', 'IPHONE_COMM', {
    $rep_condi$: `and ${eq('s_ur.FUserKey', userKey)}`,
  })
  return rows.map((row) => ({ FModuleNum: Number(row.FModuleNum), FRightIndex: Number(row.FRightIndex) }))
}
