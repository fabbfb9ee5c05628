/*
 * Builds the editor screen for one entry of a dictionary in itemKinds. The kind picks the title,
 * code rule, log module and list, and an unknown kind gives undefined in place of a screen.
 */
import { countsNone } from '@/editor/checks'
import { editorScreen } from '@/editor/editorScreen'
import { shortPage } from '@/editor/pages'
import { itemKinds } from './records/kinds'
import { items } from './records/lists'
import { shortRecord } from './records/short'

export default editorScreen((kind) => {
  const itemKind = itemKinds.get(kind)
  if (!itemKind) return undefined
  // For kind 100 the log gets 11012601; kind 50 has no logModule and so logs under its own
  // 11010301.
  const { title, rule, module, logModule = module } = itemKind
  return {
    page: shortPage,
    title,
    declare: async (asker) => ({
      ...(await shortRecord(
        { kind: Number(kind), rule, load: { file: 'BaseItemEdit.sql', params: { $rep_Kind$: kind } } },
        asker,
      )),
      isFree: countsNone('BaseItemSaveCheck.Sql', { $rep_Kind$: Number(kind) }),
      list: items(kind),
      table: 'bas_Items',
      log: { module: logModule, heading: `【${title}】 ` },
      another: `新${title}`,
    }),
  }
})
