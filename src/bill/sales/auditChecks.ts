import { query } from '@/api/comm'
import { alert, ask, whileLoading } from '@/components/dialogs'
import { tellFailure } from '@/utils/failure'
import { exactSum, shownText, toNumber } from '@/utils/numbers'
import { storedFigure, type Row } from '@/utils/rows'
import { quoted } from '@/utils/sql'
import { goodsOf } from '../goods'
import type { Bill } from '../types'
import { customerOf } from './customer'

/** Stops an audit that would ship more than was ordered. */
export async function withinOrders({ data }: Bill): Promise<boolean> {
  const rows = await whileAuditing(() =>
    query('SaleNumEqualOrderNumCheck.Sql', 'IPHONE_Bill', { $rep_FormKey$: quoted(data.formKey) }),
  )
  if (!rows) return false
  if (!rows.length) return true
  await alert(rows.map(overshipped).join(`${'-'.repeat(26)}\n`), { title: '发货数超出订货数警告', confirm: '确认' })
  return false
}

/** Lines without a grid have no size, and some no colour. */
function overshipped({ FMaterialName, FMaterialCode, FColorName, FSizeName, FOrderNum, FSendNum }: Row): string {
  const [ordered, sent] = [toNumber(FOrderNum), toNumber(FSendNum)]
  const goods = [`${FMaterialName}(${FMaterialCode})`, FColorName, FSizeName].filter(Boolean)
  return `${goods.join(', ')}, 订: ${ordered}, 发: ${sent}, 超出数: ${exactSum([sent, -ordered])}\n`
}

const limits = {
  highest: { file: 'GetSaleMaxPriceCheck.Sql', word: '最高', columns: ['FMaxPriceByMaterial', 'FMaxPriceByOrgan'] },
  lowest: { file: 'GetSaleRetMinPriceCheck.Sql', word: '最低', columns: ['FMinPriceByMaterial', 'FMinPriceByOrgan'] },
} as const

/** Shows goods sold below the highest price so far, or taken back above the lowest; the user decides. */
export async function withinPrices(bill: Bill, limit: keyof typeof limits): Promise<boolean> {
  const { file, word, columns } = limits[limit]
  const odd = await whileAuditing(async () => {
    const texts: string[] = []
    for (const { style, price } of goodsOf(bill).styles) {
      const [row] = await query(file, 'IPHONE_Bill', {
        $rep_FormKey$: quoted(bill.data.formKey),
        $rep_OrganKey$: quoted(customerOf(bill).key),
        $rep_MaterialKey$: quoted(style.key),
      })
      if (!row) continue
      // Nobody has bought the style yet, or not this customer: then there is no limit.
      const found = columns.map((column) => storedFigure(row, column))
      const isOdd = (one: string) => (limit === 'highest' ? price < toNumber(one) : price > toNumber(one))
      if (found.some((one) => one && isOdd(one))) {
        const [overall, own] = found.map((one) => one || '无')
        texts.push(
          `款号${style.name}(${style.code})本单单价: ${shownText(price)}, 该款${word}价格: ${overall}` +
            `, 该款在该客户中${word}价格: ${own};\n`,
        )
      }
    }
    return texts
  })
  if (!odd) return false
  if (!odd.length) return true
  return ask({ title: '价格异常', text: odd.join(''), cancel: '取消并修改', confirm: '继续审核' })
}

/** Undefined when the server refused or didn't answer; the user has been told. */
const whileAuditing = <Answer>(ask: () => Promise<Answer>): Promise<Answer | undefined> =>
  whileLoading('审核中', ask).catch((failure: unknown) => tellFailure(failure, '审核失败，请检查网络后重试'))
