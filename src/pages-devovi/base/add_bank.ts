/*
 * Declares the editor of a bank, which is a short record with a check of its own for whether it is
 * free.
 */
import { answersZero } from '@/editor/checks'
import { editorScreen } from '@/editor/editorScreen'
import { shortPage } from '@/editor/pages'
import { banks } from './records/lists'
import { shortRecord } from './records/short'

export default editorScreen({
  page: shortPage,
  title: '银行',
  // The kind 30 is given twice, to the record and to that check, and the two have to agree.
  declare: async (asker) => ({
    ...(await shortRecord({ kind: 30, rule: { id: 'YH' }, load: { file: 'BankEdit.sql' } }, asker)),
    isFree: answersZero('BankSaveCheck.Sql', { $rep_Kind$: 30 }),
    list: banks,
    table: 'bas_Organ',
    log: { module: 11070101, heading: '【银行】 ' },
    another: '新银行',
  }),
})
