import { toast } from '@/components/dialogs'
import { useCommon } from '@/store/common'

export const right = { open: 1, modify: 2, create: 3, delete: 4, print: 6, audit: 30, unaudit: 31 } as const

/**
 * Whether the user holds the right on the module, or on any one of several. If not, he is told so, but only where the
 * caller names an action: without one it is just a question.
 */
export function checkPermi(
  modules: number | readonly number[] | undefined,
  rightIndex?: number,
  onAllow?: () => void,
  onDeny?: () => void,
): boolean {
  const wanted = typeof modules === 'number' ? [modules] : (modules ?? [])
  const held = useCommon().systemPermissions
  const allowed =
    wanted.some(Boolean) &&
    (held === 'system' ||
      held.some(
        (entry) => (rightIndex === undefined || entry.FRightIndex === rightIndex) && wanted.includes(entry.FModuleNum),
      ))
  if (allowed) {
    onAllow?.()
    return true
  }
  if (onAllow) toast('权限不足，无法进行操作')
  onDeny?.()
  return false
}
