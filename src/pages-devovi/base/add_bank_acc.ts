/*
 * Declares the editor of a bank account: a short record widened by a bank, an account number and a
 * type. `shortRecord` supplies the common fields, checks and columns, and `declare` adds to each
 * of them. The list of banks loads separately and is waited for only when the user opens that
 * choice.
 */
import { queryPage, type Asker } from '@/api/comm'
import { answersZero, need } from '@/editor/checks'
import { editorScreen } from '@/editor/editorScreen'
import { choice, nameOf, optionsOf } from '@/editor/fields/choices'
import { text } from '@/editor/fields/texts'
import { valueOf } from '@/editor/form'
import { shortPage } from '@/editor/pages'
import { readToShow } from '@/screens/reading'
import { choices } from '@/utils/choices'
import { Failure } from '@/utils/failure'
import { accountTypes } from './records/kinds'
import { accounts } from './records/lists'
import { shortRecord } from './records/short'

const number = text({ label: '账户', from: 'FAccNO' })
/**
 * Marked as required here, while the check that refuses a missing type is the `need` in `declare`.
 */
const type = choice({ label: '类型', from: 'FBit', options: accountTypes, required: true })

/**
 * Asks for a single page, so at most the first 5000 banks by descending code can be chosen.
 */
async function loadBanks(asker: Asker) {
  const params = { $rep_Kind$: '30', $rep_condi$: ' and 1=1', $rep_orderby$: 'FCode Desc' }
  return optionsOf((await queryPage('BankList.sql', 'IPHONE_Comm', { index: 0, size: 5000 }, params, asker)).rows)
}

export default editorScreen({
  page: shortPage,
  title: '银行账户',
  async declare(asker) {
    // Whether accounts are numbered is asked of a rule of their own, but their numbers are made by the rule of the
    // banks.
    const short = await shortRecord(
      { kind: 31, rule: { id: 'YH', asked: ['YHZH'] }, load: { file: 'AccBankEdit.sql' } },
      asker,
    )
    // An account needs no bank, so the form opens without waiting for the list of banks.
    const banks = choices(() => loadBanks(asker))
    // Read from and saved to two columns, the key and the name of the bank.
    const bank = choice({
      label: '开户行',
      from: { key: 'FAccBankKey', name: 'FAccBank' },
      // Shows a loading message until the list is there. A list that did not load ends in a
      // failure and not in an empty choice, which would look as if there were no banks.
      async options() {
        if (await readToShow('加载中...', banks.ready)) return banks.items.value
        throw new Failure('银行没有加载')
      },
    })
    // Sections, checks and columns are spread again inside their own entries, because these
    // replace those of `short` as a whole. FParentKey repeats the bank's key, but only when the
    // bank has a name; without one there is no key to set.
    return {
      ...short,
      sections: [...short.sections, { fields: [bank, number, type] }],
      checks: [...short.checks, need(type, '请选择账户类型')],
      isFree: answersZero('AccBankSaveCheck.Sql', { $rep_Kind$: 31 }),
      list: accounts,
      table: 'bas_Organ',
      columns: {
        ...short.columns,
        FAccBank: nameOf(bank),
        FAccNO: number,
        FBit: type,
        FParentKey: { whenSet: (form) => nameOf(bank)(form) && valueOf(form, bank).key },
      },
      log: { module: 11070301, heading: '【银行账号】 ' },
      another: '新银行账户',
    }
  },
})
