/*
 * Gives the parts of a declaration that short records share: fields, loading, checks and columns.
 * The code field is awaited first, since its rule may need the server; the same field objects then
 * serve the form, the checks and the saved columns.
 */
import { query, type Asker, type Params } from '@/api/comm'
import { need, needCode } from '@/editor/checks'
import { authorAndPhone } from '@/editor/columns'
import { ruledCode, text, type CodeRule } from '@/editor/fields/texts'
import type { Declaration } from '@/editor/types'
import { quoted } from '@/utils/sql'

export const codeLine = { label: '编号', from: 'FCode', required: true } as const
/**
 * One object shared by every call of `shortRecord`, while the code is made anew each time.
 */
export const name = text({ label: '名称', from: 'FName', required: true })

interface Short {
  /** Its `FKind`. */
  kind: number
  rule: CodeRule
  load: { file: string; params?: Params }
}

/** What dictionary items, banks and accounts have in common: a name, and a code that a rule may make. */
export async function shortRecord({ kind, rule, load }: Short, asker: Asker) {
  const code = await ruledCode(codeLine, rule, asker)
  return {
    code,
    name,
    sections: [{ fields: [code, name] }],
    // `$rep_Key$` comes last, so it wins over one in `load.params`. Without a row in the reply the
    // result is undefined.
    async load(key, asker) {
      const [row] = await query(load.file, 'IPHONE_Comm', { ...load.params, $rep_Key$: quoted(key) }, asker)
      return row && { row }
    },
    checks: [need(name, '请输入名称'), needCode('请输入编号')],
    columns: { FCode: code, FName: name, FKind: kind, FIsDeleted: 0, ...authorAndPhone },
  } satisfies Partial<Declaration>
}
